namespace MORV.Client;

/// <summary>
/// The player's items of one kind, in sections with a shelf for each part of the kind. One item can be picked, or several
/// checked for selling. Its parent is reached through <see cref="IInventoryPanelParent"/> alone.
/// </summary>
public abstract partial class InventoryPanel : Component
{
    private const int MAX_STORED_SHOWN = 999;

    /// <summary>A click hands the row on, and none stays picked.</summary>
    private readonly bool m_multiSelect;

    /// <summary>For one hero: what it can use lies in the open sections on top, the rest folded below them.</summary>
    [TemplateIDField] private readonly List<int> m_filteredSectionTIDs = [];

    /// <summary>In place of those while the parent shows no hero.</summary>
    [TemplateIDField] private readonly List<int> m_sectionsForAllTIDs = [];

    private readonly SceneObject m_sectionsAnchor = null!, m_emptyInventory = null!;
    private readonly Label m_noItemsText = null!, m_allHiddenText = null!;
    private readonly ScrollView m_sectionsScrollRect = null!;

    /// <summary>Null: what the scroll view shows.</summary>
    private readonly Box? m_inventoryCullRect;

    private readonly InventoryItemEntry.AlertGroupID m_alertGroup = InventoryItemEntry.AlertGroupID.InventorySlot;
    private readonly Button? m_filterButton, m_storageButton, m_closeButton;
    private readonly Label? m_inventoryCountText;
    private readonly TooltipArea? m_inventoryTooltip;
    private readonly List<Label> m_storageCountTexts = [];
    private readonly SceneObject? m_storageBadge;

    private readonly Dictionary<string, InventoryItemCullNodeData> m_inventoryEntries = [];
    private readonly List<FilteredSectionPanel> m_sections = [];

    /// <summary>The shelves that the player has folded, by descriptor.</summary>
    private readonly HashSet<int> m_foldedShelves = [];

    private List<InventoryItemCullNodeData> m_sortedData = [];
    private IInventoryPanelParent? m_parent;
    private Action<InventoryItemCullNodeData?>? m_onSingleEntryClicked, m_onMultiEntryClicked;
    private Action? m_sellSelectionChanged;
    private Predicate<ItemSaveData>? m_filterOutPredicate;
    private IComparer<InventoryItemCullNodeData>? m_sorter;

    static InventoryPanel() => AppStatics.OnReset(() => TutorialSortOverride = tid.NULL);

    /// <summary>The screen that holds the list.</summary>
    public interface IInventoryPanelParent
    {
        /// <summary>Whom the items are for; null: whoever can use them.</summary>
        CombatantInstance? Combatant { get; }

        string InvItemUIMarker { get; }

        InventoryItemEntry.AlertGroupID AlertGroup { get; }

        bool IsItemMaxLevel { get; }

        void OnInventoryPanelClosed(InventoryPanel panel);

        /// <returns>Null: nothing that is open takes it.</returns>
        InventoryItemEntry.EntryInitData? FindEquippableSlotForGear(ItemSaveData item);

        void InventoryModeChanged(InventoryMode mode);

        void OpenInventoryFilterPanel();

        /// <summary>Answers with <see cref="ApplyItemFilter"/>.</summary>
        void ApplyInventoryFilter();

        void OpenInventoryStoragePanel();

        void CloseInventoryStoragePanel();
    }

    /// <summary>For a tutorial: pieces of this template come first in every list; 0: none do.</summary>
    public static int TutorialSortOverride { get; set; }

    public IReadOnlyList<InventoryItemCullNodeData> SortedData => m_sortedData;

    public bool InventoryEntriesCreated { get; private set; }

    public InventoryItemCullNodeData? SingleSelectedEntry { get; private set; }

    /// <summary>Where the panel's storage is shown; null: it has none.</summary>
    public ItemStoragePanel? StoragePanel { get; set; }

    /// <summary>The sections that are open from the start.</summary>
    public abstract IReadOnlyList<int>? DescriptorsForTopSectionSearch { get; }

