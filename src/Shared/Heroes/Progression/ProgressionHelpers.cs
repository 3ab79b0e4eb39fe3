using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Shared;

/// <summary>
/// Determines whether a hero can make progress, and what it costs. Screens use this for the state of their buttons, and the service for its
/// decisions. <see cref="None"/> means that the purchase is allowed; any other status is the first reason against it.
/// </summary>
public static class ProgressionHelpers
{
    /// <summary>A hero's level is limited by the player level, but the limit is never below the starting cap in the settings.</summary>
    public static PlayerDataResponseStatus WillProgressionPurchaseExceedLevelCap(
        ProgressionSaveData currentState, int levelsToPurchase, PlayerProgressionSaveData? playerProgression,
        GameSession gameSession)
    {
        if (levelsToPurchase < 1)
            return InvalidRequest;
        var cap = Math.Max(gameSession.GameSettings.CombatantsLockedAtPlayerLevelStart, playerProgression?.Level ?? -1);
        return (long)currentState.m_level + levelsToPurchase > cap ? PlayerLevelCapped : None;
    }

    public static PlayerDataResponseStatus CanPurchaseLevelIncreaseCombatant(
        ProgressionSaveData? progress, int progressionMappingTID, CurrencySaveData? xpCurrency, GameSession gameSession,
        PlayerProgressionSaveData? playerProgression, string? hotSwapToCurrency, string? genericHotSwapToCurrency,
        bool ignoreXPCheck = false, string? ignoreCurrency = null, Action<string, int>? insufficentCurrency = null) =>
        CanPurchaseBulkLevelIncreaseCombatant(
            progress, progressionMappingTID, xpCurrency, gameSession, playerProgression, hotSwapToCurrency,
            genericHotSwapToCurrency, ignoreXPCheck, numberOfProgressions: 1, insufficentCurrency, ignoreCurrency);

    public static PlayerDataResponseStatus CanPurchaseBulkLevelIncreaseCombatant(
        ProgressionSaveData? progress, int progressionMappingTID, CurrencySaveData? xpCurrency, GameSession gameSession,
        PlayerProgressionSaveData? playerProgression, string? hotSwapToCurrency, string? genericHotSwapToCurrency,
        bool ignoreXPCheck, int numberOfProgressions, Action<string, int>? insufficentCurrency = null,
        string? ignoreCurrency = null)
    {
        if (numberOfProgressions < 1)
            return InvalidNumberOfProgressions;
        if (progress is null)
            return InvalidProgressionTrack;
        var capped = WillProgressionPurchaseExceedLevelCap(progress, numberOfProgressions, playerProgression, gameSession);
        if (capped != None)
            return capped;
        var table = ProgressionMappingTemplate.GetCostTable(progressionMappingTID, ProgressionType.Level, gameSession.Loader);
        if (table is null)
            return InvalidProgressionCostTable;
        if (table.GetCostByIndex(progress.m_level) is null)
            return InvalidProgressionCost;

        var cost = AccumulateProgressionCosts(table, progress.m_level, numberOfProgressions);
        if (cost is null
            || !cost.CanPurchase(
                gameSession, null, hotSwapToCurrency, genericHotSwapToCurrency, ignoreCurrency, insufficentCurrency))
            return CantAfford;
        if (ignoreXPCheck || cost.m_xpRequired <= 0)
            return None;
        return xpCurrency is null ? NotEnoughXP : Affordable(xpCurrency.CanSpend(cost.m_xpRequired));
    }

