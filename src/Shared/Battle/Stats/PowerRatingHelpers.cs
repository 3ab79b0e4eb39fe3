namespace MORV.Shared;

/// <summary>Calculates a hero's strength as a single number.</summary>
public static class PowerRatingHelpers
{
    /// <param name="unlockAllSkills">Whether dice in locked slots count too.</param>
    /// <returns>The total power, and how much of it comes from items.</returns>
    public static (int Power, int ItemPower) CalculatePowerRating(
        GameSession session, CombatantTemplate? template, ProgressionSaveData? progression, StatsComponent.EvaluatorType type,
        CombatantSaveData? saveData = null, IReadOnlyList<ItemSaveData>? inventory = null, SkillsComponent? overrideSkills = null,
        bool unlockAllSkills = false)
    {
        if (template is null)
            return (0, 0);

        var skills = overrideSkills ?? template.m_baseSkills;
        var power = CombatEquations.Round(StatsHelpers.GetBaseStatValue(
            session, template, session.GameSettings.PowerOnlyStatMappingTID, type, session.CombatSettings.m_powerRatingStatTID,
            progression));
        if (template.GetPassiveUnlockCost(progression) is null)
            power += skills.PassiveTalentPower;
        if (saveData is null)
            return (power, 0);

        foreach (var talent in Outfit.BoughtTalents(session, saveData))
            power += talent.GetPowerRating(session, progression);

        var itemPower = GetPowerRatingFromItems<GearTypeComponent>(session, Outfit.Gear(session, template, saveData, inventory));
        foreach (var skill in skills.ActivatableSkills)
        {
            var dice = Outfit.Dice(
                session, skill, saveData.GetSkillSaveData(skill.SkillTID), saveData.Progress, inventory, unlockAllSkills);
            itemPower += GetPowerRatingFromItems<DieTypeComponent>(session, dice);
        }
        return (power + itemPower, itemPower);
    }

    private static int GetPowerRatingFromItems<TComponent>(GameSession session, IEnumerable<WornItem> items)
        where TComponent : InventoryItemTypeComponent =>
        items.Sum(item => (item.Template.m_subType as TComponent)?.GetPowerRating(item.Template, item.SaveData, session, null) ?? 0);
}
