using Platform.Marketing;

namespace MORV.Client;

/// <summary>
/// Tells the player which currency they lack, and offers ways to get more of it: buying a pack with another currency, watching a video, or
/// going to the shop, to summoning or to the list of places where it can be found. After a purchase, the player continues with what they
/// wanted to do.
/// </summary>
public sealed class NotEnoughCurrencyUI : Component
{
    [FromLayout] private readonly Image m_picture = null!;
    [FromLayout] private readonly Label m_titleText = null!, m_bodyText = null!;

    /// <summary>The total contents of the offered packs.</summary>
    [FromLayout] private readonly CurrencyBalanceVisual m_currencyBalanceVisual = null!;

    [FromLayout] private readonly SceneObject m_openSummoningUIBtnAnchor = null!, m_openFindUIBtnAnchor = null!, m_openStoreBtnAnchor = null!;
    [FromLayout] private readonly SceneObject m_buyBtnAnchor = null!;
    [FromLayout] private readonly CurrencyBalanceVisual m_buyBtnAmount = null!;

    [FromLayout] private readonly SceneObject m_watchAdButtonAnchor = null!, m_watchAdDisplayAnchor = null!;
    [FromLayout] private readonly Label m_adRemainingCount = null!;
    [FromLayout] private readonly CurrencyBalanceVisual m_adRestoreVisual = null!;

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    private CurrencyTemplate? m_currencyTemplate;

    /// <summary>How many packs the caller needs.</summary>
    private int m_numTimesToBuy;

    private Action? m_onCloseAfterPurchase;

    /// <summary>Leads back to another currency that was missing first.</summary>
    private ShopUI.ShopCloseInfo? m_passThroughShopCloseInfo;

    /// <summary>The price of all packs; null if they can't be bought.</summary>
    private CurrencyAmount? Price => m_numTimesToBuy > 0 && m_currencyTemplate!.BuyCost is { Amount: > 0 } cost && cost.IsValid(Session)
        ? new(cost.ID, cost.Amount * m_numTimesToBuy)
        : null;

    private bool CanWatchAd => MORVMarketingManager.HasRewardedVideos && m_currencyTemplate?.CanWatchAd(Session) == true;

    /// <param name="numTimesToBuy">How many packs the caller needs.</param>
    /// <param name="onCloseAfterPurchase">Continues with what the player wanted the currency for.</param>
    public static NotEnoughCurrencyUI? OpenUI(CurrencyTemplate? currency, int numTimesToBuy = 1, Action? onCloseAfterPurchase = null)
    {
        var screen = currency is null || GameManager.ShuttingDown ? null : Open();
        screen?.Initialize(currency!, numTimesToBuy, onCloseAfterPurchase);
        return screen;
    }

    public static NotEnoughCurrencyUI? OpenUI(string? currencyID, int numTimesToBuy) =>
        OpenUI(Session.GetCurrencyTemplate(currencyID), numTimesToBuy);

    public static NotEnoughCurrencyUI? OpenUI(SKUAmount? price, int numTimesToBuy = 1, Action? onCloseAfterPurchase = null) =>
        OpenUI(Session.GetCurrencyTemplate(price?.ID), numTimesToBuy, onCloseAfterPurchase);

    /// <summary>For a currency that is only needed to buy another one.</summary>
    public static NotEnoughCurrencyUI? OpenUI(CurrencyTemplate? currency, ShopUI.ShopCloseInfo passThroughShopCloseInfo)
    {
        var screen = currency is null ? null : Open();
        screen?.Initialize(currency!, passThroughShopCloseInfo);
        return screen;
    }

    /// <inheritdoc cref="OpenUI(CurrencyTemplate?, ShopUI.ShopCloseInfo)"/>
    public static NotEnoughCurrencyUI? OpenUI(string? currencyID, ShopUI.ShopCloseInfo passThroughShopCloseInfo) =>
        OpenUI(Session.GetCurrencyTemplate(currencyID), passThroughShopCloseInfo);

