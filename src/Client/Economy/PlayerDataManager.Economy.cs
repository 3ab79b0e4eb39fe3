namespace MORV.Client;

// Requests about currencies. Gains that a screen lets fly are held back from their counters.
public sealed partial class PlayerDataManager
{
    private const int CURRENCY_UPDATE_TIME = 2;
    private const string CURRENCY_POLL = "PollForRefreshRegenCurrency";

    private readonly HashSet<RegeneratingCurrencyTemplate> m_regeneratingCurrenciesNeedingRefresh = [];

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
    /// <param name="team">The heroes whom it is for; null: those who fought there last.</param>
    public void ConsumeCurrency(
        int currencyTID, int boardTID, Action? onSuccess, NetworkErrorHandler errorHandler, List<string>? team = null) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(ConsumeCurrency), new ConsumeCurrencyRequestMessage(currencyTID, boardTID, team),
            errorHandler, _ => onSuccess?.Invoke());

    /// <summary>The next poll asks for the refills.</summary>
    public void CurrencyNeedsRefresh(RegeneratingCurrencyTemplate currency) => m_regeneratingCurrenciesNeedingRefresh.Add(currency);

    public bool CurrencyIsWaitingRefresh(RegeneratingCurrencyTemplate currency) =>
        m_regeneratingCurrenciesNeedingRefresh.Contains(currency);

    /// <summary>It asks with the next tick, whether or not a currency waits.</summary>
    public void StartCurrencyItemPoll() =>
        StartApplyingPoll(CURRENCY_UPDATE_TIME, CURRENCY_POLL, "RefreshRegenCurrencyPolling", ShouldSendCurrencyRefreshPoll);

    /// <summary>Currencies that waited will be named again.</summary>
    public void StopCurrencyItemPoll()
    {
        StopPoll(CURRENCY_POLL);
        m_regeneratingCurrenciesNeedingRefresh.Clear();
    }

    public void RestartCurrencyItemPoll()
    {
        StopCurrencyItemPoll();
        StartCurrencyItemPoll();
    }

    [StartsWithGame]
    private void AddCurrencyItemPoll()
    {
        OnPollsStart += RestartCurrencyItemPoll;
        OnCachedDataCleared += StopCurrencyItemPoll;
    }

    private bool ShouldSendCurrencyRefreshPoll()
    {
        var isDue = m_regeneratingCurrenciesNeedingRefresh.Count > 0;
        m_regeneratingCurrenciesNeedingRefresh.Clear();
        return isDue;
    }
}
