using Platform.Marketing;

namespace MORV.Client;

/// <summary>
/// Tells the player which currency they lack, and offers ways to get more of it: buying a pack with another currency, watching a video, or
/// going to the shop, to summoning or to the list of places where it can be found. After a purchase, the player continues with what they
/// wanted to do.
/// </summary>
public sealed class NotEnoughCurrencyUI : Component
{
    private readonly Image m_picture = null!;
    private readonly Label m_titleText = null!, m_bodyText = null!;
    private readonly CountdownTimer m_refill = null!;

    /// <summary>Shown in place of the countdown when the currency is full.</summary>
    private readonly Label m_maxedOutText = null!;

    /// <summary>The total contents of the offered packs.</summary>
    private readonly CurrencyBalanceVisual m_currencyBalanceVisual = null!;

    private readonly SceneObject m_openSummoningUIBtnAnchor = null!, m_openFindUIBtnAnchor = null!, m_openStoreBtnAnchor = null!;
    private readonly SceneObject m_buyBtnAnchor = null!;
    private readonly CurrencyBalanceVisual m_buyBtnAmount = null!;

    private readonly SceneObject m_watchAdButtonAnchor = null!, m_watchAdDisplayAnchor = null!;
    private readonly Label m_adRemainingCount = null!;
    private readonly CurrencyBalanceVisual m_adRestoreVisual = null!;

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    private CurrencyTemplate? m_currencyTemplate;

    /// <summary>How many packs the caller needs.</summary>
    private int m_numTimesToBuy;

    /// <summary>The price that the player wanted to pay; 0 if it isn't known.</summary>
    private int m_wanted;

    /// <summary>Says what the currency was wanted for; null to use the currency's own text.</summary>
    private LocalizationText? m_purpose;

    private Action? m_onCloseAfterPurchase;

    /// <summary>Whether nothing is missing, and the player only wants to get more.</summary>
    private bool m_isOffer;

    /// <summary>Leads back to another currency that was missing first.</summary>
    private ShopUI.ShopCloseInfo? m_passThroughShopCloseInfo;

    /// <summary>
    /// How much the player lacks, if the price is known. A refill counts as soon as it is due, because the service adds it a moment later.
    /// </summary>
    private int Missing => m_wanted - Session.GetBalance(m_currencyTemplate!.ProductID)
        - (m_currencyTemplate is RegeneratingCurrencyTemplate refilling ? CurrencyHelpers.GetRefill(refilling).Due : 0);

    /// <summary>How many packs are offered. They always contain enough for what the player wants.</summary>
    private int Packs => m_wanted > 0 && m_currencyTemplate!.m_buyRewardAmount is > 0 and var size
        ? Math.Max(m_numTimesToBuy, (Missing + size - 1) / size)
        : m_numTimesToBuy;

    /// <summary>The price of all packs; null if they can't be bought.</summary>
    private CurrencyAmount? Price =>
        m_currencyTemplate!.m_buyCost is { Amount: > 0 } cost && cost.IsValid(Session) && Packs > 0
            ? new(cost.ID, cost.Amount * Packs)
            : null;

    /// <summary>Whether a refill has provided what was missing, for example after the machine has been asleep.</summary>
    private bool HasBeenRefilled => m_wanted > 0 && m_currencyTemplate is RegeneratingCurrencyTemplate && Missing <= 0;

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

    /// <summary>For a price that the player can't pay. The screen shows the price, and closes if enough is refilled meanwhile.</summary>
    public static NotEnoughCurrencyUI? OpenUI(SKUAmount? price, int numTimesToBuy, Action? onCloseAfterPurchase)
    {
        var screen = OpenUI(Session.GetCurrencyTemplate(price?.ID), numTimesToBuy, onCloseAfterPurchase);
        screen?.SetWanted(price!.Amount);
        return screen;
    }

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

    /// <summary>Called after a purchase. Returns to the currency that was missing first, or continues with what the player wanted to do.</summary>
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

    /// <summary>Opens the screen from the currency's counter. It only says that something is missing if the player has none left.</summary>
    public static void OpenFromCounter(CurrencyTemplate currency)
    {
        if (OpenUI(currency) is not { } screen || Session.GetBalance(currency.ProductID) == 0)
            return;
        screen.m_isOffer = true;
        screen.Refresh();
    }

