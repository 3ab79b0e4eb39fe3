using static MORV.Shared.MORVStoreTemplate;

namespace MORV.Client;

// The items of the selected store.
public sealed partial class ShopUI
{
    private ShopLayoutInfo? ActiveLayout => ActiveStore is null ? null : GetLayoutInfo(ActiveStore.Layout);

    public ShopLayoutInfo? GetLayoutInfo(StoreLayout layout) => layout switch
    {
        StoreLayout.Horizontal => m_horitzontalLayoutInfo,
        StoreLayout.Grid => m_gridLayoutInfo,
        StoreLayout.HorizontalCentered => m_horitzontalCenteredLayoutInfo,
        StoreLayout.BundleList => m_bundleListLayoutInfo,
        _ => null,
    };

    /// <summary>Returns how far the list is scrolled, from 0 to 1.</summary>
    public float GetScrollPercentage() =>
        ActiveLayout?.ScrollRect is not { } view ? 0 : view.Vertical ? 1 - view.Position.Y : view.Position.X;

    public void ResetScrollPercentage()
    {
        ActiveLayout?.ScrollRect?.StopMovement();
        MoveTo(0);
    }

    /// <summary>Waits a frame, because the list only knows its size then.</summary>
    public void SetScrollPercentage(float percentage) => StartRoutine(SetScrollPercentageCR(percentage));

    /// <inheritdoc cref="SetScrollPercentage"/>
    public void CenterOnFocusEntry(Box? entry) => StartRoutine(CenterOnFocusEntryCR(entry));

    private void RepopulateStoreItems(IReadOnlyList<MORVShopItem> newItems)
    {
        DestroyDisplayEntries(markSeen: false);
        foreach (var item in newItems)
            AddDisplayEntry(item);
        CancelRefreshTimer();
        UpdateRefreshButton();
        m_emptyStoreAnchor.IsActive = m_cullNodeDisplayEntries.Count == 0;
        m_emptyText.SetText(
            Framework is { } framework && ActiveStore?.GetActiveConfiguration(framework.ReqsProcessor) is null ? "SHOP_NOT_OPEN_YET" : "SHOP_EMPTY");
        foreach (var screen in UIManager.Instance.OpenUIs.ToList())
            screen.Owner.Get<StoreItemDetailsUI>()?.OnNewGoods(newItems);

        if (m_focusBundleSKU is not null)
            CenterOnFocusEntry(m_cullNodeDisplayEntries.Find(entry => entry.ShopItem.CatalogEntry?.BundleSKU == m_focusBundleSKU)?.CullNodeRect);
        else if (m_repopulateScrollPos != 0)
            SetScrollPercentage(m_repopulateScrollPos);
        m_focusBundleSKU = null;
        m_repopulateScrollPos = 0;
    }

    private void AddDisplayEntry(MORVShopItem item)
    {
        if (ActiveStore is not { } store || m_currentShopTab is not { } tab)
            return;
        var isHero = Session.ShopSettings.GetSKUCombatantInfo(item.Item?.Sku ?? "") is not null && store.CharacterItemEntryTemplateID != tid.NULL;
        var panelTID = isHero ? store.CharacterItemEntryTemplateID : store.ItemEntryTemplateID;
        if (GameObjectPool.GetSourceAssetForPool(panelTID) is null)
            return;
        var entry = new ShopDisplayPanelCullNodeData(panelTID, item, tab.TabData);
        m_cullNodeDisplayEntries.Add(entry);
        ActiveLayout?.EntriesAnchorCullRect.AddCullNode(entry);
    }

    /// <param name="markSeen">Whether the player has looked at the offers among them.</param>
    private void DestroyDisplayEntries(bool markSeen)
    {
        if (GameManager.ShuttingDown || m_cullNodeDisplayEntries.Count == 0)
            return;
        if (markSeen)
            MarkOffersSeen();
        m_cullNodeDisplayEntries.Clear();
        ActiveLayout?.EntriesAnchorCullRect.Clear();
    }

    private void MarkOffersSeen()
    {
        var player = PlayerDataManager.Instance;
        var unseen = m_cullNodeDisplayEntries.Select(entry => entry.ShopItem)
            .Where(item => Session.IsTimedOffer(item.SKU) || item.Item is { Offer: true }).Select(item => item.SKU)
            .Where(sku => !player.IsOfferSeen(sku)).ToList();
        unseen.ForEach(sku => player.MarkOfferSeen(sku, queueUpdate: false));
        if (unseen.Count > 0)
            Session.StoreDataUpdated();
    }

    private void MoveTo(float percentage)
    {
        if (ActiveLayout?.ScrollRect is { } view)
            view.Position = view.Vertical ? new(0, 1 - percentage) : new(percentage, 1);
    }

    private IEnumerator SetScrollPercentageCR(float percentage)
    {
        yield return Wait.Frame;
        MoveTo(percentage);
    }

    private IEnumerator CenterOnFocusEntryCR(Box? entry)
    {
        yield return Wait.Frame;
        ActiveLayout?.ScrollRect.CenterToItem(entry);
    }
}
