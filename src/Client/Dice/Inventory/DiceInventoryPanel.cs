namespace MORV.Client;

/// <summary>The player's dice.</summary>
public sealed class DiceInventoryPanel : InventoryPanel
{
    public override IReadOnlyList<int>? DescriptorsForTopSectionSearch => GetSkillDescriptors();

    public override Type GetItemType() => typeof(DieTypeComponent);

    public override bool IsValidForPanel(InventoryItemTemplate? template) => template?.m_subType is DieTypeComponent;

    public override bool CanEquipItem(ItemSaveData item) => IsForASlot
        ? InventoryHelpers.CanEquipItemToSkillOnCombatant(
            Parent?.Combatant?.SaveData, item, EquippedItemEntry!.SkillTID, EquippedItemEntry.SlotInfo as DiceSlotInfo, Session.Loader)
        : SlotsOfHero.Exists(slot => slot.Accepts(item));

    /// <summary>Those of the skill whose slot the list was opened for, or else of all the hero's skills.</summary>
    public IReadOnlyList<int>? GetSkillDescriptors() => IsForASlot
        ? Session.Loader.LoadAsset<SkillTemplate>(EquippedItemEntry!.SkillTID)?.DescriptorTIDs
        : [.. SlotsOfHero.SelectMany(slot => slot.Descriptors).Distinct()];

    /// <summary>It may also be opened for a hero alone, or with a slot for gear.</summary>
    private bool IsForASlot => EquippedItemEntry is { SkillTID: not tid.NULL };

    private List<HeroSlot> SlotsOfHero => Parent?.Combatant?.SaveData is { } hero ? HeroSlot.DiceOf(hero) : [];
}

/// <summary>A shelf for each special face, and below them one for each kind of plain dice.</summary>
public sealed class DiceFilteredSectionPanel : FilteredSectionPanel
{
    protected override IReadOnlyList<int> GetMarkerDescriptorTIDs() =>
        [.. Session.GameSettings.DiceFaceDescriptors, .. Session.GameSettings.m_combatDieTypeDescriptorTIDs];
}
