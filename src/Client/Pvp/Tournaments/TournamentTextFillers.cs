namespace MORV.Client;

/// <summary>Fills the gap "FACTION" in a text with the faction of the host who is in a certain phase.</summary>
public sealed class PvPTournamentFactionTextFiller : Component
{
    [FromLayout] private readonly Label? m_factionText;
    [FromLayout] private readonly TournamentHostPhase m_phase = TournamentHostPhase.Available;

    protected override void OnActivated()
    {
        if (Session.TournamentSaveData.GetHostInPhase(m_phase) is { } info
            && Session.Loader.LoadAsset<TournamentHostTemplate>(info.HostTID) is { } host
            && Session.Loader.LoadAsset<FactionDescriptorTemplate>(host.FactionTID) is { } faction)
            m_factionText.SetMadlibArgs("FACTION", faction.DisplayName);
    }
}

/// <summary>Fills the gap "AMT" in a text with the number of the season.</summary>
public sealed class PvPTournamentSeasonTextFiller : Component
{
    [FromLayout] private readonly Label? m_seasonIndexAmtText;

    protected override void OnActivated() => m_seasonIndexAmtText.SetMadlibArgs("AMT", Session.TournamentSaveData.SeasonIndex + 1);
}
