namespace MORV.Client;

/// <summary>
/// What a hero has in a slot against what was picked in the inventory, in one table. Each side has a details panel for each kind
/// and rarity that is to look different.
/// </summary>
public abstract class InventoryItemComparisonPanel : Component
{
    private readonly List<InventoryItemDetailsPanel> m_equippedItemDetailsPanels = [], m_replacementItemDetailsPanels = [];
    private readonly ItemTable m_table = null!;
    private readonly Image m_portrait = null!;
    private readonly Label m_heroName = null!;
    private readonly DescriptorVisual m_firstChip = null!, m_secondChip = null!;
    private readonly Button m_nextSlotButton = null!, m_closeButton = null!;

    // In place of a side that shows nothing.
    private readonly Label m_noEquippedItem = null!;
    private readonly SceneObject m_noReplacementItem = null!;
    private readonly Label m_nothingPicked = null!;

    private InventoryItemDetailsPanel? m_equippedItemDetails, m_replacementItemDetails;

    /// <summary>What each side was given, and what was handed in last to either.</summary>
    private InventoryItemEntry.EntryInitData? m_equippedEntry, m_replacementEntry, m_entry;

    /// <summary>The slot that is chosen on the hero; null: none.</summary>
    public virtual InventoryItemEntry.EntryInitData? SelectedCharacterSheetPanelItem => Bag?.SelectedSlot;

    protected BagUI? Bag => Owner.GetAbove<BagUI>();

    protected InventoryItemDetailsPanel? ReplacementItemDetails => m_replacementItemDetails;

    public void SetEquippedItemDetails(InventoryItemEntry.EntryInitData? entry)
    {
        (m_entry, m_equippedEntry) = (entry, entry);
        ClearEquippedItemPanels();
        if (entry?.ItemTemplate is not null)
        {
            m_equippedItemDetails = FindPanel(m_equippedItemDetailsPanels, entry);
            RefreshEquippedItemDetails();
        }
        RefreshComparison();
    }

    /// <summary>The entry that is shown already changes nothing.</summary>
    public void SetReplacementItemDetails(InventoryItemEntry.EntryInitData? entry)
    {
        if (entry is not null && ReferenceEquals(entry, m_entry))
            return;

        (m_entry, m_replacementEntry) = (entry, entry);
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

    /// <summary>The items of the session have changed: each has a new record, or is gone.</summary>
    public void OnItemCacheUpdate()
    {
        var replacement = m_replacementEntry;
        SetEquippedItemDetails(SelectedCharacterSheetPanelItem);
        SetReplacementItemDetails(Session.GetItemSaveData(replacement?.SaveData?.InventoryID) is { } item ? replacement!.With(item) : null);
    }

    public void HideEquippedItemDetails() => Hide(ref m_equippedItemDetails);

    public void HideReplacementItemDetails() => Hide(ref m_replacementItemDetails);

    /// <summary>Also takes back the choice that led to it.</summary>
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

    /// <summary>What was picked lies in its slot now.</summary>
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

    /// <summary>Whose slot it is, what it takes, and what the swap would change.</summary>
    public virtual void RefreshComparison()
    {
        if (Bag is not { Combatant: { Template.Appearance: { } look } hero } bag)
            return;

        var (slot, picked) = (bag.SelectedSlot, m_replacementItemDetails?.SlotEntry?.SaveData);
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

    /// <param name="slot">Null: the panel finds the slot, or needs none.</param>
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
