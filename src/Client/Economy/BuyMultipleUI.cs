namespace MORV.Client;

/// <summary>
/// The dialog for buying several of something at once. Nothing is sold this way, so it only opens and closes, and its other buttons do
/// nothing.
/// </summary>
public sealed class BuyMultipleUI : Component
{
    [FromLayout] private readonly Label m_minText = null!, m_maxText = null!, m_currText = null!;
    [FromLayout] private readonly ShopCurrencyVisual m_priceVisual = null!;

    [PublicAPI]
    public static BuyMultipleUI? OpenUI() => UIManager.OpenTracked<BuyMultipleUI>(MORVUISettings.Instance.BuyMultipleUITID);

    [PublicAPI]
    public void Initialize()
    {
    }

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnCloseClicked() => CloseUI();

    [FromLayout]
    public void OnBuyClicked()
    {
    }

    [FromLayout]
    public void IncrementBtnClicked()
    {
    }

    [FromLayout]
    public void DecrementBtnClicked()
    {
    }

    protected override void OnCreated()
    {
        Array.ForEach([m_minText, m_maxText, m_currText], label => label.SetNumber(1));
        m_priceVisual.SetIsFree(true);
    }
}
