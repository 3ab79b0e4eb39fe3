namespace MORV.Client;

/// <summary>Says what is missing and where more of it is found; offers a pack of it where one is sold for another currency.</summary>
public sealed class NotEnoughCurrencyUI : Component
{
    private readonly Image m_picture = null!;
    private readonly Label m_titleText = null!, m_bodyText = null!, m_refillText = null!;
    private readonly CurrencyButtonObjects m_buyButton = null!;
    private readonly SceneObject m_summoningButton = null!, m_findButton = null!;

    private CurrencyTemplate? m_currencyTemplate;
    private int m_numTimesToBuy;
    private Action? m_onCloseAfterPurchase;

    /// <summary>Null: it can't be bought.</summary>
    private CurrencyAmount? Price =>
        m_currencyTemplate!.m_buyCost is { Amount: > 0 } cost && cost.IsValid(Session) && m_numTimesToBuy > 0
            ? new(cost.ID, cost.Amount * m_numTimesToBuy)
            : null;

    public static void OpenUI(CurrencyTemplate currency, int numTimesToBuy = 1, Action? onCloseAfterPurchase = null) =>
        UIManager.OpenTracked<NotEnoughCurrencyUI>(MORVUISettings.Instance.m_notEnoughCurrencyUITID)
            ?.Initialize(currency, numTimesToBuy, onCloseAfterPurchase);

    protected override void OnCreated() => m_buyButton.Initialize(interactable: OnBuyBtnClicked);

    private void Initialize(CurrencyTemplate currency, int numTimesToBuy, Action? onCloseAfterPurchase)
    {
        (m_currencyTemplate, m_numTimesToBuy, m_onCloseAfterPurchase) = (currency, numTimesToBuy, onCloseAfterPurchase);
        m_picture.ApplySprite(currency.Appearance?.SpriteTID ?? 0);
        m_titleText.SetText(currency.m_notEnoughTitle ?? currency.Appearance?.Name);
        m_bodyText.SetText(currency.m_notEnoughBody ?? "CURRENCY_SHORT_BODY");
        m_buyButton.Owner.IsActive = Price is not null;
        m_buyButton.Initialize(
            "CURRENCY_BUY", Price, interactable: true, MadlibBlock.With("AMT", currency.m_buyRewardAmount * numTimesToBuy));

        // The gate would open behind another box.
        m_summoningButton.IsActive = currency.m_notEnoughCurrencyUIAction == CurrencyTemplate.NotEnoughCurrencyAction.OpenSummoningUI
            && UIManager.Instance.OpenUIs.All(screen => !screen.IsModal || screen.Owner == Owner);

        m_findButton.IsActive = FindAnyItemUI.MayBeOffered && FindSettings.Instance.HasDisplayableLocations(currency.ProductID);

        m_refillText.Owner.IsActive = currency is RegeneratingCurrencyTemplate;
        if (currency is RegeneratingCurrencyTemplate refilling)
        {
            string Time() => Session.LocSettings.GenerateTimeTextForSeconds(refilling.GetTimeRemainingForRestore(Session));
            m_refillText.SetText("CURRENCY_NEXT_COMES", MadlibBlock.WithWords("TIME", Time));
        }
    }

    private void OnBuyBtnClicked()
    {
        if (!Session.CanSpendAmount(Price!))
        {
            Initialize(Session.GetCurrencyTemplate(Price!.ID)!, 1, null);
            return;
        }
        PlayerDataManager.Instance.BuyCurrency(m_currencyTemplate!.TID, m_numTimesToBuy, OnBought,
            new AlwaysReloadNetworkErrorHandler(OnBuyBtnClicked));
    }

    private void OnBought(InventoryModifyingResponseMessage _)
    {
        AudioManager.PlaySound("purchase");
        m_onCloseAfterPurchase?.Invoke();
        OnClose();
    }

    private void OnSummoningBtnClicked()
    {
        SummoningUI.OpenUI();
        OnClose();
    }

    private void OnFindButtonClicked()
    {
        FindAnyItemUI.OpenUI(m_currencyTemplate);
        OnClose();
    }

    private void OnClose() => UIManager.CloseUI(this);
}
