using System.Diagnostics.CodeAnalysis;

namespace MORV.Client;

public static partial class AlertHelpers
{
    private static readonly List<int> sm_emptyGearSlotAlerts = [], sm_emptyDiceSlotAlertIndices = [];

    /// <summary>Whether the player can buy the hero's next level or rank. Never true in the tower, or for a mercenary.</summary>
    public static bool CombatantCanProgress(CombatantSaveData? saveData, ProgressionType progressionType)
    {
        if (!IsWorthAlerts(saveData) || saveData.IsMercenary || GameManager.ShuttingDown || Session.IsTowerMode
            || saveData.GetTemplate(Session.Loader) is not { } hero)
            return false;

        var mapping = hero.m_progressionMappingTID;
        var ownShards = hero.m_associatedCurrency;
        var classShards = hero.GetGenericCurrencyID(Session);
        return PlayerDataResponseStatus.None == progressionType switch
        {
            ProgressionType.Level => ProgressionHelpers.CanPurchaseLevelIncreaseCombatant(
                saveData.Progress, mapping, HeroPurchases.XPCurrency, Session, Session.UserSaveData.PlayerProgression, ownShards, classShards),
            ProgressionType.HeroRank =>
                ProgressionHelpers.CanPurchaseAnyHeroRankIncreaseCombatant(saveData.Progress, mapping, Session, ownShards, classShards),
            _ => PlayerDataResponseStatus.InvalidRequest,
        };
    }

    public static bool CombatantCanLevelUp(CombatantSaveData? saveData) => CombatantCanProgress(saveData, ProgressionType.Level);

    public static bool CombatantCanRankUp(CombatantSaveData? saveData) => CombatantCanProgress(saveData, ProgressionType.HeroRank);

    public static bool CombatantHasUnseenLevelUp(CombatantSaveData? saveData) =>
        CombatantCanLevelUp(saveData) && PlayerDataManager.Instance.IsCombatantLevelUpUnseen(saveData!.InventoryID);

    public static bool CanUnlockCombatant(CombatantSaveData? saveData) =>
        saveData is not null && ProgressionHelpers.CanUnlockCombatant(saveData, Session) == PlayerDataResponseStatus.None;

    public static bool CombatantHasEmptySlotWithAvailableGear(CombatantSaveData? saveData) =>
        IsWorthAlerts(saveData) && EmptySlotsWithGear(saveData).Any();

    public static void GatherCombatantEmptySlotWithAvailableGearAlerts(CombatantSaveData? saveData, List<int> emptySlotWithAvailableGear)
    {
        emptySlotWithAvailableGear.Clear();
        if (HasAlertLevel(saveData))
            emptySlotWithAvailableGear.AddRange(EmptySlotsWithGear(saveData));
    }

    public static bool CombatantHasEmptySlotWithAvailableDice(CombatantSaveData? saveData) =>
        IsWorthAlerts(saveData) && SkillsOf(saveData).Any(skill => CombatantSkillHasEmptySlotWithAvailableDice(saveData, skill));

    public static bool CombatantSkillHasEmptySlotWithAvailableDice(CombatantSaveData? saveData, SkillReqInfo? skillInfo) =>
        saveData is not null && skillInfo is not null && EmptySlotsWithDice(saveData, skillInfo).Any();

    /// <param name="emptySlotWithAvailableDice">Receives ids as created by <see cref="SkillSaveData.GetSlotAlertID"/>.</param>
    public static void GatherSkillEmptySlotWithAvailableDiceAlerts(
        CombatantSaveData? saveData, SkillReqInfo? skillInfo, List<string> emptySlotWithAvailableDice)
    {
        emptySlotWithAvailableDice.Clear();
        if (!HasAlertLevel(saveData) || skillInfo is null || skillInfo.IsLocked(saveData))
            return;

        foreach (var slot in EmptySlotsWithDice(saveData, skillInfo))
            emptySlotWithAvailableDice.Add(SkillSaveData.GetSlotAlertID(skillInfo.SkillTID, slot));
    }

