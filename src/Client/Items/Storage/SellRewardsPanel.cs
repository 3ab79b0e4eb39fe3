namespace MORV.Client;

/// <summary>While selling: the piece that was checked last, and what all checked ones would bring.</summary>
public sealed class SellRewardsPanel : Component
{
    private readonly InventoryItemDetailsPanel m_lastChecked = null!;
    private readonly ItemTable m_table = null!;
    private readonly Label m_itemCountText = null!;
    private readonly DisplayInfoListVisual m_displayInfoList = null!;
    private readonly SceneObject m_hint = null!;
    private readonly Button m_confirmButton = null!;

    private List<ItemSaveData> m_items = [];

    /// <summary>The sale is made, or called off.</summary>
    public event Action? Closed;

    public void SellSelectionChanged(List<ItemSaveData> items, ItemSaveData? picked)
    {
        var (session, shown) = (GameManager.Session, items.Contains(picked!) ? picked : items.LastOrDefault());
        m_items = items;
        m_hint.IsActive = shown is null;
        m_lastChecked.Owner.IsActive = shown is not null;
        m_lastChecked.Initialize(shown);
        m_table.Show(null, shown);

        var proceeds = new SKUAmountAccumulator(
            session, items.SelectMany(item => item.Template.GetSellRewards(item.Progress, session.Loader)));
        m_displayInfoList.Initialize(
            AccountingHelpers.GetDisplayInfos(session, proceeds.GetTotalsAsSKUAmount(excludeZeroAmountSKUs: true)), nameof(SellRewardsPanel));
        m_itemCountText.SetText("BAG_CHECKED", MadlibBlock.With("AMT", items.Count));
        m_confirmButton.IsInteractable = items.Count > 0;
    }

    private void OnSellConfirmed() => ItemRequests.Sell(m_items, () =>
    {
        SKUTravel.StartTravel(AccountingHelpers.SELL_ITEMS, m_confirmButton.Owner, MORVUISettings.Instance.m_floatTextOffset);
        Closed?.Invoke();
    });

    private void OnCancelClicked() => Closed?.Invoke();
}
