namespace MORV.Client;

/// <summary>A merchant who sells a few wares. The player can buy any number of them before leaving.</summary>
public sealed class MerchantCardUI : BoardCardUI
{
    [FromLayout] private readonly List<MerchantWareEntry> m_entries = [];
    [FromLayout] private readonly CoreButton m_back = null!;

    /// <summary>Names an inventory card among the wares that couldn't be used at the current place.</summary>
    [FromLayout] private readonly Label m_nowhereText = null!;

    private MerchantCardTemplate? m_card;

    private List<RolledSKUSaveData?> Wares => Game.CurrentBoardInstance.GetCurrentTurnState<PlayCardState>()?.PreRolledItems ?? [];

    public static void OpenUI(BoardGameInstance game, MerchantCardTemplate card, Action onClose)
    {
        var screenTID = card.OverrideUITID != tid.NULL ? card.OverrideUITID : MORVUISettings.Instance.MerchantCardUITID;
        if (Open<MerchantCardUI>(screenTID, game, onClose) is not { } screen)
            return;
        screen.m_card = card;
        screen.ShowCard("TABLE_STALL", card);
        screen.Refresh();
    }

    private CurrencyAmount? PriceOf(int index) => Wares.ElementAtOrDefault(index) is { } ware
        ? m_card!.Wares.ElementAtOrDefault(index)?.CalculateCost(Game.GameSession, ware)
        : null;

    /// <summary>Updates the wares. Also called after they have changed, or after the player has bought missing currency.</summary>
    public void Refresh()
    {
        foreach (var (index, entry) in m_entries.Index())
        {
            entry.Owner.IsActive = index < Wares.Count;
            entry.Show(Game.GameSession, Wares.ElementAtOrDefault(index), index, PriceOf(index), Buy);
        }

        var useless = Wares.SelectMany(ware => AccountingHelpers.GetDisplayInfos(Game.GameSession, ware?.SKU))
            .Select(info => (info as MORVDisplayInfo)?.OriginalObject).OfType<InventoryCardTemplate>().FirstOrDefault(IsUnusableHere);
        m_nowhereText.Owner.IsActive = useless is not null;
        m_nowhereText.SetText("TABLE_STALL_NOWHERE", MadlibBlock.With("NAME", useless?.Appearance?.Name));

        // While there is something to buy, no key closes the screen by accident: the merchant doesn't come back.
        var isSoldOut = Wares.TrueForAll(ware => ware is null);
        m_back.Shortcut = isSoldOut ? Key.Space : Key.None;
        if (isSoldOut)
            Page.SetDescription("TABLE_SOLD_OUT");
    }

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), RefreshPrices);

    /// <summary>Updates the prices, which show whether the player can pay them.</summary>
    private void RefreshPrices()
    {
        foreach (var (index, entry) in m_entries.Index())
            entry.ShowPrice(PriceOf(index));
    }

    /// <summary>Returns whether a card can't be used here. On a quest's tile this is unknown, because new tiles appear afterwards.</summary>
    private bool IsUnusableHere(InventoryCardTemplate card) =>
        Game.PlayerToken.CurrentTile is { HasActiveBlockade: false } && !card.CanBeUsed(Game);

    private void Buy(int index)
    {
        var session = Game.GameSession;
        if (!session.CanSpendAmount(PriceOf(index)))
        {
            NotEnoughCurrencyUI.OpenUI(PriceOf(index), numTimesToBuy: 1, Refresh);
            return;
        }

        m_entries.ForEach(entry => entry.Disable());
        PlayerDataManager.Instance.PurchaseMerchantWare(Game.BoardTID, index, answer =>
        {
            AudioManager.PlaySound("purchase");
            session.HoldBack(answer, AccountingHelpers.NPC_ITEM_MERCHANT);
            SKUTravel.StartTravel(AccountingHelpers.NPC_ITEM_MERCHANT, m_entries[index].Owner, MORVUISettings.Instance.FloatTextOffset);
            Refresh();
            RewardsHelper.ShowStored(answer);
        }, new BoardNetworkErrorHandler(Game.BoardTID, () => Buy(index)));
    }

    [FromLayout]
    private void OnLeaveClicked() => UIManager.CloseUI(this);
}

internal sealed class PresentMerchantOnScreen(PresentMerchantAction rule) : OnScreen<PresentMerchantAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps)
    {
        if (steps.Board.GetCurrentTurnState<PlayCardState>()?.PreRolledItems is { Count: > 0 })
            steps.Await(complete => MerchantCardUI.OpenUI(steps.Game, Rule.Card, complete));
        return steps.Await(Leave);

        void Leave(Action complete) => PlayerDataManager.Instance.ResolveMerchantCard(
            steps.Board, complete, new BoardNetworkErrorHandler(steps.Game.BoardTID, () => Leave(complete)));
    }
}