    public static PlayerDataResponseStatus CanPurchaseCombatantHeroRank(
        ProgressionSaveData? progress, int skillIndex, int slotIndex, int progressionMappingTID, GameSession gameSession,
        string? hotSwapToCurrency, string? genericHotSwapToCurrency, Action<string, int>? insufficentCurrency = null)
    {
        if (progress is null)
            return InvalidProgressionTrack;
        if (progress.IsSkillSlotUnlocked(skillIndex, slotIndex))
            return HeroRankAlreadyPurchased;
        if (ProgressionMappingTemplate.GetCostTable(progressionMappingTID, ProgressionType.HeroRank, gameSession.Loader) is null)
            return InvalidProgressionCostTable;
        if (GetHeroRankProgressionCost(progress, skillIndex, slotIndex, progressionMappingTID, gameSession) is not { } cost)
            return InvalidProgressionCost;
        return Affordable(
            cost.CanPurchase(gameSession, null, hotSwapToCurrency, genericHotSwapToCurrency, null, insufficentCurrency));
    }

    /// <summary>Checks the lowest slot that is missing in at least one skill.</summary>
    public static PlayerDataResponseStatus CanPurchaseAnyHeroRankIncreaseCombatant(
        ProgressionSaveData? progress, int progressionMappingTID, GameSession gameSession,
        string? hotSwapToCurrency, string? genericHotSwapToCurrency)
    {
        if (progress is null)
            return InvalidProgressionTrack;
        if (ProgressionMappingTemplate.GetCostTable(progressionMappingTID, ProgressionType.Level, gameSession.Loader) is null)
            return InvalidProgressionCostTable;

        var skills = Enumerable.Range(0, MORVConsts.MAX_NUM_SKILLS);
        var slot = skills.Min(progress.NumSlotsUnlocked);
        return Affordable(skills.Any(skill => None == CanPurchaseCombatantHeroRank(
            progress, skill, slot, progressionMappingTID, gameSession, hotSwapToCurrency, genericHotSwapToCurrency)));
    }

    public static PlayerDataResponseStatus CanPurchasePassiveUnlock(
        CombatantTemplate? combatantTemplate, ProgressionSaveData? progress, GameSession gameSession,
        Action<string, int>? insufficentCurrency = null)
    {
        if (combatantTemplate is null)
            return InvalidCombatant;
        if (progress is null)
            return InvalidProgressionTrack;
        if (combatantTemplate.m_baseSkills.PassiveTalentCount < 1)
            return NoHeroPassivesToUnlock;
        if (progress.m_passivesUnlocked)
            return HeroPassivesAlreadyUnlocked;
        if (combatantTemplate.m_passiveUnlockCost is not { } cost)
            return InvalidProgressionCost;
        if (cost.CostCount < 1)
            return HeroPassivesAlreadyUnlocked;
        return Affordable(cost.CanPurchase(
            gameSession, progress.m_xp, combatantTemplate.m_associatedCurrency, combatantTemplate.GetGenericCurrencyID(gameSession),
            null, insufficentCurrency));
    }

    /// <summary>Whether a skill can be raised by several levels. The last of them may require more dice slots.</summary>
    public static PlayerDataResponseStatus CanPurchaseSkillLevelIncrease(
        CombatantSaveData combatant, int skillTID, int levels, GameSession gameSession)
    {
        if (levels < 1)
            return InvalidNumberOfProgressions;
        if (combatant.GetSkillSaveData(skillTID) is not { } skill || combatant.GetTemplate(gameSession.Loader) is not { } hero)
            return InvalidSkill;
        if (GetSkillCostTable(skillTID, gameSession.Loader) is not { } table)
            return InvalidProgressionCostTable;
        if (AccumulateProgressionCosts(table, skill.Progress.m_level, levels) is not { } cost)
            return InvalidProgressionCost;

        var slotsRequired = table.GetCostForIndex(skill.Progress.m_level + levels)!.m_unlockedSlotsRequired;
        if (combatant.Progress.NumSlotsUnlocked(combatant.GetSkillIndex(skillTID)) < slotsRequired)
            return NextSkillLevelLocked;
        return Affordable(cost.CanPurchase(gameSession, null, hero.m_associatedCurrency, hero.GetGenericCurrencyID(gameSession)));
    }

