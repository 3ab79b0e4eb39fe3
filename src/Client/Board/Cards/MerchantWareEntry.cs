namespace MORV.Client;

/// <summary>One ware of a merchant with its price, or an empty place if it was sold.</summary>
public sealed class MerchantWareEntry : Component
{
    [FromLayout] private readonly DisplayInfoListVisual m_visualAnchor = null!;
    [FromLayout] private readonly CharacterEntry m_heroPanel = null!;
    [FromLayout] private readonly SceneObject m_soldRoot = null!;
    [FromLayout] private readonly Button m_costButton = null!;
    [FromLayout] private readonly CurrencyBalanceVisual m_price = null!;

    private Action<int>? m_onBuy;
    private int m_wareIndex;

    /// <summary>Null if the ware was sold.</summary>
    public RolledSKUSaveData? RolledSKU { get; private set; }

    /// <param name="ware">Null if the ware was sold.</param>
    /// <param name="price">Null if the ware isn't for sale.</param>
    /// <param name="onBuy">Receives the index.</param>
    public void Show(GameSession session, RolledSKUSaveData? ware, int wareIndex, CurrencyAmount? price, Action<int> onBuy)
    {
        RolledSKU = ware;
        m_wareIndex = wareIndex;
        m_onBuy = onBuy;
        var hero = (ware as SKURolledCombatantSaveData)?.Combatant;
        m_visualAnchor.Initialize(
            AccountingHelpers.GetDisplayInfos(session, hero is null ? ware?.SKU : null).Take(1), "MerchantLootEntry");
        m_heroPanel.Owner.IsActive = hero is not null;
        if (hero is not null)
            m_heroPanel.Initialize(
                new(hero, hideFlags: CharacterEntryUIElementsFlags.HideHealth),
                _ => RenderedCharacterInspectorUI.OpenUI(hero.CombatantTID, hero.Progress));
        m_soldRoot.IsActive = ware is null;
        m_costButton.IsInteractable = true;
        ShowPrice(price);
    }

    public void ShowPrice(CurrencyAmount? price)
    {
        m_costButton.Owner.IsActive = price is not null;
        if (price is not null)
            m_price.Initialize(price);
    }

    public void Disable() => m_costButton.IsInteractable = false;

    [FromLayout]
    private void OnBuyClicked() => m_onBuy?.Invoke(m_wareIndex);
}