    protected IInventoryPanelParent? Parent => m_parent;

    /// <summary>The slot that the list was opened for.</summary>
    protected InventoryItemEntry.EntryInitData? EquippedItemEntry { get; private set; }

    protected IEnumerable<InventoryItemCullNodeData> Entries => m_inventoryEntries.Values;

    private List<int> SectionTIDs => m_parent?.Combatant is null ? m_sectionsForAllTIDs : m_filteredSectionTIDs;

    /// <summary>The class of type component that is counted, and whose storage is opened.</summary>
    public virtual Type? GetItemType() => null;

    public abstract bool IsValidForPanel(InventoryItemTemplate? template);

    /// <summary>Asked only while the parent shows a hero.</summary>
    public abstract bool CanEquipItem(ItemSaveData item);

    /// <summary>Makes no rows yet: they come with the first <see cref="Refresh"/>.</summary>
    /// <param name="onSingleEntryClicked">Is told what is picked; null: nothing any more.</param>
    /// <param name="filterOutPredicate">What it says yes to isn't listed.</param>
    public void Initialize(
        IInventoryPanelParent parent, Action<InventoryItemCullNodeData?>? onSingleEntryClicked,
        Action<InventoryItemCullNodeData?>? onMultiEntryClicked, Action? sellSelectionChanged,
        Predicate<ItemSaveData>? filterOutPredicate, IComparer<InventoryItemCullNodeData>? sorter)
    {
        m_parent = parent;
        m_onSingleEntryClicked = onSingleEntryClicked;
        m_onMultiEntryClicked = onMultiEntryClicked;
        m_sellSelectionChanged = sellSelectionChanged;
        m_filterOutPredicate = filterOutPredicate;
        m_sorter = sorter;
        RefreshCounts();
        RefreshModeButtons();
    }

    public void Refresh()
    {
        RefreshCounts();
        if (HasSameRows())
        {
            m_sortedData.ForEach(row => row.Refresh());
            m_parent?.ApplyInventoryFilter();
        }
        else
        {
            RecreateInventory();
        }
        RefreshModeButtons();
    }

    public void RefreshCounts()
    {
        if (GetItemType() is not { } type)
            return;

        // What is worn takes room, too, but mostly isn't in the list.
        var worn = Session.ItemsSaveData.GetWornCount(type);
        m_inventoryCountText.SetText(worn > 0 ? "BAG_COUNT_WITH_WORN" : "BAG_COUNT", MadlibBlock.With("CUR", Session.ItemsSaveData.GetItemCount(type))
            .AddArg("MAX", InventoryHelpers.GetInventoryLimit(type)).AddArg("WORN", worn));
        m_inventoryTooltip?.Text = Session.LocSettings.m_inventoryToolTipText;

        var stored = Session.StorageSaveData.GetItemCount(type);
        var caption = stored > MAX_STORED_SHOWN ? Session.LocSettings.m_amtPlusMadlib : Session.LocSettings.m_amtMadlib;
        m_storageBadge?.IsActive = stored > 0;
        m_storageCountTexts.ForEach(text => text.SetText(caption, MadlibBlock.With("AMT", Math.Min(stored, MAX_STORED_SHOWN))));
    }

    public void UpdateForItem(InventoryItemEntry.EntryInitData? slot)
    {
        EquippedItemEntry = slot;
        RecreateInventory();
    }

    public void ClearInventory()
    {
        DestroySections();
        DestroyInventoryEntries(notify: true);
        EquippedItemEntry = null;
    }

    public void RecreateSections()
    {
        DestroySections();
        CreateSections();
    }

    public void Activate(bool show)
    {
        if (!show)
            DestroySections();
        Owner.IsActive = show;
    }

    public void SetSingleSelectedEntry(InventoryItemCullNodeData? row, bool notify)
    {
        if (SingleSelectedEntry is not null && SingleSelectedEntry == row)
            return;

        SingleSelectedEntry?.Highlighted = false;
        SingleSelectedEntry = row;
        row?.Highlighted = true;
        if (notify)
            m_onSingleEntryClicked?.Invoke(row);
    }

