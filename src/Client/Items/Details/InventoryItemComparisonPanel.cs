namespace MORV.Client;

/// <summary>
/// Compares the item in a hero's slot with the one picked in the inventory, in one table. Each side has several details panels, one for
/// each kind and rarity with its own look.
/// </summary>
public abstract class InventoryItemComparisonPanel : Component
{
    private readonly List<InventoryItemDetailsPanel> m_equippedItemDetailsPanels = [], m_replacementItemDetailsPanels = [];
    private readonly ItemTable m_table = null!;
    private readonly Image m_portrait = null!;
    private readonly Label m_heroName = null!;
    private readonly DescriptorVisual m_firstChip = null!, m_secondChip = null!;
    private readonly Button m_nextSlotButton = null!, m_closeButton = null!;

    // Shown instead of a side that has no item.
    private readonly Label m_noEquippedItem = null!;
    private readonly SceneObject m_noReplacementItem = null!;
    private readonly Label m_nothingPicked = null!;

    private InventoryItemDetailsPanel? m_equippedItemDetails, m_replacementItemDetails;

    /// <summary>The entries of both sides.</summary>
    private InventoryItemEntry.EntryInitData? m_equippedEntry, m_replacementEntry;

    /// <summary>The entry that was set last on either side.</summary>
    private InventoryItemEntry.EntryInitData? m_entry;

    /// <summary>The hero's selected slot. Null if none is selected.</summary>
    public virtual InventoryItemEntry.EntryInitData? SelectedCharacterSheetPanelItem => Bag?.SelectedSlot;

    protected BagUI? Bag => Owner.GetAbove<BagUI>();

    protected InventoryItemDetailsPanel? ReplacementItemDetails => m_replacementItemDetails;

    public void SetEquippedItemDetails(InventoryItemEntry.EntryInitData? entry)
    {
        m_entry = entry;
        m_equippedEntry = entry;
        ClearEquippedItemPanels();
        if (entry?.ItemTemplate is not null)
        {
            m_equippedItemDetails = FindPanel(m_equippedItemDetailsPanels, entry);
            RefreshEquippedItemDetails();
        }
        RefreshComparison();
    }

    /// <summary>Shows an entry on the replacement side. Nothing happens if it was the last one to be set.</summary>
    public void SetReplacementItemDetails(InventoryItemEntry.EntryInitData? entry)
    {
        if (entry is not null && ReferenceEquals(entry, m_entry))
            return;

        m_entry = entry;
        m_replacementEntry = entry;
        ClearReplacementItemPanels();
        if (entry is not null)
        {
            m_replacementItemDetails = FindPanel(m_replacementItemDetailsPanels, entry);
            RefreshReplacementItemDetails();
        }
        RefreshComparison();
    }

    public void RefreshEquippedItemDetails() => InitializeSide(m_equippedItemDetails, m_equippedEntry, SelectedCharacterSheetPanelItem);

    public virtual void RefreshReplacementItemDetails() => RefreshReplacementItemDetails(SelectedCharacterSheetPanelItem);

    /// <summary>Updates both sides after the session's items have changed: they have new records, or are gone.</summary>
    public void OnItemCacheUpdate()
    {
        var replacement = m_replacementEntry;
        SetEquippedItemDetails(SelectedCharacterSheetPanelItem);
        SetReplacementItemDetails(Session.GetItemSaveData(replacement?.SaveData?.InventoryID) is { } item ? replacement!.With(item) : null);
    }

    public void HideEquippedItemDetails() => Hide(ref m_equippedItemDetails);

    public void HideReplacementItemDetails() => Hide(ref m_replacementItemDetails);

    /// <summary>Hides a details panel and deselects its item.</summary>
    public virtual void HidePanel(InventoryItemDetailsPanel? detailsPanel)
    {
        if (detailsPanel is null)
            return;

        if (detailsPanel.SlotEntry?.SaveData?.InventoryID == m_entry?.SaveData?.InventoryID)
            m_entry = null;
        if (detailsPanel == m_equippedItemDetails)
        {
            HideEquippedItemDetails();
            Bag?.ResetCharacterSheetSelect();
        }
        else if (detailsPanel == m_replacementItemDetails)
        {
            HideReplacementItemDetails();
            m_replacementEntry = null;
            Bag?.ResetInventoryPanelSelect();
        }
    }

    public void DeselectEquippedItem() => HidePanel(m_equippedItemDetails);

