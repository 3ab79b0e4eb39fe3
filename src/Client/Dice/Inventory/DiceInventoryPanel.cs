namespace MORV.Client;

/// <summary>The player's dice.</summary>
public sealed class DiceInventoryPanel : InventoryPanel
{
    /// <summary>Those of the skill whose slot the list was opened for.</summary>
    public override IReadOnlyList<int>? DescriptorsForTopSectionSearch =>
        Session.Loader.LoadAsset<SkillTemplate>(EquippedItemEntry?.SkillTID ?? tid.NULL)?.DescriptorTIDs;

    public override Type GetItemType() => typeof(DieTypeComponent);

    public override bool IsValidForPanel(InventoryItemTemplate? template) => template?.m_subType is DieTypeComponent;

    public override bool CanEquipItem(ItemSaveData item) => InventoryHelpers.CanEquipItemToSkillOnCombatant(
        Parent?.Combatant?.SaveData, item, EquippedItemEntry?.SkillTID ?? tid.NULL, EquippedItemEntry?.SlotInfo as DiceSlotInfo,
        Session.Loader);
}

/// <summary>A shelf for each kind of die.</summary>
public sealed class DiceFilteredSectionPanel : FilteredSectionPanel
{
    protected override IReadOnlyList<int> GetMarkerDescriptorTIDs() => Session.GameSettings.m_combatDieTypeDescriptorTIDs;
}
