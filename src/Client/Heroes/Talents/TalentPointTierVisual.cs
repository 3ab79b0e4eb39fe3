namespace MORV.Client;

/// <summary>What a hero has of one tier of talent points, or the player of a currency; or a price against it.</summary>
public sealed class TalentPointTierVisual : Component
{
    private readonly Image m_icon = null!;
    private readonly Label m_text = null!;

    private CombatantSaveData? m_combatant;
    private SKUAmount? m_skuAmt;
    private bool m_isCost;

    /// <summary>What flies here when it is won; null: nothing.</summary>
    private string? m_awaitedSKU;

    private TalentPointTierDescriptor? Tier =>
        Session.ItemFactory.GetCreator<TalentPointCreator>(m_skuAmt?.ID)?.GetTemplate(Session.Loader);

    /// <param name="skuAmt">Talent points, or a currency; its amount counts only for a cost.</param>
    public void Initialize(CombatantSaveData? hero, SKUAmount skuAmt, bool isCost)
    {
        m_combatant = hero;
        m_skuAmt = skuAmt;
        m_isCost = isCost;
        SetAwaitedSKU(isCost || !Owner.IsActiveInScene ? null : skuAmt.ID);
        Refresh();
    }

    public void Refresh()
    {
        if (m_skuAmt is not { } amount)
            return;

        var (texts, tier) = (Session.LocSettings, Tier);
        var balance = tier is null ? Session.GetBalance(amount.ID) : m_combatant?.GetTalentPoints(tier.m_tierIndex) ?? 0;
        m_icon.ApplySprite(tier?.UISpriteTID ?? CurrencyHelpers.GetSpriteTIDForCurrency(amount.ID));
        if (!m_isCost)
        {
            m_text.SetText(texts.m_currencyAmtSansX, MadlibBlock.WithWords("AMT", () => texts.GetTextForNumber(balance)));
            return;
        }
        m_text.SetText(
            balance < amount.Amount ? texts.m_currencyMinMaxInsufficent : texts.m_currencyMinMaxSufficent,
            MadlibBlock.WithWords("MIN", () => texts.GetTextForNumber(balance)).AddWords("MAX", () => texts.GetTextForNumber(amount.Amount)));
    }

    /// <summary>A plain currency has nothing to tell.</summary>
    public void OnVisualClicked() =>
        Session.GameSettings.GetTalentTierDescriptorForSKU(m_skuAmt?.ID ?? "", Session.Loader)?.OpenInspector();

    /// <summary>Points of the first tier are a currency: they change without any hero.</summary>
    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);
    }

    protected override void OnDeactivated()
    {
        SetAwaitedSKU(null);
        (m_combatant, m_skuAmt) = (null, null);
    }

    /// <summary>It is told again with each change of the hero, and what is in the air must still arrive.</summary>
    private void SetAwaitedSKU(string? sku)
    {
        if (sku == m_awaitedSKU)
            return;
        SKUTravel.UnregisterTravelTarget(m_awaitedSKU, m_icon.Owner);
        SKUTravel.RegisterTravelTarget(sku, m_icon.Owner);
        m_awaitedSKU = sku;
    }
}
