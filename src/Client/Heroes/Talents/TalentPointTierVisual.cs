namespace MORV.Client;

/// <summary>What a hero has of one kind of thread, or a price against it.</summary>
public sealed class TalentPointTierVisual : DescriptorTooltipEmitter
{
    private readonly Image m_icon = null!;
    private readonly Label m_text = null!;

    private TalentPointTierDescriptor? m_tier;

    public override int DescriptorTID => m_tier?.TID ?? tid.NULL;

    /// <param name="skuAmt">Talent points, or a currency; its amount counts only for a cost.</param>
    public void Initialize(CombatantSaveData hero, SKUAmount skuAmt, bool isCost)
    {
        var session = GameManager.Session;
        int balance = session.ItemFactory.GetCreator<TalentPointCreator>(skuAmt.ID) is { } points
            ? hero.GetTalentPoints(points.GetTier(session.Loader))
            : session.GetBalance(skuAmt.ID);
        m_tier = session.GameSettings.GetTalentTierDescriptorForSKU(skuAmt.ID, session.Loader);
        m_icon.ApplySprite(m_tier?.UISpriteTID ?? CurrencyHelpers.GetSpriteTIDForCurrency(skuAmt.ID));

        m_text.SetWords(() => session.LocSettings.GetTextForNumber(balance));
        if (!isCost)
            return;
        m_text.SetText("UI_HAVE_AND_NEED", MadlibBlock.With("CUR", balance).AddArg("AMT", skuAmt.Amount));
        m_text.Color = Theme.Color(balance < skuAmt.Amount ? "danger" : "ink");
    }

    /// <summary>A plain currency has no card.</summary>
    public override void Refresh()
    {
        if (m_tier is null)
            HideTooltip();
        else
            base.Refresh();
    }
}
