namespace MORV.Shared;

/// <summary>How strong the heroes are that merchants hire out for one game mode, and what they cost.</summary>
[CreateETLObjectType("mercenarysettings")]
public sealed class MercenarySettings : TemplateObject
{
    public string m_currencyID = "";
    public int m_levelMultiplier;

    /// <summary>Added to the price, by hero rank.</summary>
    public List<int> m_starCostLookup = [];

    /// <summary>By <see cref="GetDifficulty"/>.</summary>
    public SerializedProgressionStateList m_progressions = [];

    public CurrencyAmount CalculateCost(int level, int heroRank) =>
        new(m_currencyID, m_levelMultiplier * (level + 1) + m_starCostLookup.ElementAtOrDefault(heroRank));

    /// <summary>The board's own; in the tower it rises with each section, as the foes do.</summary>
    public static int GetDifficulty(BoardTemplate? board, GameSession session) => (board?.m_mercenaryDifficultyIndex ?? 0)
        + (session.IsTowerMode ? session.BoardSaveData.TowerState.m_currentSessionFloorIndex / session.TowerSettings.NumBoardsPerSection : 0);

    /// <summary>A mercenary as a merchant offers it: it gets its inventory id when it is bought.</summary>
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
            var top = (ProgressionHelpers.GetSkillCostTable(skill.m_skillTID, session.Loader)?.ProgressCount ?? 1) - 1;
            skill.Progress.m_level = Math.Max(skill.Progress.m_level, Math.Min(hero.Progress.m_level, top));
        }
        return hero;
    }
}

/// <summary>A merchant's ware that is a mercenary.</summary>
public sealed class SKURolledCombatantSaveData : RolledSKUSaveData
{
    public CombatantSaveData? Combatant { get; set; }
}
