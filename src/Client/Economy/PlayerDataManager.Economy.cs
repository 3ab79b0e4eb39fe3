namespace MORV.Client;

// Requests about currencies. Gains that a screen lets fly are held back from their counters.
public sealed partial class PlayerDataManager
{
    private readonly HashSet<RegeneratingCurrencyTemplate> m_currenciesToRefresh = [];

    public void BuyCurrency(int currencyTID, int numTimesToBuy, Action<InventoryModifyingResponseMessage>? onSuccess,
        NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(BuyCurrency), new BuyCurrencyRequestMessage(currencyTID, numTimesToBuy),
            errorHandler, onSuccess);

    public void DoCurrencyConversion(Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(DoCurrencyConversion), null, errorHandler, onSuccess);

    public void CollectCommunityLinkReward(CommunityLinkType link, Action<InventoryModifyingResponseMessage>? onSuccess,
        NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(CollectCommunityLinkReward), new CollectCommunityLinkRewardRequestMessage(link),
            errorHandler, onSuccess);

    /// <param name="boardTID">0 off the board.</param>
    public void ConsumeCurrency(int currencyTID, int boardTID, Action? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(ConsumeCurrency), new ConsumeCurrencyRequestMessage(currencyTID, boardTID),
            errorHandler, _ => onSuccess?.Invoke());

    /// <summary>The next poll asks for the refills.</summary>
    public void CurrencyNeedsRefresh(RegeneratingCurrencyTemplate currency) => m_currenciesToRefresh.Add(currency);

    [StartsWithGame]
    private void AddRefreshCurrencyPoll() => OnPollsStart += StartRefreshCurrencyPoll;

    private void StartRefreshCurrencyPoll() =>
        StartApplyingPoll(2, "PollForRefreshRegenCurrency", "RefreshRegenCurrencyPolling", TakeDueRefreshes);

    private bool TakeDueRefreshes()
    {
        bool isDue = m_currenciesToRefresh.Count > 0;
        m_currenciesToRefresh.Clear();
        return isDue;
    }
}
