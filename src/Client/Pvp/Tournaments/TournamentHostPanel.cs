namespace MORV.Client;

/// <summary>A host's picture and name, the time left in the current phase, and the runes for the player's teams.</summary>
public sealed class TournamentHostPanel : Component
{
    [FromLayout] private readonly Image m_picture = null!;
    [FromLayout] private readonly Label m_nameText = null!;
    [FromLayout] private readonly CountdownTimer? m_phaseTimer;
    [FromLayout] private readonly List<RuneEntry> m_runes = [];

    public void Initialize(int hostTID)
    {
        if (Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID) is { } host)
            Initialize(host);
    }

    public void Initialize(TournamentHostTemplate host)
    {
        m_picture.ApplySprite(PvPTournamentActivityTemplate.Of(host.TID)?.Appearance?.SpriteTID ?? tid.NULL);
        m_nameText.SetText(host.Name);
        var phase = Session.TournamentSaveData.TournamentStatus?.FindHost(host.TID);
        m_phaseTimer?.SetEndTime(phase is null or { CurrentPhase: TournamentHostPhase.Summary } ? default : phase.PhaseEndTime);
        foreach (var (rune, widget) in host.HostRunes.Zip(m_runes))
            widget.Initialize(rune.m_runeTID, isInactive: false, displayDifficulty: false);
    }
}
