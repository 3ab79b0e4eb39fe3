namespace MORV.Client;

/// <summary>The player's items of one kind, on shelves. One of them can be picked, or several checked for selling.</summary>
public abstract class InventoryPanel : Component
{
    /// <summary>So long must the list stand still before what it shows counts as seen.</summary>
    private const float SEEN_SECONDS = 1;

    private readonly int m_entryTID;
    private readonly ScrollView m_sectionsScrollRect = null!;
    private readonly FilteredSectionPanel m_section = null!;
    private readonly SceneObject m_emptyInventory = null!;

    private readonly Dictionary<string, InventoryItemCullNodeData> m_inventoryEntries = [];
    private readonly List<string> m_sellingItems = [];
    private readonly HashSet<string> m_unseenItemsToMarkSeen = [];
    private readonly HashSet<int> m_collapsedSections = [];
    private string? m_selectedID;
    private Routine? m_seenCheck;

    public enum InventoryMode { View, Sell }

    /// <summary>The screen that holds the list.</summary>
    public interface IInventoryPanelParent
    {
        bool ShouldDisplayItem(ItemSaveData item);

        /// <summary>What it denies is shown grey, and last on its shelf.</summary>
        bool CanEquipItem(ItemSaveData item);

        /// <summary>The player has picked an item, put it back, or checked one.</summary>
        void SelectionChanged();
    }

    public InventoryMode Mode { get; private set; }
    public ItemSaveData? SelectedItem => Session.GetItemSaveData(m_selectedID);
    public List<ItemSaveData> SellingItems => Session.ItemsSaveData.GetItemSaveDatas(m_sellingItems);

    /// <summary>The class of type component whose items it lists.</summary>
    public abstract Type ItemType { get; }

    private IInventoryPanelParent Parent => Owner.GetAbove<IInventoryPanelParent>()!;

    public abstract List<HeroSlot> SlotsOf(CombatantSaveData hero);

    public void Refresh()
    {
        m_section.Initialize(m_sectionsScrollRect.Viewport);
        m_inventoryEntries.Clear();
        var rows = Session.ItemSaveDatas.Where(IsListed).Select(CreateRow)
            .OrderByDescending(row => (row.InitData.CanEquip, row.Item.Progress.m_stars, row.Item.Progress.m_level, row.Item.Power));
        foreach (var row in rows)
            m_section.AddEntry(row);
        m_section.AllItemsAdded();
        foreach (var shelf in m_section.Markers)
            shelf.SetFolded(m_collapsedSections.Contains(shelf.DescriptorTID), () => ToggleSection(shelf.DescriptorTID));

        m_emptyInventory.IsActive = m_section.Markers.Count == 0;
        m_sellingItems.RemoveAll(id => !m_inventoryEntries.TryGetValue(id, out var row) || row.Item.Locked);
        RefreshMarks();
        foreach (var shelf in m_section.Markers)
            shelf.ForceCullCheck();
        RestartSeenCheck();
    }

    public void SetSingleSelectedEntry(ItemSaveData? item)
    {
        m_selectedID = item?.InventoryID;
        RefreshMarks();
    }

    /// <summary>Selling begins with the item that is picked.</summary>
    public void SetMode(InventoryMode mode)
    {
        Mode = mode;
        m_sellingItems.Clear();
        Refresh();
        if (mode == InventoryMode.Sell && SelectedItem is { IsEquipped: false } picked)
            Check(picked);
    }

    /// <summary>Brings the shelf for a slot to the top.</summary>
    public void ScrollToSection(HeroSlot slot) =>
        m_sectionsScrollRect.TopAlignItem(m_section.FindMarkerForDescriptors(slot.Descriptors)?.ObjectTransform);

    protected override void OnActivated() => Listen(m_sectionsScrollRect, nameof(m_sectionsScrollRect.Moved), OnScrolled);

    protected override void OnDeactivated()
    {
        (m_selectedID, Mode) = (null, InventoryMode.View);
        m_sellingItems.Clear();
        m_inventoryEntries.Clear();
        foreach (string id in m_unseenItemsToMarkSeen.Where(_ => !AppStatics.ShuttingDown))
            PlayerDataManager.Instance.MarkItemSeen(id);
        m_unseenItemsToMarkSeen.Clear();
        PlayerDataManager.Instance.StartForceQueuedItemsSeenCR();
    }

    /// <summary>What a hero wears is never offered for sale.</summary>
    private bool IsListed(ItemSaveData item) => ItemType.IsInstanceOfType(item.GetTemplate(Session.Loader)?.m_subType)
        && !(Mode == InventoryMode.Sell && item.IsEquipped) && Parent.ShouldDisplayItem(item);

    private InventoryItemCullNodeData CreateRow(ItemSaveData item) => m_inventoryEntries[item.InventoryID] = new(
        new(item, () => InventoryItemClicked(item))
        {
            CanEquip = Mode == InventoryMode.Sell || Parent.CanEquipItem(item),
            EnableEquippedHero = true,
            ShowsNew = true,
        },
        m_entryTID);

    private void ToggleSection(int descriptorTID)
    {
        if (!m_collapsedSections.Remove(descriptorTID))
            m_collapsedSections.Add(descriptorTID);
        Refresh();
    }

    private void InventoryItemClicked(ItemSaveData item)
    {
        PlayerDataManager.Instance.MarkItemSeen(item.InventoryID);
        bool putsBack = Mode == InventoryMode.Sell ? m_sellingItems.Remove(item.InventoryID) : m_selectedID == item.InventoryID;
        if (!putsBack && Mode == InventoryMode.Sell)
            Check(item);
        SetSingleSelectedEntry(putsBack ? null : item);
        Parent.SelectionChanged();
    }

    private void Check(ItemSaveData item)
    {
        if (item.Locked)
        {
            MessageBox.Custom(Session.LocSettings.m_unlockItemText, null, "lock",
                new ButtonConfig("BAG_UNLOCK", () => ItemRequests.SetLocked(item, false, () => Check(item))),
                new ButtonConfig("UI_CANCEL"));
            return;
        }
        m_sellingItems.Add(item.InventoryID);
        RefreshMarks();
        Parent.SelectionChanged();
    }

    private void RefreshMarks()
    {
        foreach (var (id, row) in m_inventoryEntries)
        {
            (row.InitData.Highlighted, row.InitData.Checked) = (id == m_selectedID, m_sellingItems.Contains(id));
            row.Refresh();
        }
    }

    private void OnScrolled(Vector2 _) => RestartSeenCheck();

    private void RestartSeenCheck()
    {
        m_seenCheck?.Cancel();
        m_seenCheck = StartRoutine(NoteWhatIsSeen());
    }

    private IEnumerator NoteWhatIsSeen()
    {
        yield return Wait.RealSeconds(SEEN_SECONDS);
        m_unseenItemsToMarkSeen.UnionWith(m_inventoryEntries.Where(row => row.Value.IsVisible).Select(row => row.Key));
    }
}
