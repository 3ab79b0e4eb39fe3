namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField] private readonly int m_bossBarsTID;
    [TemplateIDField] private readonly int m_bossHealthBarTID;
    [TemplateIDField] private readonly int m_combatHUDUITID;
    [TemplateIDField] private readonly int m_combatSettingsUITID;
    [TemplateIDField] private readonly int m_combatSummaryUITID;
    [TemplateIDField] private readonly int m_elementNeutralEnemyTargetableIndicatorTID;
    [TemplateIDField] private readonly int m_elementStrongEnemyTargetableIndicatorTID;
    [TemplateIDField] private readonly int m_elementWeakEnemyTargetableIndicatorTID;
    [TemplateIDField] private readonly int m_enemyHealthBarTID;
    [TemplateIDField] private readonly int m_inCombatCharacterInspectorNoRankUITID;
    [TemplateIDField] private readonly int m_inCombatCharacterInspectorUITID;
    [TemplateIDField] private readonly int m_loadingScreenCombatIntroUITID;
    [TemplateIDField] private readonly int m_playerHealthBarTID;
    [TemplateIDField] private readonly int m_playerTargetableIndicatorTID;

    public int BossBarsTID => m_bossBarsTID;
    public int BossHealthBarTID => m_bossHealthBarTID;
    public int CombatHUDUITID => m_combatHUDUITID;
    public int CombatSettingsUITID => m_combatSettingsUITID;
    public int CombatSummaryUITID => m_combatSummaryUITID;
    public int ElementNeutralEnemyTargetableIndicatorTID => m_elementNeutralEnemyTargetableIndicatorTID;
    public int ElementStrongEnemyTargetableIndicatorTID => m_elementStrongEnemyTargetableIndicatorTID;
    public int ElementWeakEnemyTargetableIndicatorTID => m_elementWeakEnemyTargetableIndicatorTID;
    public int EnemyHealthBarTID => m_enemyHealthBarTID;
    public int InCombatCharacterInspectorNoRankUITID => m_inCombatCharacterInspectorNoRankUITID;
    public int InCombatCharacterInspectorUITID => m_inCombatCharacterInspectorUITID;
    public int LoadingScreenCombatIntroUITID => m_loadingScreenCombatIntroUITID;
    public int PlayerHealthBarTID => m_playerHealthBarTID;
    public int PlayerTargetableIndicatorTID => m_playerTargetableIndicatorTID;
}
