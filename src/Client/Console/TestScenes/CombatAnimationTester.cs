namespace MORV.Client;

/// <summary>The settings of a developer scene that starts a fight and shows one of its fighters.</summary>
public sealed class CombatAnimationTester : Component
{
    [FromLayout, TemplateIDField(typeof(EncounterCardTemplate), Label = "Encounter", Tooltip = "Encounter to use.")]
    private readonly int m_encounterTID;

    [FromLayout, TemplateIDField(Label = "Backdrop", Tooltip = "Wave Backdrop Visual to use.")]
    private readonly int m_waveBackdropTID;

    [FromLayout] private readonly int m_overrideStateIndex = -1;
    [FromLayout] private readonly int m_controlCombatantPosition;
    [FromLayout] private readonly CombatTeamID m_controlCombatantTeam = CombatTeamID.Player;

    [FromLayout, TemplateIDField(typeof(CombatantTemplate), Label = "Player Team")]
    private readonly List<int> m_playerTeamTIDs = [];

    [FromLayout, TemplateIDField(typeof(CombatantTemplate), Label = "Enemy Team")]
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
