namespace MORV.Client;

/// <summary>
/// The list of the player's items of one type, in sections with a shelf for each category. One item can be picked, or several can be
/// checked for selling. The list knows its parent only as <see cref="IInventoryPanelParent"/>.
/// </summary>
public abstract partial class InventoryPanel : Component
{
    private const int MAX_STORED_SHOWN = 999;

    /// <summary>Whether a click only reports the row, so that no item stays picked.</summary>
    [FromLayout] private readonly bool m_multiSelect;

    /// <summary>The sections that the hero can use are open at the top, the others are collapsed below them.</summary>
    [FromLayout, TemplateIDField] private readonly List<int> m_filteredSectionTIDs = [];

    [FromLayout] private readonly SceneObject m_sectionsAnchor = null!, m_emptyInventory = null!;
    [FromLayout] private readonly ScrollView m_sectionsScrollRect = null!;

    /// <summary>The area in which rows are visible. If null, the scroll view's viewport is used.</summary>
    [FromLayout] private readonly Box? m_inventoryCullRect;

    [FromLayout] private readonly InventoryItemEntry.AlertGroupID m_alertGroup = InventoryItemEntry.AlertGroupID.InventorySlot;
    [FromLayout] private readonly Button? m_filterButton, m_storageButton, m_closeButton;
    [FromLayout] private readonly Label? m_inventoryCountText;
    [FromLayout] private readonly TooltipArea? m_inventoryTooltip;
    [FromLayout] private readonly List<Label> m_storageCountTexts = [];

    private readonly Dictionary<string, InventoryItemCullNodeData> m_inventoryEntries = [];
    private readonly List<FilteredSectionPanel> m_sections = [];

    private List<InventoryItemCullNodeData> m_sortedData = [];
    private IInventoryPanelParent? m_parent;
    private Action<InventoryItemCullNodeData?>? m_onSingleEntryClicked, m_onMultiEntryClicked;
    private Action? m_sellSelectionChanged;
    private Predicate<ItemSaveData>? m_filterOutPredicate;
    private IComparer<InventoryItemCullNodeData>? m_sorter;

    static InventoryPanel() => AppStatics.OnReset(() => TutorialSortOverride = tid.NULL);

    /// <summary>The screen that contains the list.</summary>
    public interface IInventoryPanelParent
    {
        /// <summary>The hero whom the items are for.</summary>
        CombatantInstance? Combatant { get; }

        string InvItemUIMarker { get; }

        InventoryItemEntry.AlertGroupID AlertGroup { get; }

        [PublicAPI] bool IsItemMaxLevel { get; }

        void OnInventoryPanelClosed(InventoryPanel panel);

        /// <returns>Null if no unlocked slot takes the item.</returns>
        InventoryItemEntry.EntryInitData? FindEquippableSlotForGear(ItemSaveData item);

        void InventoryModeChanged(InventoryMode mode);

        void OpenInventoryFilterPanel();

        /// <summary>Calls <see cref="ApplyItemFilter"/> with the parent's filter.</summary>
        void ApplyInventoryFilter();

        void OpenInventoryStoragePanel();

        void CloseInventoryStoragePanel();
    }

    /// <summary>For tutorials: the template whose items come first in every list. 0 if there is none.</summary>
    public static int TutorialSortOverride { get; set; }

    public IReadOnlyList<InventoryItemCullNodeData> SortedData => m_sortedData;

    public bool InventoryEntriesCreated { get; private set; }

    public InventoryItemCullNodeData? SingleSelectedEntry { get; private set; }

    /// <summary>The panel that shows the storage of these items. Null if they have none.</summary>
    public ItemStoragePanel? StoragePanel { get; set; }

    /// <summary>The descriptors of the sections that are open from the start.</summary>
    public abstract IReadOnlyList<int>? DescriptorsForTopSectionSearch { get; }

    protected IInventoryPanelParent? Parent => m_parent;

    /// <summary>The slot that decides which items can be equipped. Null if any of the hero's slots may take them.</summary>
    protected InventoryItemEntry.EntryInitData? EquippedItemEntry { get; private set; }

    /// <summary>The type component of these items, which is used to count them and to open their storage.</summary>
    public virtual Type? GetItemType() => null;

    public abstract bool IsValidForPanel(InventoryItemTemplate? template);

    /// <summary>Called only if the parent shows a hero.</summary>
    public abstract bool CanEquipItem(ItemSaveData item);

    /// <summary>Sets up the list without creating any rows. The first <see cref="Refresh"/> does that.</summary>
    /// <param name="onSingleEntryClicked">Receives the picked row, or null if nothing is picked any more.</param>
    /// <param name="filterOutPredicate">Items for which it returns true aren't listed.</param>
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

        m_inventoryCountText.SetText("BAG_COUNT", MadlibBlock.With("CUR", Session.ItemsSaveData.GetItemCount(type))
            .AddArg("MAX", InventoryHelpers.GetInventoryLimit(type)));
        m_inventoryTooltip?.Text = Session.LocSettings.InventoryToolTipText;

        var stored = Session.StorageSaveData.GetItemCount(type);
        var caption = stored > MAX_STORED_SHOWN ? Session.LocSettings.AmtPlusMadlib : Session.LocSettings.AmtMadlib;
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

    /// <summary>Shows or hides the list. It always opens at its top, where the items are that fit.</summary>
    public void Activate(bool show)
    {
        if (!show)
        {
            DestroySections();
            ScrollToTop();
        }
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

    /// <param name="filter">Returns true for items that are shown.</param>
    public void ApplyItemFilter(Predicate<InventoryItemEntry.EntryInitData>? filter) =>
        m_sections.ForEach(section => section.ApplyItemFilter(filter));

    public void ScrollToTop() => m_sectionsScrollRect.Position = m_sectionsScrollRect.Position with { Y = 1 };

    public void ScrollToSelectedEntry() => m_sectionsScrollRect.CenterToItem(SingleSelectedEntry?.CullNodeRect);

    /// <summary>Scrolls to the shelf with the items that fit the slot.</summary>
    public void ScrollToGearSection(InventoryItemEntry.EntryInitData? slot)
    {
        if (slot?.SlotInfo is not GearSlotInfo gear)
            return;
        var shelf = m_sections.Where(section => section.Equippable).Select(section => section.FindShelf(gear.SlotDescriptors))
            .FirstOrDefault(found => found is not null);
        m_sectionsScrollRect.TopAlignItem(shelf);
    }

    public void SetFilterButton(bool interactable) => m_filterButton?.IsInteractable = interactable;

    public void SetStorageButton(bool interactable) => m_storageButton?.IsInteractable = interactable;

    public void ShowInventoryEmpty(bool show) => m_emptyInventory.IsActive = show;

    public void InventoryItemClickedHandler(InventoryItemEntry.EntryInitData data)
    {
        if (data.SaveData is not null)
            InventoryItemClicked(data, notify: true);
    }

    public void InventoryItemClicked(InventoryItemEntry.EntryInitData data, bool notify)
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
        SetFilterButton(true);
        SetStorageButton(true);
    }

    private InventoryItemCullNodeData? Find(string? inventoryID) => m_inventoryEntries.GetValueOrDefault(inventoryID ?? "");
}