    public void DeselectReplacementItem() => HidePanel(m_replacementItemDetails);

    /// <summary>Deselects the picked item, because it is now worn.</summary>
    public void DeselectPickedItem() => Bag?.ResetInventoryPanelSelect();

    public void ClearPanels()
    {
        ClearEquippedItemPanels();
        ClearReplacementItemPanels();
    }

    public void ClearEquippedItemPanels() => Clear(m_equippedItemDetailsPanels, ref m_equippedItemDetails);

    public void ClearReplacementItemPanels() => Clear(m_replacementItemDetailsPanels, ref m_replacementItemDetails);

    public bool HasActivePanels() => m_equippedItemDetails is { IsLive: true } || m_replacementItemDetails is { IsLive: true };

    public void SelectItemInInventory(string inventoryID) => Bag?.SelectItemInInventory(inventoryID);

    /// <summary>Shows whose slot it is, what it takes, and what the swap would change.</summary>
    public virtual void RefreshComparison()
    {
        if (Bag is not { Combatant: { Template.Appearance: { } look } hero } bag)
            return;

        var slot = bag.SelectedSlot;
        var picked = m_replacementItemDetails?.SlotEntry?.SaveData;
        var worn = slot?.SaveData;
        m_portrait.ApplySprite(look.SpriteTID);
        m_heroName.SetText(look.Name);
        m_nextSlotButton.Owner.IsActive = bag.HasOtherSlots;
        ItemKinds.Show(m_firstChip, m_secondChip, bag.SlotDescriptors ?? picked?.Template.Descriptors);
        if (Session.Loader.LoadAsset<SkillTemplate>(slot?.SkillTID ?? tid.NULL)?.Appearance is { } skill)
            m_secondChip.Initialize(skill.SpriteTID, skill.Name);

        m_noEquippedItem.Owner.IsActive = worn is null;
        m_noEquippedItem.SetText(slot is null ? "BAG_NO_PLACE" : Session.LocSettings.m_nothing);
        m_noReplacementItem.IsActive = picked is null;
        m_nothingPicked.SetText(bag.HasSomethingForSlot ? "BAG_NOTHING_PICKED" : "BAG_NOTHING_FITS_HERE");
        m_table.Show(worn, picked, hero.SaveData);
    }

    protected override void OnCreated()
    {
        m_nextSlotButton.Clicked += OnNextSlotClicked;
        m_closeButton.Clicked += OnCloseButton;
    }

    protected override void OnDeactivated()
    {
        if (GameManager.ShuttingDown)
            return;
        ClearPanels();
        m_entry = null;
        m_equippedEntry = null;
        m_replacementEntry = null;
    }

    /// <param name="slot">Null if the panel finds the slot itself, or doesn't need one.</param>
    protected void RefreshReplacementItemDetails(InventoryItemEntry.EntryInitData? slot) =>
        InitializeSide(m_replacementItemDetails, m_replacementEntry, slot);

    private void InitializeSide(
        InventoryItemDetailsPanel? panel, InventoryItemEntry.EntryInitData? entry, InventoryItemEntry.EntryInitData? slot)
    {
        if (entry is null || panel is null)
            return;

        panel.Owner.IsActive = entry.SaveData is not null;
        panel.Initialize(
            entry, Bag?.Combatant, slot?.SlotIndex ?? MORVConsts.INVALID_INDEX, slot?.SlotInfo, slot?.SkillTID ?? tid.NULL);
    }

    private static InventoryItemDetailsPanel? FindPanel(List<InventoryItemDetailsPanel> panels, InventoryItemEntry.EntryInitData entry) =>
        InventoryItemDetailsPanel.FindPanelOfCorrectRarity(panels, entry.SaveData?.ItemTID ?? tid.NULL);

    private static void Clear(List<InventoryItemDetailsPanel> panels, ref InventoryItemDetailsPanel? shown)
    {
        foreach (var panel in panels)
        {
            panel.Cleanup();
            panel.Owner.IsActive = false;
        }
        shown = null;
    }

    private static void Hide(ref InventoryItemDetailsPanel? panel)
    {
        panel?.Cleanup();
        panel?.Owner.IsActive = false;
        panel = null;
    }

    private void OnNextSlotClicked() => Bag?.SelectNextSlot();

    private void OnCloseButton() => Bag?.SelectSlot(null);
}
