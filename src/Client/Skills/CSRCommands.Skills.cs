namespace MORV.Client;

// Commands for the skills and talents of the player's heroes.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Prints skill details to console")]
    private void PrintSkillsForCombatantTID([CSRParameterTID(typeof(CombatantTemplate))] int combatantTID)
    {
        foreach (var skill in Session.GetCombatantSaveDataByTID(combatantTID)?.Skills ?? [])
            CSR.SubSys.Status($"{Session.Loader.LoadAsset<SkillTemplate>(skill.SkillTID)?.name} Level: {skill.Progress.m_level}");
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL,
        m_description = "Levels up all skills for all combatants (ignoring all conditions)")]
    private void SetSkillProgressAllCombatants([CSRParameterIntRange(1, 16)] int level)
    {
        if (level >= 1)
            PlayerDataManager.Instance.CSRProgressSkillsForAllCombatants(
                level - 1, null, new CSRNetworkErrorHandler(() => SetSkillProgressAllCombatants(level)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Levels up a skill")]
    private void LevelUpSkillsForCombatantTID(
        [CSRParameterTID(typeof(CombatantTemplate))] int combatantTID, [CSRParameterIntRange(0, 20)] int skillIndex)
    {
        if (Session.GetCombatantSaveDataByTID(combatantTID) is { } hero && hero.Skills.ElementAtOrDefault(skillIndex) is { } skill)
            PlayerDataManager.Instance.CSRProgressSkill(
                hero.InventoryID, skill.SkillTID, ProgressionType.Level, null,
                new CSRNetworkErrorHandler(() => LevelUpSkillsForCombatantTID(combatantTID, skillIndex)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Adds specified talent to specified combatant")]
    private void AddTalent(
        [CSRParameterTID(typeof(CombatantTemplate))] int combatantTID, [CSRParameterTID(typeof(TalentTreeTemplate))] int talentTreeTID,
        [CSRParameterIntRange(0, 50)] int nodeIndex)
    {
        if (Session.GetCombatantSaveDataByTID(combatantTID) is { } hero)
            PlayerDataManager.Instance.CSRAddTalent(
                hero.InventoryID, talentTreeTID, nodeIndex,
                new CSRNetworkErrorHandler(() => AddTalent(combatantTID, talentTreeTID, nodeIndex)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Add tier 2 and 3 talent points to specified combatant")]
    private void AddTalentPoints(
        [CSRParameterTID(typeof(CombatantTemplate))] int combatantTID, [CSRParameterIntRange(0, 5000)] int numPoints)
    {
        if (Session.GetCombatantSaveDataByTID(combatantTID) is { } hero)
            PlayerDataManager.Instance.CSRAddTalentPoints(
                hero.InventoryID, numPoints, new CSRNetworkErrorHandler(() => AddTalentPoints(combatantTID, numPoints)));
    }

    [CSRCommand(m_category = PLAYER_DATA, m_docsURL = DOC_URL, m_description = "Removes all talents from specified combatant")]
    private void ResetTalents([CSRParameterTID(typeof(CombatantTemplate))] int combatantTID)
    {
        if (Session.GetCombatantSaveDataByTID(combatantTID) is { } hero)
            PlayerDataManager.Instance.CSRResetTalents(hero.InventoryID, new CSRNetworkErrorHandler(() => ResetTalents(combatantTID)));
    }
}