    /// <summary>Sets the price that the player can't pay.</summary>
    internal void SetWanted(int amount)
    {
        m_wanted = amount;
        Refresh();
    }

    /// <param name="purpose">Says what the currency was wanted for. $AMT$ is the price, and $CUR$ the player's balance.</param>
    public void Explain(LocalizationText purpose)
    {
        m_purpose = purpose;
        Refresh();
    }

    public void CloseUI(bool purchaseMade)
    {
        if (GameManager.ShuttingDown)
            return;
        var goOn = m_onCloseAfterPurchase;
        var wayBack = m_passThroughShopCloseInfo;
        UIManager.CloseUI(this);
        if (!purchaseMade)
            return;
        goOn?.Invoke();
        wayBack?.OnClose?.Invoke(wayBack.CloseData);
    }

    protected override void OnCreated()
    {
        TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);
        m_refill.OnCountdownComplete = RefreshRefill;
    }

    protected override void OnActivated()
    {
        if (MORVMarketingManager.Instance is { } marketing)
            Listen(marketing, nameof(marketing.OnAdComplete), OnAdRewardGranted);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), OnBalancesChanged);
    }

    protected override void OnDeactivated() => TieredSpenderVFXNotifier.Deinitialize(m_notifier);

    private static NotEnoughCurrencyUI? Open() => UIManager.OpenTracked<NotEnoughCurrencyUI>(MORVUISettings.Instance.m_notEnoughCurrencyUITID);

    private void Begin(CurrencyTemplate currency, int numTimesToBuy, Action? onCloseAfterPurchase, ShopUI.ShopCloseInfo? closeInfo)
    {
        m_currencyTemplate = currency;
        m_numTimesToBuy = numTimesToBuy;
        m_onCloseAfterPurchase = onCloseAfterPurchase;
        m_passThroughShopCloseInfo = closeInfo;
        m_isOffer = false;
        m_wanted = 0;
        m_purpose = null;
        Refresh();
    }

    private void Refresh()
    {
        var currency = m_currencyTemplate!;
        m_picture.ApplySprite(currency.Appearance?.SpriteTID ?? 0);
        m_titleText.SetText(m_isOffer ? currency.Appearance?.Name : currency.m_notEnoughTitle ?? currency.Appearance?.Name);
        m_bodyText.SetText(m_purpose ?? GetBody(currency),
            MadlibBlock.With("AMT", m_wanted).AddArg("CUR", Session.GetBalance(currency.ProductID)).AddArg("MORE", currency.m_notEnoughBody)
                .AddArg("HEAL", currency.HealPercent));
        RefreshRefill();
        RefreshPurchase(currency);
        RefreshOtherWay(currency);
        RefreshAd(currency);
    }

    private void OnBalancesChanged()
    {
        if (HasBeenRefilled)
            CloseUI(purchaseMade: false);
        else
            Refresh();
    }

    private LocalizationText GetBody(CurrencyTemplate currency)
    {
        if (m_wanted == 0)
            return currency.m_notEnoughBody ?? "CURRENCY_YOU_HAVE";
        if (currency.m_notEnoughBody is not { } ownWords)
            return "CURRENCY_SHORT_BODY";

        // If the price is 1, a title such as "Too few throws" already says that there are none left.
        return m_wanted == 1 && currency.m_notEnoughTitle is not null ? ownWords : "CURRENCY_SHORT_BODY_MORE";
    }

    private void RefreshRefill()
    {
        var next = CurrencyHelpers.GetNextRefill(m_currencyTemplate);
        m_refill.Owner.IsActive = next is not null;
        m_refill.SetEndTime(next ?? default);
        m_maxedOutText.Owner.IsActive = next is null && m_currencyTemplate is RegeneratingCurrencyTemplate;
        m_maxedOutText.SetText((m_currencyTemplate as RegeneratingCurrencyTemplate)?.m_maxedOutText);
    }

    private void RefreshPurchase(CurrencyTemplate currency)
    {
        var offered = currency.m_buyRewardAmount * Packs;
        m_currencyBalanceVisual.Initialize(
            currency, offered, offered == 0 ? BalanceDisplayType.Off : BalanceDisplayType.On, showAmtOnly: true, colorize: false);
        m_buyBtnAnchor.IsActive = Price is not null;
        m_buyBtnAmount.Initialize(Price);
    }

    /// <summary>Offers at most one other way to get the currency, and only if it is available now.</summary>
    private void RefreshOtherWay(CurrencyTemplate currency)
    {
        // The summoning screen would open behind another box, and new players don't know it yet.
        var canSummon = LobbyPhase.HomePhaseUnlocked() && UIManager.Instance.OpenUIs.All(screen => !screen.IsModal || screen.Owner == Owner);
        var way = currency.m_notEnoughCurrencyUIAction;
        m_openSummoningUIBtnAnchor.IsActive = way == CurrencyTemplate.NotEnoughCurrencyAction.OpenSummoningUI && canSummon;
        m_openStoreBtnAnchor.IsActive =
            way == CurrencyTemplate.NotEnoughCurrencyAction.OpenStore && ShopUI.CanOpen(currency.m_associatedStoreTID);
        m_openFindUIBtnAnchor.IsActive = way == CurrencyTemplate.NotEnoughCurrencyAction.OpenFindUI && FindAnyItemUI.MayBeOffered
            && FindSettings.Instance.HasDisplayableLocations(currency.ProductID);
    }

    private void RefreshAd(CurrencyTemplate currency)
    {
        m_watchAdButtonAnchor.IsActive = m_watchAdDisplayAnchor.IsActive = CanWatchAd;
        if (!CanWatchAd)
            return;

        m_adRemainingCount.Owner.IsActive = currency.m_adPlayLimit != CurrencyTemplate.UNLIMITED_ADS;
        m_adRemainingCount.SetMadlibArgs(
            "AMT", Math.Max(0, currency.m_adPlayLimit - Session.AdsSaveData.GetPlayCount(currency.TID, Session.UtcNow)));
        m_adRestoreVisual.Initialize(currency, currency.m_adRestoreAmount, BalanceDisplayType.On, showAmtOnly: true, colorize: false);
    }

    private void OnBuyBtnClicked()
    {
        if (HasBeenRefilled)
            CloseUI(purchaseMade: false);
        else
            DoBuyCurrency();
    }

    private void DoBuyCurrency()
    {
        if (Session.CanSpendAmount(Price))
        {
            TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
            PlayerDataManager.Instance.BuyCurrency(
                m_currencyTemplate!.TID, Packs, OnBought, new AlwaysReloadNetworkErrorHandler(DoBuyCurrency));
            return;
        }

        var price = Price!;
        var wanted = new UIData(m_currencyTemplate, Packs, m_onCloseAfterPurchase);
        CloseUI(purchaseMade: false);
        OpenUI(price.ID, new ShopUI.ShopCloseInfo(ShopOpenUI, wanted))?.SetWanted(price.Amount);
    }

    private void OnBought(InventoryModifyingResponseMessage _)
    {
        AudioManager.PlaySound("purchase");
        CloseUI(purchaseMade: true);
    }

    private void OpenShopBtnClicked()
    {
        var storeTID = m_currencyTemplate!.m_associatedStoreTID;
        var closeInfo = m_passThroughShopCloseInfo
            ?? new(ShopOpenUI, new UIData(null, m_numTimesToBuy, m_onCloseAfterPurchase));
        CloseUI(purchaseMade: false);
        ShopUI.OpenUI(storeTID, closeInfo: closeInfo);
    }

    private void OpenFindUIBtnClicked()
    {
        CloseUI(purchaseMade: false);
        FindAnyItemUI.OpenUI(m_currencyTemplate);
    }

    private void OpenSummoningUIBtnClicked()
    {
        CloseUI(purchaseMade: false);
        SummoningUI.OpenUI();
    }

    private void OnWatchAdClicked()
    {
        if (CanWatchAd && MORVMarketingManager.Instance is { } marketing)
            marketing.DisplayClientRewardedVideoAd(marketing.RewardedVideoEvent, reportWhenAdUnavailable: false);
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

    private void OnClose() => CloseUI(purchaseMade: false);

    /// <summary>What is needed to come back here after another purchase.</summary>
    /// <param name="Template">The currency that is still missing; null if the purchase itself has provided it.</param>
    public sealed record UIData(CurrencyTemplate? Template, int NumTimesToBuy, Action? OnCloseAfterPurchase);
}
