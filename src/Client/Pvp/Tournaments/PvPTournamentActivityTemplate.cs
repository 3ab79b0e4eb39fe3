using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

/// <summary>A host's tournament in the hub of activities. Its times follow from the phase that the service has told.</summary>
[CreateETLObjectType("pvptournamentactivity")]
public sealed class PvPTournamentActivityTemplate : ClientActivityTemplate
{
    [TemplateIDField(typeof(TournamentHostTemplate), Required = true)] public int m_hostTemplateTID;

    /// <summary>Letters to the host's people.</summary>
    [TemplateIDField(typeof(SummoningTemplate))] public int m_summoningTID;

    public int HostTemplateTID => m_hostTemplateTID;

    private static TournamentSaveData Tournaments => Session.TournamentSaveData;

    /// <returns>Null: that host has none.</returns>
    public static PvPTournamentActivityTemplate? Of(int hostTID) => Session.ActivitySettings.ClientActivityList
        .Select(entry => Session.Loader.LoadAsset<PvPTournamentActivityTemplate>(entry.TID)).FirstOrDefault(activity => activity?.m_hostTemplateTID == hostTID);

    public override DateTime GetStartTime(DateTime currentTime) => Times?.Start ?? ActivityHelpers.EPOCH_START;

    public override DateTime GetEndTime(DateTime currentTime) => Times?.End ?? ActivityHelpers.EPOCH_START;

    public override DateTime GetSummaryEndTime(DateTime currentTime) => Times?.SummaryEnd ?? ActivityHelpers.EPOCH_START;

    /// <summary>Only while the host is announced.</summary>
    public override DateTime GetNextStartTime(DateTime currentTime) =>
        Times is { Phase: Preview } times ? times.Start : ActivityHelpers.EPOCH_START;

    /// <summary>While the host is announced it is listed by its next start already.</summary>
    public override DateTime GetRevealTime() => Times switch
    {
        null => DateTime.MaxValue,
        { Phase: Preview } times => times.Start,
        { } times => times.PreviewStart,
    };

    public override bool IsLocked() => !Tournaments.IsTournamentActive || Tournaments.IsHostInPhase(m_hostTemplateTID, Preview);

    public override bool TestCompleteState() => Tournaments.IsTournamentActive && Tournaments.IsHostInPhase(m_hostTemplateTID, Summary);

    /// <summary>The host's rules hang out before the hall opens.</summary>
    public override Action OnLockedEntryClicked => () => PvPTournamentRuneSetInfoUI.OpenUI(this);

    public override void HandleHUDIconClicked()
    {
        if (Session.CMAControlledFeatures.EnableTournaments && Tournaments.IsTournamentActive)
            PvPTournamentsUI.OpenUI(this);
        else
            MessageBox.OK(Session.LocSettings.m_tournamentHasClosed);
    }

    public override void OpenSummoning() => SummoningUI.OpenUI(m_summoningTID);

    /// <summary>Things are found at the host, not here.</summary>
    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => false;

    public override bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => false;

    public override void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler) =>
        completeHandler?.Invoke();

    /// <summary>Null: the host has no phase.</summary>
    private HostTimes? Times
    {
        get
        {
            if (!Tournaments.IsTournamentActive || Tournaments.TournamentStatus!.FindHost(m_hostTemplateTID) is not { } info
                || Session.Loader.LoadAsset<TournamentHostTemplate>(m_hostTemplateTID) is not { } host)
                return null;
            var start = info.PhaseEndTime - info.CurrentPhase switch
            {
                Preview => default,
                Available => host.AvailableDuration,
                _ => host.AvailableDuration + host.SummaryDuration,
            };
            var end = start + host.AvailableDuration;
            return new(info.CurrentPhase, start - host.PreviewDuration, start, end, end + host.SummaryDuration);
        }
    }

    private sealed record HostTimes(TournamentHostPhase Phase, DateTime PreviewStart, DateTime Start, DateTime End, DateTime SummaryEnd);
}
