namespace MORV.Client;

/// <summary>The list of the player's dice.</summary>
public sealed class DiceInventoryPanel : InventoryPanel
{
    public override IReadOnlyList<int>? DescriptorsForTopSectionSearch => GetSkillDescriptors();

    public override Type GetItemType() => typeof(DieTypeComponent);

    public override bool IsValidForPanel(InventoryItemTemplate? template) => template?.m_subType is DieTypeComponent;

    public override bool CanEquipItem(ItemSaveData item) => InventoryHelpers.CanEquipItemToSkillOnCombatant(
        Parent?.Combatant?.SaveData, item, EquippedItemEntry?.SkillTID ?? tid.NULL, EquippedItemEntry?.SlotInfo as DiceSlotInfo, Session.Loader);

    /// <summary>Returns the descriptors of the skill for whose slot the list was opened.</summary>
    public IReadOnlyList<int>? GetSkillDescriptors() =>
        Session.Loader.LoadAsset<SkillTemplate>(EquippedItemEntry?.SkillTID ?? tid.NULL)?.DescriptorTIDs;
}

/// <summary>The sections of the list: one for each special face, followed by one for each kind of plain dice.</summary>
public sealed class DiceFilteredSectionPanel : FilteredSectionPanel
{
    public override IReadOnlyList<int> GetMarkerDescriptorTIDs() =>
        [.. Session.GameSettings.DiceFaceDescriptors, .. Session.GameSettings.CombatDieTypeDescriptorTIDs];
}
