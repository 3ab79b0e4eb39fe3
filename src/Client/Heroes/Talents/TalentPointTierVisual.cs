namespace MORV.Client;

/// <summary>
/// Shows how many talent points of one tier a hero has, or how much of a currency the player has; optionally compared with a price.
/// </summary>
public sealed class TalentPointTierVisual : Component
{
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly Label m_text = null!;

    private CombatantSaveData? m_combatant;
    private SKUAmount? m_skuAmt;
    private bool m_isCost;

    private TalentPointTierDescriptor? Tier =>
        Session.ItemFactory.GetCreator<TalentPointCreator>(m_skuAmt?.ID)?.GetTemplate(Session.Loader);

    /// <param name="skuAmt">Talent points or a currency. The amount matters only if it is a cost.</param>
    public void Initialize(CombatantSaveData? hero, SKUAmount skuAmt, bool isCost)
    {
        m_combatant = hero;
        m_skuAmt = skuAmt;
        m_isCost = isCost;
        Refresh();
    }

    public void Refresh()
    {
        if (m_skuAmt is not { } amount)
            return;

        var texts = Session.LocSettings;
        var tier = Tier;
        var balance = tier is null ? Session.GetBalance(amount.ID) : m_combatant?.GetTalentPoints(tier.m_tierIndex) ?? 0;
        m_icon.ApplySprite(tier?.UISpriteTID ?? CurrencyHelpers.GetSpriteTIDForCurrency(amount.ID));
        if (!m_isCost)
        {
            m_text.SetText(texts.CurrencyAmtSansX, MadlibBlock.WithWords("AMT", () => texts.GetTextForNumber(balance)));
            return;
        }
        m_text.SetText(
            balance < amount.Amount ? texts.CurrencyMinMaxInsufficent : texts.CurrencyMinMaxSufficent,
            MadlibBlock.WithWords("MIN", () => texts.GetTextForNumber(balance)).AddWords("MAX", () => texts.GetTextForNumber(amount.Amount)));
    }

    /// <summary>Opens the inspector of the talent points. A plain currency has none.</summary>
    [FromLayout]
    public void OnVisualClicked() =>
        Session.GameSettings.GetTalentTierDescriptorForSKU(m_skuAmt?.ID ?? "", Session.Loader)?.OpenInspector();

    /// <summary>Listens for both, because points of the first tier are a currency and change independently of any hero.</summary>
    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);
    }

    protected override void OnDeactivated()
    {
        m_combatant = null;
        m_skuAmt = null;
    }
}
