namespace MORV.Client;

/// <summary>A price in a button: the currency's picture, then the amount, which turns red when the player has too little.</summary>
public sealed class PriceTag : Component
{
    private readonly Image m_icon = null!;
    private readonly Label m_amount = null!;

    public void Show(GameSession session, CurrencyAmount price)
    {
        m_icon.ApplySprite(CurrencyHelpers.GetSpriteTIDForCurrency(price.ID));
        m_amount.SetNumber(price.Amount);
        m_amount.Color = Theme.Color(session.CanSpendAmount(price) ? "cream" : "health");
    }
}
