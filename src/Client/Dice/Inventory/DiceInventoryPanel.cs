namespace MORV.Client;

/// <summary>The player's dice.</summary>
public sealed class DiceInventoryPanel : InventoryPanel
{
    public override IReadOnlyList<int>? DescriptorsForTopSectionSearch => GetSkillDescriptors();

    public override Type GetItemType() => typeof(DieTypeComponent);

    public override bool IsValidForPanel(InventoryItemTemplate? template) => template?.m_subType is DieTypeComponent;

    public override bool CanEquipItem(ItemSaveData item) => InventoryHelpers.CanEquipItemToSkillOnCombatant(
        Parent?.Combatant?.SaveData, item, EquippedItemEntry?.SkillTID ?? tid.NULL, EquippedItemEntry?.SlotInfo as DiceSlotInfo,
        Session.Loader);

    /// <summary>Those of the skill whose slot the list was opened for.</summary>
    public IReadOnlyList<int>? GetSkillDescriptors() =>
        Session.Loader.LoadAsset<SkillTemplate>(EquippedItemEntry?.SkillTID ?? tid.NULL)?.DescriptorTIDs;
}

/// <summary>A shelf for each special face, and below them one for each kind of plain dice.</summary>
public sealed class DiceFilteredSectionPanel : FilteredSectionPanel
{
    protected override IReadOnlyList<int> GetMarkerDescriptorTIDs() =>
        [.. Session.GameSettings.DiceFaceDescriptors, .. Session.GameSettings.m_combatDieTypeDescriptorTIDs];
}