    /// <summary>Whether the slot is empty, and the player is told that the bag contains something for it.</summary>
    public static bool SlotHasHint(HeroSlot slot)
    {
        if (slot.IsForDice)
        {
            List<string> dice = [];
            var skill = SkillsOf(slot.Hero).FirstOrDefault(skill => skill.SkillTID == slot.SkillTID);
            GatherSkillEmptySlotWithAvailableDiceAlerts(slot.Hero, skill, dice);
            return dice.Contains(SkillSaveData.GetSlotAlertID(slot.SkillTID, slot.SlotIndex));
        }

        List<int> gear = [];
        GatherCombatantEmptySlotWithAvailableGearAlerts(slot.Hero, gear);
        return gear.Contains(slot.SlotIndex);
    }

    public static bool CombatantCanProgressOrHasBetterItems(
        CombatantSaveData combatant, GameSession gameSession, InventoryItemPowerCache powerCache, CurrencySaveData? xpCurrency,
        PlayerProgressionSaveData? playerProgression) =>
        InventoryHelpers.HasBetterDie(combatant, gameSession, powerCache)
        || InventoryHelpers.HasBetterGear(combatant, gameSession, powerCache)
        || ProgressionHelpers.CanPurchaseAnyProgressionIncreaseCombatant(combatant, xpCurrency, gameSession, playerProgression);

    public static bool SummoningCanBePurchasedWithScrolls(int summoningTID) =>
        SummoningCanBePurchasedWithScrolls(Session.Loader.LoadAsset<SummoningTemplate>(summoningTID));

    /// <summary>Only the first way to pay is considered for each offer.</summary>
    public static bool SummoningCanBePurchasedWithScrolls(SummoningTemplate? template) =>
        template is not null && template.IsActive(Session.UtcNow)
        && template.CostRewardsSet.Any(offer => offer?.GetCosts(0)?.Any(cost => Session.CanSpendAmount(cost.ID, cost.Amount)) == true);

    internal static IEnumerable<SkillReqInfo> SkillsOf(CombatantSaveData hero) =>
        hero.GetTemplate(Session.Loader)?.m_baseSkills.ActivatableSkills ?? [];

    private static bool HasAlertLevel([NotNullWhen(true)] CombatantSaveData? hero) =>
        hero is not null && hero.Progress.m_level >= Session.GameSettings.CombatantAlertsEnabledLevel;

    private static bool IsWorthAlerts([NotNullWhen(true)] CombatantSaveData? hero) => hero is { m_unlocked: true } && HasAlertLevel(hero);

    /// <summary>
    /// Returns the empty slots that the service has flagged and the player hasn't seen, if the bag contains something for them. There are none
    /// in the tower, where nothing can be put on.
    /// </summary>
    private static IEnumerable<int> EmptySlotsWithGear(CombatantSaveData hero)
    {
        PlayerDataManager.Instance.GetCombatantEmptyGearSlotAlerts(hero, sm_emptyGearSlotAlerts);
        if (Session.IsTowerMode || sm_emptyGearSlotAlerts.Count == 0 || hero.GetTemplate(Session.Loader) is not { } template)
            return [];

        var slots = InventoryHelpers.GetGearSlots(hero, Session);
        var faction = Session.GameSettings.GetFactionDescriptor(template.DescriptorTIDs);
        return sm_emptyGearSlotAlerts.Where(index => index >= 0 && index < slots.Count
            && InventoryHelpers.HasBetterGearForSlot(hero, index, slots[index], faction, Session, Session.PowerCache, out _));
    }

    /// <inheritdoc cref="EmptySlotsWithGear"/>
    private static IEnumerable<int> EmptySlotsWithDice(CombatantSaveData hero, SkillReqInfo skill)
    {
        PlayerDataManager.Instance.GetCombatantEmptyDiceSlotAlertIndices(hero, skill.SkillTID, sm_emptyDiceSlotAlertIndices);
        var count = Session.IsTowerMode ? 0 : Math.Min(skill.SlotInfos.Count, skill.GetUnlockedSlotCount(hero));
        return sm_emptyDiceSlotAlertIndices.Where(index => index >= 0 && index < count
            && InventoryHelpers.HasBetterDieForSlot(hero, skill.SkillTID, index, skill.SlotInfos[index], Session, Session.PowerCache, out _));
    }
}