    /// <summary>
    /// Called after a purchase in the shop. Returns to the currency that was missing first, or continues with what the player wanted to do.
    /// </summary>
    public static void ShopOpenUI(object? closeData)
    {
        if (closeData is not UIData data)
            return;
        if (data.Template is null)
            data.OnCloseAfterPurchase?.Invoke();
        else
            OpenUI(data.Template, data.NumTimesToBuy, data.OnCloseAfterPurchase);
    }

    public void Initialize(CurrencyTemplate currency, int numTimesToBuy, Action? onCloseAfterPurchase = null) =>
        Begin(currency, numTimesToBuy, onCloseAfterPurchase, null);

    public void Initialize(CurrencyTemplate currency, ShopUI.ShopCloseInfo passThroughShopCloseInfo) =>
        Begin(currency, (passThroughShopCloseInfo.CloseData as UIData)?.NumTimesToBuy ?? 1, null, passThroughShopCloseInfo);

    public void CloseUI(bool purchaseMade)
    {
        if (GameManager.ShuttingDown)
            return;
        var goOn = m_onCloseAfterPurchase;
        UIManager.CloseUI(this);
        if (purchaseMade)
            goOn?.Invoke();
    }

    public void Refresh()
    {
        var currency = m_currencyTemplate!;
        m_picture.ApplySprite(currency.Appearance?.SpriteTID ?? 0);
        m_titleText.SetText(currency.NotEnoughTitle);
        m_bodyText.SetText(currency.NotEnoughBody, MadlibBlock.With("HEAL", currency.HealPercent));
        RefreshPurchase(currency);
        RefreshOtherWay(currency);
        RefreshAd(currency);
    }

    [FromLayout]
    public void OnBuyBtnClicked()
    {
        if (Session.CanSpendAmount(Price))
        {
            TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
            PlayerDataManager.Instance.BuyCurrency(
                m_currencyTemplate!.TID, m_numTimesToBuy, OnBought, new AlwaysReloadNetworkErrorHandler(OnBuyBtnClicked));
            return;
        }

        var price = Price!;
        var wanted = new UIData(m_currencyTemplate, m_numTimesToBuy, m_onCloseAfterPurchase);
        CloseUI(purchaseMade: false);
        OpenUI(price.ID, new ShopUI.ShopCloseInfo(ShopOpenUI, wanted));
    }

    [FromLayout]
    public void OpenShopBtnClicked()
    {
        var storeTID = m_currencyTemplate!.AssociatedStoreTID;
        var closeInfo = m_passThroughShopCloseInfo
            ?? new(ShopOpenUI, new UIData(null, m_numTimesToBuy, m_onCloseAfterPurchase));
        CloseUI(purchaseMade: false);
        ShopUI.OpenUI(storeTID, closeInfo: closeInfo);
    }

    [FromLayout]
    public void OpenFindUIBtnClicked()
    {
        CloseUI(purchaseMade: false);
        FindAnyItemUI.OpenUI(m_currencyTemplate);
    }

    [FromLayout]
    public void OpenSummoningUIBtnClicked()
    {
        CloseUI(purchaseMade: false);

        // The player may have come from a window that would cover the summoning screen.
        if (SummoningUI.OpenUI() is { } screen)
            UIManager.CloseAllAbove(screen);
    }

    [FromLayout]
    public void OnWatchAdClicked()
    {
        if (CanWatchAd && MORVMarketingManager.Instance is { } marketing)
            marketing.DisplayClientRewardedVideoAd(marketing.RewardedVideoEvent, reportWhenAdUnavailable: false);
    }

    [FromLayout]
    public void OnClose() => CloseUI(purchaseMade: false);

