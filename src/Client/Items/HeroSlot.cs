namespace MORV.Client;

/// <summary>A hero's slot for a piece of gear or a die. It knows the hero by id, so it stays valid when the player's data is reloaded.</summary>
/// <param name="SkillTID">0 for gear.</param>
public sealed record HeroSlot(string HeroID, int SkillTID, int SlotIndex, ISlotInfo Info)
{
    public CombatantSaveData Hero => Session.GetCombatantSaveData(HeroID)!;
    public bool IsForDice => Info is DiceSlotInfo;

    public ItemSaveData? Item => Session.GetItemSaveData(
        IsForDice ? Hero.GetSkillSaveData(SkillTID)?.GetEquippedItem(SlotIndex) : Hero.GetEquippedItem(SlotIndex));

    public bool IsOpen => Hero is { m_unlocked: true } hero && !Info.IsLocked(hero)
        && (!IsForDice || DiceSlotInfo.IsPurchased(hero, hero.GetSkillIndex(SkillTID), SlotIndex));

    public static List<HeroSlot> GearOf(CombatantSaveData hero) =>
        [.. InventoryHelpers.GetGearSlots(hero, Session).Select((info, index) => new HeroSlot(hero.InventoryID, 0, index, info))];

    public bool Accepts(ItemSaveData item) => IsOpen && (Info is GearSlotInfo gear
        ? InventoryHelpers.CanEquipItemToCombatant(Hero, item, gear, Session)
        : InventoryHelpers.CanEquipItemToSkillOnCombatant(Hero, item, SkillTID, Info as DiceSlotInfo, Session.Loader));

    /// <param name="onClicked">If null, a click shows the item in the slot.</param>
    public InventoryItemEntry.EntryInitData ToEntry(Action<InventoryItemEntry.EntryInitData>? onClicked = null)
    {
        var hero = Hero;
        var item = Item;
        return new(
            SkillTID, IsForDice ? hero.GetSkillIndex(SkillTID) : MORVConsts.INVALID_INDEX, SlotIndex, hero, item is not null || IsOpen, item,
            Info, hideLevel: false, onClicked,
            alertGroup: IsOpen ? InventoryItemEntry.AlertGroupID.CharacterSlot : InventoryItemEntry.AlertGroupID.Off);
    }
}
