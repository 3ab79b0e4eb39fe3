namespace MORV.Client;

// When the store gets new items, and what it costs to get them now.
public sealed partial class ShopUI
{
    /// <summary>If an automatic refresh has no effect, it's requested again after this many seconds.</summary>
    private const double REFRESH_RETRY = 60;

    /// <summary>Shown if no refreshes are left, and no VIP level would add any.</summary>
    [FromLayout] private readonly LocalizationText m_refreshExceededText = null!;

    [FromLayout] private readonly SceneObject m_refreshObject = null!, m_refreshTimeAnchor = null!, m_refreshButton = null!;
    [FromLayout] private readonly Label m_refreshTimeText = null!;

    [FromLayout] private readonly ShopCurrencyVisual? m_refreshCostEnabled;

    /// <summary>Replaces <see cref="m_refreshCostEnabled"/> while no refresh is possible.</summary>
    [FromLayout] private readonly ShopCurrencyVisual? m_refreshCostDisabled;

    private Routine? m_refreshTimer;

    /// <summary>When the next automatic refresh of the selected store may be requested, in the device's time.</summary>
    private double m_nextAutoRefresh;

    public void UpdateRefreshButton()
    {
        m_refreshObject.IsActive = false;
        if (Framework is not { } framework || m_currentShopTab?.TabData is not { StoreRefreshSettings: { } settings } tab)
            return;
        m_refreshTimeAnchor.IsActive = tab.IsAutoRefreshEnabled;

        m_refreshButton.IsActive = tab.IsManualRefreshEnabled;
        var canRefresh = tab.IsManualRefreshEnabled && framework.CanRefreshManual(ignoreCost: true);
        m_refreshCostEnabled?.Owner.IsActive = canRefresh;
        m_refreshCostDisabled?.Owner.IsActive = tab.IsManualRefreshEnabled && !canRefresh;
        if (tab.IsManualRefreshEnabled)
        {
            var price = framework.GetRefreshCost();
            if (price.m_currentPrice == RefreshSettings.UNAFFORDABLE)
                price = framework.GetLastRefreshCost();
            m_refreshCostEnabled?.Initialize(price, null);
            m_refreshCostDisabled?.Initialize(price, null);
        }
        if (tab.IsAutoRefreshEnabled)
        {
            // The store for shards stays empty once every hero has all of theirs, so no new items are announced then.
            m_refreshObject.IsActive = tab.IsManualRefreshEnabled || m_cullNodeDisplayEntries.Count > 0;
            m_refreshTimer = StartRoutine(UpdateRefreshTime(settings));
        }
    }

    public void CancelRefreshTimer()
    {
        m_refreshTimer?.Cancel();
        m_refreshTimer = null;
    }

    /// <summary>Requests new items. The old ones stay until these have arrived.</summary>
    public void RefreshSlots(bool manual)
    {
        if (m_currentShopTab is { } tab)
            StartRoutine(tab.TabData.RefreshShop_CR(manual));
    }

    public IEnumerator UpdateRefreshTime(RefreshSettings settings)
    {
        while (Framework is not null)
        {
            if (settings.GetNextAutoRefreshInterval(Session.GetLastRefreshTime(m_currentStoreTID)) is not { } next)
            {
                m_refreshTimeAnchor.IsActive = false;
                yield break;
            }
            var seconds = (next - Session.UtcNow).TotalSeconds;

            // A purchase reaches the service a few frames after the click. If the request for new goods overtook it, the item would be gone.
            if (seconds <= 0 && Clock.RealNow >= m_nextAutoRefresh && !Platform.Store.Purchasing.IsUnderWay)
            {
                m_nextAutoRefresh = Clock.RealNow + REFRESH_RETRY;
                RefreshSlots(manual: false);
            }
            var shown = Math.Floor(Math.Max(0, seconds));
            m_refreshTimeText.SetMadlibArgs("TIME", () => Session.LocSettings.GenerateTimeTextForSeconds(shown));
            m_refreshTimeAnchor.IsActive = true;
            yield return Wait.RealSeconds(1);
        }
    }

    [FromLayout]
    public void OnClickRefresh()
    {
        if (Framework is not { } framework || m_isMakingPurchase)
            return;
        if (framework.CanRefreshManual(ignoreCost: true))
        {
            var price = framework.GetRefreshCost();
            if (string.IsNullOrEmpty(price.m_currencyID))
                return;
            if (price.m_currentPrice > 0 && !Session.CanSpendAmount(price.m_currencyID, price.m_currentPrice))
                NotEnoughCurrencyUI.OpenUI(price.m_currencyID, numTimesToBuy: 1);
            else
                RefreshSlots(manual: true);
            return;
        }

        var level = VipProgressionCostTemplate.GetNextLevelWithStoreRefresh(Session, m_currentStoreTID);
        if (level != VipProgressionCostTemplate.NO_LEVEL)
            NotEnoughVipUI.OpenUI(level, Session.LocSettings.IncreaseVipForAdditionalPurchases, showGoToVipButton: true);
        else
            MessageBox.OK(m_refreshExceededText);
    }
}
