namespace MORV.Client;

// Requests about currencies.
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

    /// <param name="boardTID">0 if the player isn't on a board.</param>
    /// <param name="team">The heroes to use it on; null for the game mode's latest team.</param>
    public void ConsumeCurrency(
        int currencyTID, int boardTID, Action? onSuccess, NetworkErrorHandler errorHandler, List<string>? team = null) =>
        RequestAndApply(PLAYER_DATA_SERVICE, nameof(ConsumeCurrency), new ConsumeCurrencyRequestMessage(currencyTID, boardTID, team),
            errorHandler, _ => onSuccess?.Invoke());

    /// <summary>Makes the next poll request the currency's refills.</summary>
    public void CurrencyNeedsRefresh(RegeneratingCurrencyTemplate currency) => m_regeneratingCurrenciesNeedingRefresh.Add(currency);

    [PublicAPI]
    public bool CurrencyIsWaitingRefresh(RegeneratingCurrencyTemplate currency) =>
        m_regeneratingCurrenciesNeedingRefresh.Contains(currency);

    /// <summary>The first poll is sent with the next tick, even if no currency needs it.</summary>
    public void StartCurrencyItemPoll() =>
        StartApplyingPoll(CURRENCY_UPDATE_TIME, CURRENCY_POLL, "RefreshRegenCurrencyPolling", ShouldSendCurrencyRefreshPoll);

    /// <summary>Also forgets the currencies that need a refresh, because they will be reported again.</summary>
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

    /// <summary>Whether a currency needs a refresh. Also forgets which ones do, because they will be reported again.</summary>
    public bool ShouldSendCurrencyRefreshPoll()
    {
        var isDue = m_regeneratingCurrenciesNeedingRefresh.Count > 0;
        m_regeneratingCurrenciesNeedingRefresh.Clear();
        return isDue;
    }

    [StartsWithGame]
    private void AddCurrencyItemPoll()
    {
        OnPollsStart += RestartCurrencyItemPoll;
        OnCachedDataCleared += StopCurrencyItemPoll;
    }
}
