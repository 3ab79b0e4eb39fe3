namespace MORV.Client;

/// <summary>A stack in storage. Gear and dice can be taken out or sold; an enchantment can only be selected.</summary>
public sealed class StorageEntry : Component, IForgetsData
{
    private const int MAX_SHOWN = 999;

    [FromLayout] private readonly Label m_nameText = null!, m_noteText = null!, m_amtText = null!;

    /// <summary>Shown for items that have no tile.</summary>
    [FromLayout] private readonly Image m_icon = null!;

    [FromLayout] private readonly SceneObject m_itemAnchor = null!, m_highlightAnchor = null!, m_buttons = null!;

    private StorageItemSaveData? m_saveData;
    private InventoryItemTemplate? m_template;
    private InventoryItemEntry? m_itemEntry;
    private ItemStoragePanel? m_parentUI;

    public void Initialize(StorageItemSaveData stack, ItemStoragePanel panel)
    {
        m_saveData = stack;
        m_parentUI = panel;
        m_template = stack.GetTemplate(Session);
        if (m_template?.m_subType is null)
            return;
        Owner.Name = Path.GetFileName(m_template.ContentPath) ?? "";
        SetHighlighted(panel.IsSelected(m_template));
        Refresh();
    }

    public void Refresh()
    {
        var fitsInventory = m_template!.GetInventoryLimit() > 0;
        m_buttons.IsActive = fitsInventory;
        m_noteText.SetText(fitsInventory ? ItemKinds.NoteFor(m_template) : m_template.Appearance?.Desc);
        RefreshName();
        RefreshAmount();
        RefreshIcon(RecreateItemEntry());
    }

    public void SetHighlighted(bool value) => m_highlightAnchor.IsActive = value;

    public InventoryItemTemplate? GetTemplate() => m_saveData?.GetTemplate(Session);

    public void RefreshName()
    {
        if (m_template?.Appearance is { } look)
            m_nameText.SetText(look.Name);
    }

    public void RefreshAmount()
    {
        var count = m_saveData!.Balance;
        m_amtText.SetText(
            count > MAX_SHOWN ? Session.LocSettings.CountLimitExceededText : Session.LocSettings.CurrencyAmtWithX,
            MadlibBlock.With("AMT", count));
    }

    public void RefreshIcon(bool hasItemEntry)
    {
        m_icon.Owner.IsActive = !hasItemEntry;
        if (!hasItemEntry)
            m_icon.ApplySprite(m_template?.Appearance?.SpriteTID ?? tid.NULL);
    }

    public bool RecreateItemEntry()
    {
        DestroyItemEntry();
        return CreateItemEntry();
    }

    public bool CreateItemEntry()
    {
        if (m_template?.Appearance is null)
            return false;

        m_itemEntry = InventoryItemEntry.GetFromPool(m_template.ScaledEntryTID, m_itemAnchor);
        m_itemEntry?.Initialize(m_template.CreateDisplayInfo(-1, BalanceDisplayType.Off), nameof(StorageEntry));
        return m_itemEntry is not null;
    }

    public void DestroyItemEntry()
    {
        GameObjectPool.ReleaseToPool(m_itemEntry);
        m_itemEntry = null;
    }

    [FromLayout]
    public void OnEntryClicked()
    {
        if (m_saveData is not null)
            m_parentUI?.HandleEntryClicked(this);
    }

    [FromLayout]
    public void OnClaimClicked()
    {
        if (m_template is null)
            return;
        if (Session.ItemsSaveData.GetRoomFor(m_template) > 0)
            DoClaimStorage(m_saveData!.ID);
        else
            ShowInventoryFull();
    }

    public static void ShowInventoryFull() => MessageBox.OK(Session.LocSettings.InventoryFullText, icon: "bag");

    public static void DoClaimStorage(string sku) => PlayerDataManager.Instance.ClaimStorageItems(
        sku, _ => AudioManager.PlaySound("item"), new AlwaysReloadNetworkErrorHandler(() => DoClaimStorage(sku)));

    [FromLayout]
    public void OnSellClicked()
    {
        if (m_saveData is { } stack)
            ItemRequests.AskBeforeSelling(Session.LocSettings.SellItemsText, stack.Balance, () => DoSellStorage(stack.ID, m_parentUI));
    }

    /// <summary>Static, because the row may have been returned to its pool by the time the response arrives.</summary>
    public static void DoSellStorage(string sku, ItemStoragePanel? panel) => PlayerDataManager.Instance.SellStorageItems(
        sku, _ => SellResponseHandler(panel), new AlwaysReloadNetworkErrorHandler(() => DoSellStorage(sku, panel)));

    public static void SellResponseHandler(ItemStoragePanel? panel)
    {
        AudioManager.PlaySound("coins");
        SKUTravel.StartTravel(AccountingHelpers.SELL_STORAGE_ITEMS, panel.OrNone()?.TravelAnchor, MORVUISettings.Instance.FloatTextOffset);
    }

    public void ClearInitData()
    {
        DestroyItemEntry();
        m_saveData = null;
        m_template = null;
    }

    protected override void OnDeactivated()
    {
        SetHighlighted(false);
        ClearInitData();
    }
}
