namespace MORV.Client;

/// <summary>One ware of a stall with its price; once it is sold, the place where it lay.</summary>
public sealed class MerchantWareEntry : Component
{
    private readonly DisplayInfoListVisual m_visualAnchor = null!;
    private readonly SceneObject m_soldRoot = null!;
    private readonly Button m_costButton = null!;
    private readonly PriceTag m_price = null!;

    private Action? m_onBuy;

    /// <param name="ware">Null: sold.</param>
    /// <param name="price">Null: not for sale.</param>
    public void Show(GameSession session, RolledSKUSaveData? ware, CurrencyAmount? price, Action onBuy)
    {
        m_onBuy = onBuy;
        m_visualAnchor.Initialize((ware as SKURolledCombatantSaveData)?.Combatant?.GetTemplate(session.Loader) is { } hero
            ? [hero.CreateDisplayInfo(1, BalanceDisplayType.Off)]
            : AccountingHelpers.GetDisplayInfos(session, ware?.SKU).Take(1));
        m_soldRoot.IsActive = ware is null;
        (m_costButton.Owner.IsActive, m_costButton.IsInteractable) = (price is not null, true);
        if (price is not null)
            m_price.Show(session, price);
    }

    public void Disable() => m_costButton.IsInteractable = false;

    private void OnBuyClicked() => m_onBuy?.Invoke();
}
