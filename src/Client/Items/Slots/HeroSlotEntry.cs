namespace MORV.Client;

/// <summary>One of a hero's gear slots: the tile of its item, with a caption below.</summary>
public sealed class HeroSlotEntry : Component
{
    [FromLayout] private readonly SceneObject m_entryAnchor = null!;
    [FromLayout] private readonly Label m_caption = null!;
    [FromLayout] private readonly TooltipArea m_tooltip = null!;

    private InventoryItemEntry? m_itemEntry;

    public void Initialize(HeroSlot slot, Action<HeroSlot> onClicked)
    {
        Owner.Name = $"slot{slot.SlotIndex}";
        ReleaseItemEntry();
        var own = slot.Item?.Template.ScaledEntryTID ?? tid.NULL;
        m_itemEntry = InventoryItemEntry.GetFromPool(own != tid.NULL ? own : MORVUISettings.Instance.GearEntryTID, m_entryAnchor);
        m_itemEntry?.Initialize(slot.ToEntry(_ => onClicked(slot)), nameof(HeroSlotEntry));
        var kind = Session.GameSettings.GetGearSlotDescriptor((slot.Info as GearSlotInfo)?.SlotDescriptors);
        m_caption.SetText(Session.Loader.LoadAsset<DescriptorTemplate>(kind)?.DisplayName);
        m_tooltip.Text = slot.IsOpen ? null : new("BAG_SLOT_CLOSED");
    }

    public void SetHighlighted(bool value) => m_itemEntry?.SetHighlighted(value);

    protected override void OnDeactivated() => ReleaseItemEntry();

    private void ReleaseItemEntry()
    {
        GameObjectPool.ReleaseToPool(m_itemEntry);
        m_itemEntry = null;
    }
}
