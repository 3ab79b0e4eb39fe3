namespace MORV.Client;

/// <summary>Tells the player that the capacity for a currency has increased.</summary>
public sealed class CapacityIncreaseEntry : Component
{
    [FromLayout] private readonly Label m_text = null!;
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly TooltipArea m_tooltip = null!;

    public CurrencyTemplate? CurrencyTemplate { get; private set; }

    public void Initialize(string currencyID, int previous, int current)
    {
        CurrencyTemplate = Session.GetCurrencyTemplate(currencyID);
        UpdateCurrencyIcon();
        m_tooltip.Describe(CurrencyTemplate?.Appearance?.Name, CurrencyTemplate?.Appearance?.Desc);
        m_text.SetText("UI_ROOM_FOR_MORE", new MadlibBlock()
            .AddWords("OLD", () => Session.LocSettings.GetTextForNumber(previous))
            .AddWords("NEW", () => Session.LocSettings.GetTextForNumber(current)));
    }

    public void UpdateCurrencyIcon() => SpriteHelpers.UpdateSprite(m_icon, CurrencyTemplate?.Appearance?.SpriteTID ?? tid.NULL);

    [FromLayout]
    public void OnEntryClicked() => OnScreen.Of<IInspectable>(CurrencyTemplate)?.ShowGenericInspector();

    protected override void OnDeactivated()
    {
        SpriteHelpers.ClearSprite(m_icon);
        CurrencyTemplate = null;
    }
}