    protected override void OnCreated() => TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);

    protected override void OnActivated()
    {
        if (MORVMarketingManager.Instance is { } marketing)
            Listen(marketing, nameof(marketing.OnAdComplete), OnAdRewardGranted);
    }

    protected override void OnDeactivated() => TieredSpenderVFXNotifier.Deinitialize(m_notifier);

    private static NotEnoughCurrencyUI? Open() => UIManager.OpenTracked<NotEnoughCurrencyUI>(MORVUISettings.Instance.NotEnoughCurrencyUITID);

    private void Begin(CurrencyTemplate currency, int numTimesToBuy, Action? onCloseAfterPurchase, ShopUI.ShopCloseInfo? closeInfo)
    {
        m_currencyTemplate = currency;
        m_numTimesToBuy = numTimesToBuy;
        m_onCloseAfterPurchase = onCloseAfterPurchase;
        m_passThroughShopCloseInfo = closeInfo;
        Refresh();
    }

    private void RefreshPurchase(CurrencyTemplate currency)
    {
        var offered = currency.BuyRewardAmount * m_numTimesToBuy;
        m_currencyBalanceVisual.Initialize(
            currency, offered, offered == 0 ? BalanceDisplayType.Off : BalanceDisplayType.On, showAmtOnly: true, colorize: false);
        m_buyBtnAnchor.IsActive = Price is not null;
        m_buyBtnAmount.Initialize(Price);
    }

    /// <summary>Offers at most one other way to get the currency, and only if it is available now.</summary>
    private void RefreshOtherWay(CurrencyTemplate currency)
    {
        var way = currency.NotEnoughCurrencyUIAction;
        m_openSummoningUIBtnAnchor.IsActive =
            way == CurrencyTemplate.NotEnoughCurrencyAction.OpenSummoningUI && LobbyPhase.HomePhaseUnlocked();
        m_openStoreBtnAnchor.IsActive =
            way == CurrencyTemplate.NotEnoughCurrencyAction.OpenStore && ShopUI.CanOpen(currency.AssociatedStoreTID);
        m_openFindUIBtnAnchor.IsActive = way == CurrencyTemplate.NotEnoughCurrencyAction.OpenFindUI && FindAnyItemUI.MayBeOffered
            && FindSettings.Instance.HasDisplayableLocations(currency.ProductID);

        // While all places are closed, their list can only explain why.
        m_openFindUIBtnAnchor.Get<CoreButton>()!.Style =
            FindSettings.Instance.GetFindInfo(currency.ProductID)?.HasOpenLocations() == true ? "primary" : "secondary";
    }

    private void RefreshAd(CurrencyTemplate currency)
    {
        m_watchAdButtonAnchor.IsActive = m_watchAdDisplayAnchor.IsActive = CanWatchAd;
        if (!CanWatchAd)
            return;

        m_adRemainingCount.Owner.IsActive = currency.AdPlayLimit != CurrencyTemplate.UNLIMITED_ADS;
        m_adRemainingCount.SetMadlibArgs(
            "AMT", Math.Max(0, currency.AdPlayLimit - Session.AdsSaveData.GetPlayCount(currency.TID, Session.UtcNow)));
        m_adRestoreVisual.Initialize(currency, currency.AdRestoreAmount, BalanceDisplayType.On, showAmtOnly: true, colorize: false);
    }

    private void OnBought(InventoryModifyingResponseMessage _)
    {
        AudioManager.PlaySound("purchase");
        CloseUI(purchaseMade: true);
    }

    /// <summary>Also called if there was no video to show, because the service decides whether the player gets something then.</summary>
    private void OnAdRewardGranted(bool wasWatched)
    {
        if (m_currencyTemplate is { } currency)
        {
            PlayerDataManager.Instance.VideoAdRestoreCurrency(
                currency.TID, AdTracking.SessionID, wasWatched, RestoreCallback,
                new AlwaysReloadNetworkErrorHandler(() => OnAdRewardGranted(wasWatched)));
        }
    }

    private void RestoreCallback(InventoryModifyingResponseMessage _)
    {
        SKUTravel.StartTravel(AccountingHelpers.CURRENCY_VIDEO_AD, m_watchAdButtonAnchor);
        if (IsLive)
            Refresh();
    }

    /// <summary>What is needed to come back here after another purchase.</summary>
    /// <param name="Template">The currency that is still missing; null if the purchase itself has provided it.</param>
    public sealed record UIData(CurrencyTemplate? Template, int NumTimesToBuy, Action? OnCloseAfterPurchase);
}
