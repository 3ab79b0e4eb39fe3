namespace MORV.Client;

/// <summary>Beside a text about tournaments: the faction whose host is in that phase, in the gap "FACTION".</summary>
public sealed class PvPTournamentFactionTextFiller : Component
{
    private readonly Label? m_factionText;
    private readonly TournamentHostPhase m_phase = TournamentHostPhase.Available;

    protected override void OnActivated()
    {
        if (Session.TournamentSaveData.GetHostInPhase(m_phase) is { } info
            && Session.Loader.LoadAsset<TournamentHostTemplate>(info.HostTID) is { } host
            && Session.Loader.LoadAsset<FactionDescriptorTemplate>(host.m_factionTID) is { } faction)
            m_factionText.SetMadlibArgs("FACTION", faction.DisplayName);
    }
}

/// <summary>The same for the number of the season, in the gap "AMT".</summary>
public sealed class PvPTournamentSeasonTextFiller : Component
{
    private readonly Label? m_seasonIndexAmtText;

    protected override void OnActivated() => m_seasonIndexAmtText.SetMadlibArgs("AMT", Session.TournamentSaveData.SeasonIndex + 1);
}
