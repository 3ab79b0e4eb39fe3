namespace MORV.Client;

/// <summary>A piece of gear in full: what it adds to the stats of its wearer, and at which levels it will add more.</summary>
public sealed partial class GearDetailsPanel : WearableDetailsPanel
{
    private readonly DescriptorVisual? m_slotTypeVisual, m_weightTypeVisual;

    protected override string InvItemUIMarker => "GearDetails";

    protected override LocalizationText RefusalText => Session.LocSettings.m_cantEquipDueToClassMismatch;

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

    protected override bool IsFor(InventoryItemTemplate? template) => template?.m_subType is StatsGearTypeComponent;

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
        var weight = Session.GameSettings.GetGearWeightDescriptor(template.Descriptors);
        m_weightTypeVisual?.Initialize(weight != tid.NULL ? weight : Session.GameSettings.GetFactionDescriptor(template.Descriptors));
    }
}
