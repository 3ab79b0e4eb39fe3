namespace MORV.Client;

/// <summary>Shown on the hero's sheet while items are being sold: how many are checked, and what they would earn.</summary>
public sealed class SellRewardsPanel : Component
{
    [FromLayout] private readonly Label m_itemCountText = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_displayInfoList = null!;
    [FromLayout] private readonly Button m_sellButtonAnchor = null!;

    private CharacterSheetPanel Sheet => Owner.GetAbove<CharacterSheetPanel>()!;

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

    /// <summary>Lets the earnings fly to their counters.</summary>
    public void SellComplete() =>
        SKUTravel.StartTravel(AccountingHelpers.SELL_ITEMS, m_sellButtonAnchor.Owner, MORVUISettings.Instance.FloatTextOffset);

    [FromLayout]
    public void OnCancelClicked() => Sheet.SellCanceled();

    [FromLayout]
    public void OnSellClicked() => Sheet.SellRequested();

    protected override void OnActivated() => SellSelectionChanged(null);

    protected override void OnDeactivated() => m_displayInfoList.Clear();
}
