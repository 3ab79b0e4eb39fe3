namespace MORV.Client;

/// <summary>The list of the player's dice.</summary>
public sealed class DiceInventoryPanel : InventoryPanel
{
    public override IReadOnlyList<int>? DescriptorsForTopSectionSearch => GetSkillDescriptors();

    public override Type GetItemType() => typeof(DieTypeComponent);

    public override bool IsValidForPanel(InventoryItemTemplate? template) => template?.m_subType is DieTypeComponent;

    public override bool CanEquipItem(ItemSaveData item) => IsForASlot
        ? InventoryHelpers.CanEquipItemToSkillOnCombatant(
            Parent?.Combatant?.SaveData, item, EquippedItemEntry!.SkillTID, EquippedItemEntry.SlotInfo as DiceSlotInfo, Session.Loader)
        : SlotsOfHero.Exists(slot => slot.Accepts(item));

    /// <summary>Returns the descriptors of the skill for whose slot the list was opened, or otherwise of all the hero's skills.</summary>
    public IReadOnlyList<int>? GetSkillDescriptors() => IsForASlot
        ? Session.Loader.LoadAsset<SkillTemplate>(EquippedItemEntry!.SkillTID)?.DescriptorTIDs
        : [.. SlotsOfHero.SelectMany(slot => slot.Descriptors).Distinct()];

    /// <summary>Whether the list was opened for a skill's slot. It can also be opened for a hero alone, or with a gear slot.</summary>
    private bool IsForASlot => EquippedItemEntry is { SkillTID: not tid.NULL };

    private List<HeroSlot> SlotsOfHero => Parent?.Combatant?.SaveData is { } hero ? HeroSlot.DiceOf(hero) : [];
}

/// <summary>The sections of the list: one for each special face, followed by one for each kind of plain dice.</summary>
public sealed class DiceFilteredSectionPanel : FilteredSectionPanel
{
    protected override IReadOnlyList<int> GetMarkerDescriptorTIDs() =>
        [.. Session.GameSettings.DiceFaceDescriptors, .. Session.GameSettings.m_combatDieTypeDescriptorTIDs];
}
