namespace MORV.Client;

using HeroAnswer = System.Action<MORV.Shared.InventoryModifyingResponseMessage>;

// Requests about heroes, their gear and dice, talents, summoning and the player's customization.
public sealed partial class PlayerDataManager
{
    public void UnlockCombatant(string inventoryID, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(new UnlockCombatantRequestMessage { InventoryID = inventoryID }, onSuccess, errorHandler);

    public void BulkProgressCombatantLevel(
        string inventoryID, int numberOfProgressions, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(
            new BulkProgressCombatantLevelRequestMessage { InventoryID = inventoryID, NumberOfProgressions = numberOfProgressions },
            onSuccess, errorHandler);

    public void ProgressCombatantHeroRank(
        string inventoryID, int skillIndex, int slotIndex, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(
            new ProgressCombatantHeroRankRequestMessage
            {
                InventoryID = inventoryID, SkillIndex = skillIndex, SlotIndex = slotIndex,
            },
            onSuccess, errorHandler);

    public void ProgressCombatantUnlockPassives(
        string inventoryID, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(new ProgressCombatantUnlockPassivesRequestMessage { InventoryID = inventoryID }, onSuccess, errorHandler);

    public void ProgressSkill(
        string inventoryID, int skillTID, ProgressionType forProgression, int progressionDelta,
        HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(
            new ProgressSkillRequestMessage
            {
                InventoryID = inventoryID, SkillTID = skillTID, ForProgression = forProgression,
                ProgressionDelta = progressionDelta,
            },
            onSuccess, errorHandler);

    public void EquipItem(
        string combatantInventoryID, string itemInventoryID, int slotIndex, int skillTID, bool destroyOldItem,
        HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(
            new EquipItemRequestMessage
            {
                CombatantInventoryID = combatantInventoryID, ItemInventoryID = itemInventoryID,
                SlotIndex = slotIndex, SkillTID = skillTID, DestroyOldItem = destroyOldItem,
            },
            onSuccess, errorHandler);

    public void AutoEquipGear(
        string combatantInventoryID, IEnumerable<string> equippedGear,
        HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(
            new AutoEquipGearRequestMessage { CombatantInventoryID = combatantInventoryID, EquippedGear = [.. equippedGear] },
            onSuccess, errorHandler);

    public void UnequipItem(string itemInventoryID, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(new UnequipItemRequestMessage { ItemInventoryID = itemInventoryID }, onSuccess, errorHandler);

    public void UnequipAllDice(string combatantInvID, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(new UnequipAllRequestMessage { CombatantInvID = combatantInvID }, onSuccess, errorHandler);

    public void UnequipAllGear(string combatantInvID, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(new UnequipAllRequestMessage { CombatantInvID = combatantInvID }, onSuccess, errorHandler);

    public void ApplyEnchantmentToAmulet(
        string amuletInventoryID, string enchantmentSKU, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(
            new ApplyEnchantmentToAmuletRequestMessage { AmuletInventoryID = amuletInventoryID, EnchantmentSKU = enchantmentSKU },
            onSuccess, errorHandler);

    public void BuyTalent(
        string combatantInvID, int talentTreeTID, int nodeIndex, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(
            new BuyTalentRequestMessage { CombatantInvID = combatantInvID, TalentTreeTID = talentTreeTID, NodeIndex = nodeIndex },
            onSuccess, errorHandler);

    public void ResetTalents(string combatantInvID, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(new ResetTalentsRequestMessage { CombatantInvID = combatantInvID }, onSuccess, errorHandler);

    public void BuyTalentPoints(
        string combatantInvID, int talentPointTierTID, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(
            new BuyTalentPointsRequestMessage { CombatantInvID = combatantInvID, TalentPointTierTID = talentPointTierTID },
            onSuccess, errorHandler);

    public void PerformSummoning(
        SummoningInfo info, Action<InventoryModifyingResponseMessage, SummoningInfo>? onSuccess,
        NetworkErrorHandler errorHandler) =>
        ChangeHeroes(
            new PerformSummoningRequestMessage
            {
                SummoningTID = info.TemplateTID, CostRewardIndex = info.CostRewardIndex, CostTypeIndex = info.CostTypeIndex,
            },
            answer => onSuccess?.Invoke(answer, info), errorHandler);

    public void ApplyCustomizationOption(
        Dictionary<int, int> slotOptionDict, int combatantTID, PlayerCustomizationSettings.CombatantPoseType poseType,
        Action? onSuccess, NetworkErrorHandler errorHandler) =>
        ChangeHeroes(
            new ApplyCustomizationOptionRequestMessage
            {
                SlotOptionDict = slotOptionDict, CombatantTID = combatantTID, PoseType = poseType,
            },
            _ =>
            {
                Session.CallOnCustomizationSettingsChanged();
                onSuccess?.Invoke();
            },
            errorHandler);

    /// <summary>The name of each call is that of the calling method.</summary>
    private void ChangeHeroes(
        object message, HeroAnswer? onSuccess, NetworkErrorHandler errorHandler,
        [System.Runtime.CompilerServices.CallerMemberName] string call = "") =>
        RequestAndApply(PLAYER_DATA_SERVICE, call, message, errorHandler, onSuccess);
}
