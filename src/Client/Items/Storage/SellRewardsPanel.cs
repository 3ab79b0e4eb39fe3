namespace MORV.Client;

/// <summary>Shown while items are being sold: how many are checked, what they would earn, and the details of the one picked last.</summary>
public sealed class SellRewardsPanel : Component
{
    private readonly List<InventoryItemDetailsPanel> m_detailsPanels = [];
    private readonly Label m_itemCountText = null!;
    private readonly DisplayInfoListVisual m_displayInfoList = null!;
    private readonly SceneObject m_hint = null!;
    private readonly Button m_sellButtonAnchor = null!;

    private BagUI Bag => Owner.GetAbove<BagUI>()!;

    /// <param name="rows">The rows, of which only the checked ones count. Null if there are none.</param>
    public void SellSelectionChanged(IEnumerable<InventoryItemCullNodeData>? rows)
    {
        List<ItemSaveData> items = [.. (rows ?? []).Where(row => row.Checked).Select(row => row.InitData.SaveData).OfType<ItemSaveData>()];
        var proceeds = new SKUAmountAccumulator(
            Session, items.SelectMany(item => item.Template.GetSellRewards(item.Progress, Session.Loader)));
        m_displayInfoList.Initialize(
            AccountingHelpers.GetDisplayInfos(Session, proceeds.GetTotalsAsSKUAmount(excludeZeroAmountSKUs: true)), nameof(SellRewardsPanel));
        m_itemCountText.SetText("BAG_CHECKED", MadlibBlock.With("AMT", items.Count));
        m_sellButtonAnchor.IsInteractable = items.Count > 0;
    }

    public void ShowPicked(InventoryItemEntry.EntryInitData? item)
    {
        m_hint.IsActive = item is null;
        m_detailsPanels.ForEach(panel => panel.Owner.IsActive = false);
        if (item is not null)
            InventoryItemDetailsPanel.FindPanelOfCorrectRarity(m_detailsPanels, item.SaveData?.ItemTID ?? tid.NULL)?.Initialize(item);
    }

    /// <summary>Lets the earnings fly to their counters.</summary>
    public void SellComplete() =>
        SKUTravel.StartTravel(AccountingHelpers.SELL_ITEMS, m_sellButtonAnchor.Owner, MORVUISettings.Instance.m_floatTextOffset);

    protected override void OnActivated() => SellSelectionChanged(null);

    protected override void OnDeactivated() => m_displayInfoList.Clear();

    private void OnSellClicked() => Bag.SellRequested();

    private void OnCancelClicked() => Bag.SellCanceled();
}
