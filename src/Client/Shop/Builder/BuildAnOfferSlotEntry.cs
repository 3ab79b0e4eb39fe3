namespace MORV.Client;

/// <summary>One slot of a bundle that the player puts together: empty, or with what they have picked.</summary>
public sealed class BuildAnOfferSlotEntry : EntryVisual
{
    /// <summary>The look of an empty slot.</summary>
    [FromLayout] private readonly SceneObject m_slotDisplayRoot = null!;

    [FromLayout] private readonly SceneObject m_itemEntryAnchor = null!;

    [FromLayout] private readonly Image? m_frame;

    /// <summary>The colour of the slot's rarity.</summary>
    [FromLayout] private readonly Color m_color;

    /// <summary>The entry for picks that don't define one of their own.</summary>
    [FromLayout, TemplateIDField] private readonly int m_plainEntryTID;

    private OfferBundle.Slot? m_slot;
    private OfferBundleTemplate.Slot? m_slotDefintion;
    private BuildAnOfferBundleEntry? m_parent;
    private EntryVisual? m_entrySlotItem;
    private int m_slotIndex;

    public EntryVisual? EntrySlotItem => m_entrySlotItem;
    public BuildAnOfferBundleEntry? Parent => m_parent;
    public int SlotIndex => m_slotIndex;
    public OfferBundle.Slot? Slot => m_slot;

    public bool IsFilledIn => !string.IsNullOrEmpty(m_slot?.SelectedBundleSKU);

    /// <summary>A slot of this rarity keeps its frame around whatever it contains.</summary>
    private bool IsChase => m_slotDefintion?.FrameRarity == OfferBundleTemplate.Slot.Rarity.Chase;

    public void Initialize(BuildAnOfferBundleEntry parent, OfferBundle.Slot slot, OfferBundleTemplate.Slot slotDefintion, int slotIndex)
    {
        Initialize(null, "");
        m_parent = parent;
        m_slotDefintion = slotDefintion;
        m_slotIndex = slotIndex;
        Owner.Name = $"slot{slotIndex}";
        SetSlot(slot);
    }

    public void SetSlot(OfferBundle.Slot slot)
    {
        m_slot = slot;
        SetHighlighted(false);
        UpdateDisplay();
    }

    /// <summary>Puts the player's pick into the slot. Anything that isn't among the choices is ignored.</summary>
    public void SelectedInventoryEntry(CatalogEntry? entry)
    {
        if (m_slot is null || entry is null || m_slot.SelectedCatalogEntry == entry)
            return;
        m_slot.SelectedCatalogEntry = entry;
        if (m_slot.SelectedCatalogEntry != entry)
            return;
        BuildAnOfferSaveDataHelper.SetRewardForBundleOfferSlot(m_parent!.BundleIndex, m_slotIndex, entry.BundleSKU);
        CreateSelectedItemEntry();
        m_entrySlotItem?.SetHighlighted(true);
        m_parent.UpdateCost();
    }

    public void CreateSelectedItemEntry()
    {
        ReleaseSelectedItem();
        if (m_slot?.SelectedCatalogEntry is { } entry && Session.Loader.LoadAsset<MORVItemDefinitionTemplate>(entry.GameItemID) is { } item
            && item.CreateDisplayInfo(entry.Quantity, BalanceDisplayType.Default) is { } info)
        {
            m_entrySlotItem = BuildAnOfferUI.CreateEntry(info, info.ScaledEntryVisualTID != tid.NULL ? info.ScaledEntryVisualTID
                : info.FixedEntryVisualTID != tid.NULL ? info.FixedEntryVisualTID : m_plainEntryTID, m_itemEntryAnchor, item.name, _ => DefaultClickAction());
        }
        UpdateDisplay();
        if (!IsChase)
            base.SetHighlighted(false);
    }

    public void ClearSelectedItem()
    {
        ReleaseSelectedItem();
        UpdateDisplay();
    }

    public override void SetHighlighted(bool value)
    {
        base.SetHighlighted(value && (!IsFilledIn || IsChase));
        m_entrySlotItem?.SetHighlighted(value);
    }

    public override void DefaultClickAction() => m_parent?.SlotSelected(this);

    protected override void OnCreated() => m_frame?.Color = m_color;

    protected override void OnDeactivated()
    {
        ReleaseSelectedItem();
        base.OnDeactivated();
        m_slot = null;
    }

    private void UpdateDisplay() => m_slotDisplayRoot.IsActive = !IsFilledIn || IsChase;

    private void ReleaseSelectedItem()
    {
        GameObjectPool.ReleaseToPool(m_entrySlotItem);
        m_entrySlotItem = null;
    }
}