    public static PlayerDataResponseStatus CanUnlockCombatant(CombatantSaveData combatant, GameSession gameSession)
    {
        if (combatant.m_unlocked)
            return InvalidRequest;
        if (combatant.GetTemplate(gameSession.Loader) is not { } hero || hero.GetUnlockCost(gameSession.Loader) is not { } cost)
            return InvalidProgressionCost;
        return Affordable(cost.CanPurchase(gameSession, null, hero.m_associatedCurrency, hero.GetGenericCurrencyID(gameSession)));
    }

    /// <summary>Whether the player can buy a level or a rank for the hero. Used for the hero's badge.</summary>
    public static bool CanPurchaseAnyProgressionIncreaseCombatant(
        CombatantSaveData? combatant, CurrencySaveData? xpCurrency, GameSession gameSession,
        PlayerProgressionSaveData? playerProgression, bool ignoreXPCheck = false, string? ignoreCurrency = null)
    {
        if (combatant?.GetTemplate(gameSession.Loader) is not { } hero)
            return false;

        var mapping = hero.m_progressionMappingTID;
        var shards = hero.m_associatedCurrency;
        var classShards = hero.GetGenericCurrencyID(gameSession);
        return None == CanPurchaseLevelIncreaseCombatant(
                combatant.Progress, mapping, xpCurrency, gameSession, playerProgression, shards, classShards, ignoreXPCheck,
                ignoreCurrency)
            || None == CanPurchaseAnyHeroRankIncreaseCombatant(combatant.Progress, mapping, gameSession, shards, classShards);
    }

    /// <summary>Returns null for a slot that has already been bought or doesn't exist.</summary>
    public static BasicProgressionCost? GetHeroRankProgressionCost(
        ProgressionSaveData? progress, int skillIndex, int slotIndex, int progressionMappingTID, GameSession gameSession) =>
        progress is null || progress.IsSkillSlotUnlocked(skillIndex, slotIndex)
            ? null
            : ProgressionMappingTemplate.GetCostTable(progressionMappingTID, ProgressionType.HeroRank, gameSession.Loader)
                ?.GetCostByIndex(HeroRankFlags_Extensions.GetRankIndex(skillIndex, slotIndex));

    public static BaseProgressionCostTemplate<SkillProgressionCost>? GetSkillCostTable(int skillTID, AssetLoader loader) =>
        ProgressionMappingTemplate.GetCostTable<SkillProgressionCost>(
            SkillTemplate.GetProgressionMappingTID(skillTID, loader), ProgressionType.Level, loader);

    public static ProgressionSaveData? CreatePreviewProgressionState(
        ProgressionSaveData? currentState, ProgressionType forProgression, int offset)
    {
        if (currentState is null)
            return null;
        var preview = new ProgressionSaveData(currentState);
        preview.SetProgress(forProgression, preview.GetProgress(forProgression) + offset);
        return preview;
    }

    /// <summary>
    /// Combines the steps after the current one into a single cost: the difference in experience, and the sum of each currency. Returns
    /// null if the table has fewer steps.
    /// </summary>
    public static BasicProgressionCost? AccumulateProgressionCosts(IProgressionCost? table, int startIndex, int numProgressions)
    {
        if (numProgressions < 1 || table?.GetCostByIndex(startIndex) is not { } owned
            || numProgressions >= table.ProgressCount - startIndex)
            return null;

        var steps = GetSteps(table, startIndex, numProgressions);
        var totals = steps.SelectMany(step => step.AdditionalCosts).OfType<CurrencyAmount>()
            .GroupBy(cost => cost.ID, (sku, costs) => new CurrencyAmount(sku, costs.Sum(cost => cost.Amount)));
        return new BasicProgressionCost(steps[^1].m_xpRequired - owned.m_xpRequired, totals);
    }

    /// <summary>Returns the rows after the current one.</summary>
    public static List<BasicProgressionCost> GetSteps(IProgressionCost table, int startIndex, int numProgressions) =>
        [.. Enumerable.Range(startIndex + 1, numProgressions).Select(table.GetCostByIndex).OfType<BasicProgressionCost>()];

    private static PlayerDataResponseStatus Affordable(bool affordable) => affordable ? None : CantAfford;
}
