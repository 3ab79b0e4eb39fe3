namespace MORV.Client;

/// <summary>The figures of a fight that is over.</summary>
public sealed class PvPTournamentRecapUI : TournamentScreen
{
    private const string SHOW_BUTTONS_TRIGGER_NAME = "tShowButtons";

    [FromLayout] private readonly SceneObject m_winAnchor = null!, m_loseAnchor = null!;
    [FromLayout] private readonly PublicPlayerDataPanel m_opponent = null!;
    [FromLayout] private readonly FightStats m_stats = null!;

    /// <returns>Null if it couldn't be opened.</returns>
    public static PvPTournamentRecapUI? OpenUI(TournamentCombatRecord record)
    {
        var screen = UIManager.OpenTracked<PvPTournamentRecapUI>(MORVUISettings.Instance.PvPTournamentRecapUITID);
        screen?.Initialize(record);
        return screen;
    }

    public void Initialize(TournamentCombatRecord record)
    {
        m_winAnchor.IsActive = record.IsVictory;
        m_loseAnchor.IsActive = !record.IsVictory;
        m_opponent.Initialize(record.OpponentID);
        m_stats.Initialize(record.PlayerTeam, record.OpponentTeam);
    }

    protected override void OnCreated() => m_stats.OnShown = () => Owner.Get<Animator>()?.SetTrigger(SHOW_BUTTONS_TRIGGER_NAME);
}
