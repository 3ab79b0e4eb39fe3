namespace MORV.Client;

/// <summary>A piece of gear in full: what it adds to the stats of its wearer, and at which levels it will add more.</summary>
public sealed partial class GearDetailsPanel : InventoryItemDetailsPanel
{
    private readonly DescriptorVisual? m_slotTypeVisual, m_weightTypeVisual;

    protected override string InvItemUIMarker => "GearDetails";

    /// <summary>Beside the inventory it finds the slot for the piece itself.</summary>
    public override void Initialize(
        InventoryItemEntry.EntryInitData? slotEntry, CombatantInstance? combatant = null,
        int overrideSlotIndex = MORVConsts.INVALID_INDEX, ISlotInfo? overrideSlotInfo = null, int overrideSkillTID = tid.NULL,
        List<int>? overrideStatOrder = null, bool isUpgradePanel = false) =>
        base.Initialize(
            GearComparisonPanel.InItsSlot(ParentPanel, slotEntry), combatant, overrideStatOrder: overrideStatOrder,
            isUpgradePanel: isUpgradePanel);

    public override void Refresh()
    {
        base.Refresh();
        RecreateStats();
        RefreshSlotDescriptor();
        RefreshWeightDescriptor();
    }

    public override void Cleanup()
    {
        base.Cleanup();
        DestroyStats();
    }

    public override string? GetEquippedItem(int slotIndex) => Combatant?.SaveData?.GetEquippedItem(slotIndex);

    public override bool CanEquip() => SlotEntry is { CanEquip: true, InventorySectionEquippable: true };

    protected override bool IsFor(InventoryItemTemplate? template) => template?.m_subType is StatsGearTypeComponent;

    protected override void OnEquipButtonClicked()
    {
        if (EquipBtnEnabled)
            base.OnEquipButtonClicked();
        else
            MessageBox.OK(Session.LocSettings.m_cantEquipDueToClassMismatch, icon: "bag");
    }

    protected override void OnUpgradeBtnClicked() => GearUpgradeUI.OpenUI(SlotEntry);

    protected override void OnViewBtnClicked() => GearUpgradeUI.OpenUI(SlotEntry);

    private void RefreshSlotDescriptor()
    {
        if (SlotEntry?.ItemTemplate is { } template)
            m_slotTypeVisual?.Initialize(Session.GameSettings.GetGearSlotDescriptor(template.Descriptors));
    }

    /// <summary>What anybody can wear says instead whose people made it for whom.</summary>
    private void RefreshWeightDescriptor()
    {
        if (SlotEntry?.ItemTemplate is not { } template)
            return;
        int weight = Session.GameSettings.GetGearWeightDescriptor(template.Descriptors);
        m_weightTypeVisual?.Initialize(weight != tid.NULL ? weight : Session.GameSettings.GetFactionDescriptor(template.Descriptors));
    }
}
