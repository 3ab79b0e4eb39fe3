namespace MORV.Client;

/// <summary>The details of an inventory card: what it does, how many the player has, and the price of another one.</summary>
public sealed class InventoryCardInspectorUI : Component
{
    [FromLayout] private readonly Image m_picture = null!;
    [FromLayout] private readonly Label m_nameText = null!;
    [FromLayout] private readonly Label m_descriptionText = null!;
    [FromLayout] private readonly Label m_countText = null!;
    [FromLayout] private readonly Button m_buyButton = null!;
    [FromLayout] private readonly CurrencyBalanceVisual m_price = null!;
    [FromLayout] private readonly ButtonObjects m_findButtonObjects = null!;

    private InventoryCardTemplate? m_card;

    public static void OpenUI(InventoryCardTemplate card) =>
        UIManager.OpenTracked<InventoryCardInspectorUI>(MORVUISettings.Instance.CardInspectorUITID)?.Show(card);

    protected override void OnCreated() => m_findButtonObjects.Initialize(interactable: OnFindClicked);

    private void Show(InventoryCardTemplate card)
    {
        m_card = card;
        m_picture.ApplySprite(card.Appearance?.SpriteTID ?? tid.NULL);
        m_nameText.SetText(card.Appearance?.Name);
        m_descriptionText.SetText(card.Appearance?.Desc);
        m_countText.SetText("TABLE_HAND_HELD", MadlibBlock.With("AMT", Session.GetCardCount(card.TID)));
        m_buyButton.Owner.IsActive = card is { CanPurchase: true, BuyPrice: not null };
        m_buyButton.IsInteractable = true;
        if (card.BuyPrice is { } price)
            m_price.Initialize(price);
        m_findButtonObjects.Owner.IsActive = FindAnyItemUI.MayBeOffered;
        m_findButtonObjects.SetInteractable(FindSettings.Instance.HasDisplayableLocations(card.TID));
    }

    [FromLayout]
    private void OnBuyClicked()
    {
        var card = m_card!;
        if (!Session.CanSpendAmount(card.BuyPrice))
        {
            NotEnoughCurrencyUI.OpenUI(card.BuyPrice);
            return;
        }

        m_buyButton.IsInteractable = false;
        PlayerDataManager.Instance.BuyCard(card.TID, _ =>
        {
            AudioManager.PlaySound("purchase");
            Show(card);
        }, new AlwaysReloadNetworkErrorHandler(OnBuyClicked));
    }

    private void OnFindClicked()
    {
        FindAnyItemUI.OpenUI(m_card);
        OnCloseClicked();
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}

internal sealed class InventoryCardOnScreen(InventoryCardTemplate rule) : OnScreen<InventoryCardTemplate>(rule), IInspectable
{
    public void ShowGenericInspector() => InventoryCardInspectorUI.OpenUI(Rule);
}
