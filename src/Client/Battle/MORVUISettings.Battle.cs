namespace MORV.Client;

public sealed partial class MORVUISettings
{
    [TemplateIDField] public int m_bossBarsTID;
    [TemplateIDField] public int m_bossHealthBarTID;
    [TemplateIDField] public int m_combatHUDUITID;
    [TemplateIDField] public int m_combatSettingsUITID;
    [TemplateIDField] public int m_combatSummaryUITID;
    [TemplateIDField] public int m_elementNeutralEnemyTargetableIndicatorTID;
    [TemplateIDField] public int m_elementStrongEnemyTargetableIndicatorTID;
    [TemplateIDField] public int m_elementWeakEnemyTargetableIndicatorTID;
    [TemplateIDField] public int m_enemyHealthBarTID;
    [TemplateIDField] public int m_inCombatCharacterInspectorNoRankUITID;
    [TemplateIDField] public int m_inCombatCharacterInspectorUITID;
    [TemplateIDField] public int m_loadingScreenCombatIntroUITID;
    [TemplateIDField] public int m_playerHealthBarTID;
    [TemplateIDField] public int m_playerTargetableIndicatorTID;
}
