namespace MORV.Client;

/// <summary>The settings of a developer scene that starts a fight and shows one of its fighters. Set by its layout.</summary>
public sealed class CombatAnimationTester : Component
{
    [TemplateIDField(typeof(EncounterCardTemplate), Label = "Encounter", Tooltip = "Encounter to use.")]
    private readonly int m_encounterTID;

    [TemplateIDField(Label = "Backdrop", Tooltip = "Wave Backdrop Visual to use.")]
    private readonly int m_waveBackdropTID;

    private readonly int m_overrideStateIndex = -1;
    private readonly int m_controlCombatantPosition;
    private readonly CombatTeamID m_controlCombatantTeam = CombatTeamID.Player;

    [TemplateIDField(typeof(CombatantTemplate), Label = "Player Team")]
    private readonly List<int> m_playerTeamTIDs = [];

    [TemplateIDField(typeof(CombatantTemplate), Label = "Enemy Team")]
    private readonly List<int> m_enemyTeamTIDs = [];

    public int EncounterTID => m_encounterTID;

    public int WaveBackdropTID => m_waveBackdropTID;

    /// <summary>-1 for the fighter's own state.</summary>
    public int OverrideStateIndex => m_overrideStateIndex;

    public int ControlCombatantPosition => m_controlCombatantPosition;

    public CombatTeamID ControlCombatantTeam => m_controlCombatantTeam;

    public IReadOnlyList<int> PlayerTeamTIDs => m_playerTeamTIDs;

    public IReadOnlyList<int> EnemyTeamTIDs => m_enemyTeamTIDs;
}
