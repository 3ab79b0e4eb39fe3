namespace MORV.Client;

/// <summary>Anything that can be picked for a slot. By default, a click does nothing.</summary>
public sealed class BuildAnOfferInventoryEntryVisual : CurrencyEntry
{
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly Label? m_name, m_amount;
    [FromLayout] private readonly SceneObject? m_amountAnchor;

    private CatalogEntry? m_catalogEntry;
    private MORVDisplayInfo? m_displayInfo;

    public CatalogEntry? CatalogEntry => m_catalogEntry;
    public MORVDisplayInfo? DisplayInfo => m_displayInfo;

    public void Initialize(CatalogEntry catalogEntry, MORVDisplayInfo displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction)
    {
        m_catalogEntry = catalogEntry;
        Initialize(displayInfo, uiMarker, overrideClickAction);
    }

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        m_displayInfo = displayInfo as MORVDisplayInfo;
        m_icon.ApplySprite(m_displayInfo?.SpriteTID ?? tid.NULL);
        m_name.SetText(m_displayInfo?.Name);
        m_amountAnchor?.IsActive = m_displayInfo?.MaxAmount > 1;
        m_amount.SetMadlibArgs("AMT", m_displayInfo?.MaxAmount ?? 0);
    }

    public override void DefaultClickAction()
    {
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_catalogEntry = null;
        m_displayInfo = null;
    }
}
