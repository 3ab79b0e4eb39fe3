namespace MORV.Client;

// When the store gets new things, and what it costs to have them now.
public sealed partial class ShopUI
{
    /// <summary>After this many seconds a refresh that didn't come by itself is asked for again.</summary>
    private const double REFRESH_RETRY = 60;

    /// <summary>No refresh is left, and no patron level would bring one.</summary>
    private readonly LocalizationText m_refreshExceededText = null!;

    private readonly SceneObject m_refreshObject = null!, m_refreshTimeAnchor = null!, m_refreshButton = null!;
    private readonly Label m_refreshTimeText = null!, m_refreshesLeftText = null!;

    /// <summary>The second stands for the first while there can be none.</summary>
    private readonly ShopCurrencyVisual? m_refreshCostEnabled, m_refreshCostDisabled;

    private Routine? m_refreshTimer;

    /// <summary>Of the chosen store, on the device's clock.</summary>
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
        ShowRefreshesLeft(framework, settings);
        if (tab.IsAutoRefreshEnabled)
        {
            // Clippings are gone for good once every hero has theirs: no new goods are promised then.
            m_refreshObject.IsActive = tab.IsManualRefreshEnabled || m_cullNodeDisplayEntries.Count > 0;
            m_refreshTimer = StartRoutine(UpdateRefreshTime(settings));
        }
    }

    public void CancelRefreshTimer()
    {
        m_refreshTimer?.Cancel();
        m_refreshTimer = null;
    }

    /// <summary>The old things stay until the new ones are there.</summary>
    public void RefreshSlots(bool manual)
    {
        if (m_currentShopTab is { } tab)
            StartRoutine(tab.TabData.RefreshShop_CR(manual));
    }

    /// <summary>Of those that can be paid for, with what a patron has on top.</summary>
    private void ShowRefreshesLeft(MORVShopFrameworkClient framework, RefreshSettings settings)
    {
        m_refreshesLeftText.Owner.IsActive = settings is { IsManualRefreshEnabled: true, ManualRefreshCap: > 0 };
        var most = settings.ManualRefreshCap + framework.GetVIPRefreshCapBonus();
        var left = Math.Max(0, most - framework.GetRefreshCount(m_currentStoreTID));
        m_refreshesLeftText.SetText("SHOP_REFRESHES_LEFT", MadlibBlock.With("AMT", left).AddArg("MAX", most));
    }

    private IEnumerator UpdateRefreshTime(RefreshSettings settings)
    {
        while (Framework is not null)
        {
            if (settings.GetNextAutoRefreshInterval(Session.GetLastRefreshTime(m_currentStoreTID)) is not { } next)
            {
                m_refreshTimeAnchor.IsActive = false;
                yield break;
            }
            var seconds = (next - Session.UtcNow).TotalSeconds;

            // A purchase reaches the service some frames after the click. New goods that overtook it would take the thing off the shelf.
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

    private void OnClickRefresh()
    {
        if (Framework is not { } framework || m_isMakingPurchase)
            return;
        if (framework.CanRefreshManual(ignoreCost: true))
        {
            var price = framework.GetRefreshCost();
            if (string.IsNullOrEmpty(price.m_currencyID))
                return;
            if (price.m_currentPrice > 0 && !Session.CanSpendAmount(price.m_currencyID, price.m_currentPrice))
                Session.ShowNotEnough(new CurrencyAmount(price.m_currencyID, (int)price.m_currentPrice));
            else if (price.m_currentPrice > 0)
                AskBeforeRefresh(price.m_currentPrice);
            else
                RefreshSlots(manual: true);
            return;
        }

        var level = VipProgressionCostTemplate.GetNextLevelWithStoreRefresh(Session, m_currentStoreTID);
        if (level != VipProgressionCostTemplate.NO_LEVEL)
            NotEnoughVipUI.OpenUI(level, Session.LocSettings.m_increaseVipForAdditionalPurchases, showGoToVipButton: true);
        else
            MessageBox.OK(m_refreshExceededText);
    }

    /// <summary>What lies there goes with it, and the button is pressed by mistake more easily than a price below a thing.</summary>
    private void AskBeforeRefresh(decimal price) => MessageBox.Custom("SHOP_TURN_OVER", MadlibBlock.With("AMT", price), null,
        new("SHOP_TURN_OVER_YES", () => RefreshSlots(manual: true)) { IsCostly = true }, new("SHOP_TURN_OVER_NO"));
}
