namespace MORV.Client;

public abstract partial class InventoryPanel
{
    [FromLayout] private readonly bool m_allowSelling = true;
    [FromLayout] private readonly Button? m_sellBtnAnchor;
    [FromLayout] private readonly SceneObject? m_sellBtnDisabledAnchor;

    private readonly List<string> m_sellingItems = [];

    public enum InventoryMode { View, Sell }

    public InventoryMode Mode { get; private set; }

    /// <summary>The inventory ids of the items to sell, in the order in which they were checked.</summary>
    public IReadOnlyList<string> SellingItems => m_sellingItems;

    public bool AllowSelling => m_allowSelling && Session.GameSettings.AllowSellDiceGear;

    /// <summary>Switches between viewing and selling. If an item is picked, it becomes the first one to sell.</summary>
    public void SetMode(InventoryMode mode)
    {
        if (mode == Mode)
            return;

        Mode = mode;
        m_sellingItems.Clear();
        foreach (var row in m_inventoryEntries.Values)
        {
            row.Checked = false;
            row.EnableSellLock = mode == InventoryMode.Sell;
        }
        RefreshModeButtons();
        m_parent?.InventoryModeChanged(mode);
        if (mode == InventoryMode.Sell && SingleSelectedEntry is { } picked)
            CheckOrAsk(picked);
    }

    public void SetNodeChecked(string? inventoryID, bool value)
    {
        if (Find(inventoryID) is not { } row)
            return;

        row.Checked = value;
        m_sellingItems.Remove(inventoryID!);
        if (value)
        {
            row.EmitSellFloatText();
            m_sellingItems.Add(inventoryID!);
        }
        m_sellSelectionChanged?.Invoke();
    }

    public void SetNodeUnlockedAndChecked(string inventoryID) => PlayerDataManager.Instance.ChangeItemLockStatus(
        inventoryID, locked: false, _ => SetNodeChecked(inventoryID, true),
        new AlwaysReloadNetworkErrorHandler(() => SetNodeUnlockedAndChecked(inventoryID)));

    /// <summary>Changes only the check marks, not the items to sell.</summary>
    [PublicAPI]
    public void SetEntriesChecked(IEnumerable<ItemSaveData> items, bool value)
    {
        foreach (var item in items)
            Find(item.InventoryID)?.Checked = value;
    }

    public void SellComplete()
    {
        m_sellingItems.Clear();
        Refresh();
    }

    /// <returns>False if the click needs no further handling.</returns>
    private bool ClickForSelling(InventoryItemCullNodeData row)
    {
        var wasChecked = row.Checked;
        if (wasChecked)
            SetNodeChecked(row.InventoryID, false);
        else
            CheckOrAsk(row);
        return !wasChecked || row == SingleSelectedEntry;
    }

    private void CheckOrAsk(InventoryItemCullNodeData row)
    {
        if (row is not { Checked: false, InitData.SaveData.Locked: true })
        {
            SetNodeChecked(row.InventoryID, true);
            return;
        }
        MessageBox.YesNo(Session.LocSettings.UnlockItemText, () => SetNodeUnlockedAndChecked(row.InventoryID!), icon: "lock");
    }

    private void RefreshModeButtons()
    {
        m_sellBtnAnchor?.Owner.IsActive = AllowSelling && Mode == InventoryMode.View;
        m_sellBtnDisabledAnchor?.IsActive = AllowSelling && Mode == InventoryMode.Sell;
    }

    private void OnSellClicked() => SetMode(InventoryMode.Sell);

    private void OnCloseClicked()
    {
        SetMode(InventoryMode.View);
        m_parent?.OnInventoryPanelClosed(this);
    }

    private void OnFilterClicked()
    {
        m_parent?.OpenInventoryFilterPanel();
        SetFilterButton(false);
    }

    private void OnStorageBtnClicked()
    {
        if (GetItemType() is not { } type || StoragePanel is null || m_parent is null)
            return;

        StoragePanel.ShowPanel(type);
        m_parent.OpenInventoryStoragePanel();
        SetStorageButton(false);
    }
}
