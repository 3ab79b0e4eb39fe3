namespace MORV.Client;

/// <summary>The details of a piece of gear: what it adds to its wearer's stats, and which levels will add more.</summary>
public sealed partial class GearDetailsPanel : WearableDetailsPanel
{
    [FromLayout] private readonly DescriptorVisual? m_slotTypeVisual, m_weightTypeVisual;

    protected override string InvItemUIMarker => "GearDetails";

    protected override LocalizationText RefusalText => Session.LocSettings.CantEquipDueToClassMismatch;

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

    public void RefreshSlotDescriptor()
    {
        if (SlotEntry?.ItemTemplate is { } template)
            m_slotTypeVisual?.Initialize(Session.GameSettings.GetGearSlotDescriptor(template.Descriptors));
    }

    /// <summary>Shows the gear's weight class. Gear that any class can wear has none, and shows its faction instead.</summary>
    public void RefreshWeightDescriptor()
    {
        if (SlotEntry?.ItemTemplate is not { } template)
            return;
        var weight = Session.GameSettings.GetGearWeightDescriptor(template.Descriptors);
        m_weightTypeVisual?.Initialize(weight != tid.NULL ? weight : Session.GameSettings.GetFactionDescriptor(template.Descriptors));
    }

    protected override bool IsFor(InventoryItemTemplate? template) => template?.m_subType is StatsGearTypeComponent;
}
