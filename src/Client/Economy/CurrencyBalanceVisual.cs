namespace MORV.Client;

/// <summary>A price: the currency's picture and the amount, which turns red when the player has too little.</summary>
public sealed class CurrencyBalanceVisual : Component
{
    private readonly Image m_icon = null!;
    private readonly Label m_amount = null!;

    /// <param name="cost">Null hides it.</param>
    /// <param name="showAmtOnly">False: the player's balance stands before the amount.</param>
    public void Initialize(CurrencyAmount? cost, bool showAmtOnly = true)
    {
        Owner.IsActive = cost is not null;
        if (cost is null)
            return;

        var session = GameManager.Session;
        m_icon.ApplySprite(CurrencyHelpers.GetSpriteTIDForCurrency(cost.ID));
        m_amount.SetText(
            showAmtOnly ? "UI_AMOUNT" : "UI_HAVE_AND_NEED",
            MadlibBlock.With("AMT", cost.Amount).AddArg("CUR", session.GetBalance(cost.ID)));
        m_amount.Color = Theme.Color(session.CanSpendAmount(cost.ID, cost.Amount) ? "cream" : "health");
    }
}
