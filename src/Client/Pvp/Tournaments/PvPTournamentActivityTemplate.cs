using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

/// <summary>A host's tournament as an activity. Its times are derived from the phase that the service reports.</summary>
[CreateETLObjectType("pvptournamentactivity")]
public sealed class PvPTournamentActivityTemplate : ClientActivityTemplate
{
    [TemplateIDField(typeof(TournamentHostTemplate), Required = true)] private readonly int m_hostTemplateTID;

    /// <summary>The summoning portal for heroes of the host's faction.</summary>
    [TemplateIDField(typeof(SummoningTemplate))] public int m_summoningTID;

    public int HostTemplateTID => m_hostTemplateTID;

    private static TournamentSaveData Tournaments => Session.TournamentSaveData;

    /// <returns>Null if the host has no such activity.</returns>
    public static PvPTournamentActivityTemplate? Of(int hostTID) => Session.ActivitySettings.ClientActivityList
        .Select(entry => Session.Loader.LoadAsset<PvPTournamentActivityTemplate>(entry.TID)).FirstOrDefault(activity => activity?.m_hostTemplateTID == hostTID);

    public override DateTime GetStartTime(DateTime currentTime) => Times?.Start ?? ActivityHelpers.EPOCH_START;

    public override DateTime GetEndTime(DateTime currentTime) => Times?.End ?? ActivityHelpers.EPOCH_START;

    public override DateTime GetSummaryEndTime(DateTime currentTime) => Times?.SummaryEnd ?? ActivityHelpers.EPOCH_START;

    /// <summary>Returns the start time, but only while the host is being announced.</summary>
    public override DateTime GetNextStartTime(DateTime currentTime) =>
        Times is { Phase: Preview } times ? times.Start : ActivityHelpers.EPOCH_START;

    /// <summary>
    /// Returns when the activity is revealed. While the host is being announced, this is the start time, because the activity is already
    /// listed as upcoming.
    /// </summary>
    public override DateTime GetRevealTime() => Times switch
    {
        null => DateTime.MaxValue,
        { Phase: Preview } times => times.Start,
        { } times => times.PreviewStart,
    };

    public override bool IsLocked() => !Tournaments.IsTournamentActive || Tournaments.IsHostInPhase(m_hostTemplateTID, Preview);

    public override bool TestCompleteState() => Tournaments.IsTournamentActive && Tournaments.IsHostInPhase(m_hostTemplateTID, Summary);

    public override Action OnLockedEntryClicked => ShowRuneInfo;

    public override void HandleHUDIconClicked()
    {
        if (Session.CMAControlledFeatures.EnableTournaments && Tournaments.IsTournamentActive)
            PvPTournamentsUI.OpenUI(this);
        else
            MessageBox.OK(Session.LocSettings.TournamentHasClosed);
    }

    /// <summary>Shows the host's rune set, which is already known before the tournament starts.</summary>
    public void ShowRuneInfo() => PvPTournamentRuneSetInfoUI.OpenUI(this);

    public override void OpenSummoning() => SummoningUI.OpenUI(m_summoningTID);

    /// <summary>Always false, because items are listed under the host instead.</summary>
    public override bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => false;

    public override bool CanGoToLocation(string? locationData, FindLocationTypes locationType) => false;

    public override void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler) =>
        completeHandler?.Invoke();

    /// <summary>Null if the host isn't in any phase.</summary>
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