    public void SimulateClickOnInventoryItem(string? inventoryID)
    {
        if (Find(inventoryID) is { } row)
            InventoryItemClicked(row.InitData, notify: true);
    }

    /// <param name="filter">True: it is shown.</param>
    /// <param name="whenAllHidden">Said in place of the items if there are some, and all are denied.</param>
    public void ApplyItemFilter(Predicate<InventoryItemEntry.EntryInitData>? filter, LocalizationText whenAllHidden)
    {
        m_sections.ForEach(section => section.ApplyItemFilter(filter));
        var hasItems = m_inventoryEntries.Count > 0;
        m_noItemsText.Owner.IsActive = !hasItems;
        m_allHiddenText.Owner.IsActive = hasItems;
        m_allHiddenText.SetText(whenAllHidden);
        ShowInventoryEmpty(m_sections.TrueForAll(section => section.ShownCount == 0));
    }

    public void ScrollToTop() => m_sectionsScrollRect.Position = m_sectionsScrollRect.Position with { Y = 1 };

    /// <summary>Brings the shelf of what a slot takes to the top.</summary>
    public void ScrollToGearSection(InventoryItemEntry.EntryInitData? slot)
    {
        if (slot?.SlotInfo is GearSlotInfo gear)
            ScrollToShelf(gear.SlotDescriptors);
    }

    public void SetFilterButton(bool interactable) => m_filterButton?.IsInteractable = interactable;

    public void SetStorageButton(bool interactable) => m_storageButton?.IsInteractable = interactable;

    public void ShowInventoryEmpty(bool show) => m_emptyInventory.IsActive = show;

    public void ScrollToShelf(IReadOnlyList<int> descriptors)
    {
        var shelf = m_sections.Where(section => section.Equippable).Select(section => section.FindMarkerForDescriptors(descriptors))
            .FirstOrDefault(found => found is not null);
        m_sectionsScrollRect.TopAlignItem(shelf?.ObjectTransform);
    }

    protected override void OnCreated()
    {
        m_filterButton?.Clicked += OnFilterClicked;
        m_storageButton?.Clicked += OnStorageBtnClicked;
        m_sellBtnAnchor?.Clicked += OnSellClicked;
        m_closeButton?.Clicked += OnCloseClicked;
    }

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnStorageCacheUpdated), RefreshCounts);
        Listen(m_sectionsScrollRect, nameof(m_sectionsScrollRect.Moved), OnScrollRectValueChanged);
    }

    protected override void OnDeactivated()
    {
        if (AppStatics.ShuttingDown)
            return;

        m_markSeenTimer?.RemoveFromProcessing();
        m_markSeenTimer = null;
        SetSingleSelectedEntry(null, notify: false);
        SetMode(InventoryMode.View);
        MarkSeenItems();
        m_parent?.CloseInventoryStoragePanel();
    }

    private InventoryItemCullNodeData? Find(string? inventoryID) => m_inventoryEntries.GetValueOrDefault(inventoryID ?? "");

    private void InventoryItemClickedHandler(InventoryItemEntry.EntryInitData data)
    {
        if (data.SaveData is not null)
            InventoryItemClicked(data, notify: true);
    }

    private void InventoryItemClicked(InventoryItemEntry.EntryInitData data, bool notify)
    {
        var row = Find(data.SaveData?.InventoryID);
        if (row is not null && Mode == InventoryMode.Sell && !ClickForSelling(row))
            return;

        if (m_multiSelect)
        {
            m_onMultiEntryClicked?.Invoke(row);
            return;
        }
        if (row is not null && row == SingleSelectedEntry)
        {
            SetSingleSelectedEntry(null, notify: true);
            return;
        }

        SetSingleSelectedEntry(row, notify);
        if (row?.InventoryID is { } id && AlertHelpers.MayMarkItemsSeen && PlayerDataManager.Instance.IsItemUnseen(id))
            PlayerDataManager.Instance.MarkItemSeen(id);
    }
}
