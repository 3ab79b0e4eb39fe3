namespace MORV.Client;

/// <summary>The picture of a currency, or the entry that the currency has instead.</summary>
public sealed class PriceIcon : Component, IPrice
{
    [FromLayout] private readonly SceneObject? m_currencyIconAnchor, m_currencyEntryAnchor;
    [FromLayout] private readonly Image? m_currencyIcon;

    private CurrencyTemplate? m_currencyTemplate;
    private string? m_currencyID;
    private int m_amount;
    private CurrencyEntry? m_currencyEntry;

    string? IPrice.Currency => m_currencyID;

    /// <summary>
    /// Only set for gems, which are so scarce that players have to notice when a price changes. With gold, they buy one upgrade after
    /// another, and expect each to cost a little more.
    /// </summary>
    int IPrice.Amount => m_currencyID == AccountingHelpers.GEMS_CURRENCY ? m_amount : 0;

    /// <param name="currencyID">Null for that of the template.</param>
    /// <param name="amount">The price that is shown beside the picture.</param>
    public void Initialize(CurrencyTemplate? template, string? currencyID = null, int amount = 0)
    {
        m_amount = amount;
        m_currencyTemplate = template;
        m_currencyID = string.IsNullOrEmpty(currencyID) ? template?.ProductID : currencyID;
        var appearance = template?.Appearance;
        if (GuildDescriptorTID is { } descriptorTID)
            ShowIcon(Session.Loader.LoadAsset<DescriptorTemplate>(descriptorTID)?.UISpriteTID ?? tid.NULL);
        else if (appearance is CurrencyAppearanceComponent { ResourceEntryVisualTID: not tid.NULL } && m_currencyEntryAnchor is not null)
            RecreateCurrencyEntry();
        else
            ShowIcon(appearance?.SpriteTID ?? tid.NULL);
    }

    public void HideIcon() => m_currencyIcon?.Owner.IsActive = false;

    /// <summary>Shows the currency's own entry in place of the picture.</summary>
    public void RecreateCurrencyEntry()
    {
        ReleaseCurrencyEntry();
        var entryTID = (m_currencyTemplate?.Appearance as CurrencyAppearanceComponent)?.ResourceEntryVisualTID ?? tid.NULL;
        if (GameObjectPool.GetFromPool<CurrencyEntry>(entryTID, m_currencyEntryAnchor) is not { } entry)
            return;

        m_currencyIconAnchor?.IsActive = false;
        m_currencyEntryAnchor?.IsActive = true;
        SpriteHelpers.ClearSprite(m_currencyIcon);
        entry.Owner.IsActive = true;
        entry.ObjectTransform.FullReset();
        entry.Initialize(m_currencyTemplate, 0, BalanceDisplayType.Off, showAmtOnly: true);
        m_currencyEntry = entry;
    }

    protected override void OnDeactivated()
    {
        SpriteHelpers.ClearSprite(m_currencyIcon);
        ReleaseCurrencyEntry();
    }

    /// <summary>The descriptor of the two amounts that belong to a guild and aren't currencies; null for everything else.</summary>
    private int? GuildDescriptorTID => m_currencyID switch
    {
        AccountingHelpers.GUILD_ACTIVITY_POINTS_SKU => Session.GuildSettings.ActivityPointDescriptorTID,
        AccountingHelpers.GUILD_XP_SKU => Session.GuildSettings.GuildXPDescriptorTID,
        _ => null,
    };

    private void ShowIcon(int spriteTID)
    {
        ReleaseCurrencyEntry();
        m_currencyIconAnchor?.IsActive = m_currencyTemplate is not null;
        m_currencyEntryAnchor?.IsActive = false;
        m_currencyIcon?.Owner.IsActive = m_currencyTemplate is not null;
        SpriteHelpers.UpdateSprite(m_currencyIcon, spriteTID);
    }

    private void ReleaseCurrencyEntry()
    {
        GameObjectPool.ReleaseToPool(m_currencyEntry);
        m_currencyEntry = null;
    }
}
