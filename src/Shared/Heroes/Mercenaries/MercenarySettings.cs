namespace MORV.Shared;

/// <summary>The strength and price of the mercenaries that merchants offer.</summary>
[CreateETLObjectType("mercenarysettings")]
public sealed class MercenarySettings : TemplateObject
{
    public string m_currencyID = "";
    public int m_levelMultiplier;

    /// <summary>The part of the price that depends on the hero rank.</summary>
    public List<int> m_starCostLookup = [];

    /// <summary>Indexed by <see cref="BoardTemplate.MercenaryDifficultyIndex"/>. The last one also applies to all higher indexes.</summary>
    public SerializedProgressionStateList m_progressions = [];

    public CurrencyAmount CalculateCost(int level, int heroRank) =>
        new(m_currencyID, m_levelMultiplier * (level + 1) + m_starCostLookup.ElementAtOrDefault(heroRank));

    /// <summary>Creates a mercenary for a merchant's offer. It only gets an inventory id when it is bought.</summary>
    public CombatantSaveData CreateMercenary(CombatantTemplate template, int difficultyIndex, int gameModeTID, GameSession session)
    {
        var hero = template.CreateSaveData(session, InventoryHelpers.BAD_INVENTORY_GUID_STR);
        hero.m_unlocked = true;
        hero.m_allowedTeamTypeTID = gameModeTID;
        if (m_progressions.Count > 0)
            hero.m_progress = new(m_progressions[Math.Clamp(difficultyIndex, 0, m_progressions.Count - 1)]);
        hero.UpdateStars();

        foreach (var skill in hero.Skills)
        {
            var top = (ProgressionHelpers.GetSkillCostTable(skill.SkillTID, session.Loader)?.ProgressCount ?? 1) - 1;
            skill.Progress.m_level = Math.Max(skill.Progress.m_level, Math.Min(hero.Progress.m_level, top));
        }
        return hero;
    }
}

/// <summary>A mercenary that a merchant offers.</summary>
public sealed class SKURolledCombatantSaveData : RolledSKUSaveData
{
    public CombatantSaveData? Combatant { get; set; }
}
