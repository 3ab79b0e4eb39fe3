namespace MORV.Client;

/// <summary>A loot box among the rewards, with the stars that its contents will have. A click shows what can be in it.</summary>
public sealed class LootBoxEntryVisual : EntryVisual
{
    [FromLayout] private readonly Label m_starsAmountText = null!, m_starsMinMaxAmountText = null!;
    [FromLayout] private readonly SceneObject m_starsAnchor = null!;
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly Label? m_amount;

    private LootBoxBase? m_lootBox;

    /// <summary>Called on a click instead of showing what can be in the box.</summary>
    public Action<LootBoxEntryVisual>? OverrideClickAction { get; set; }

    public override Animator? Animator => Owner.Get<Animator>();

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker);
        if (displayInfo is AppearanceDisplayInfo info)
            Initialize(info, info.Appearance as LootBoxAppearance);
    }

    public void Initialize(AppearanceDisplayInfo displayInfo, LootBoxAppearance? appearance)
    {
        m_lootBox = displayInfo.OriginalObject as LootBoxBase;
        m_amount.SetWords(() => displayInfo.MaxAmount > 1 ? Session.LocSettings.GetTextForRange(displayInfo.MinAmount, displayInfo.MaxAmount) : "");
        if (appearance is null)
            return;

        var min = appearance.m_minStars;
        var max = appearance.m_maxStars;
        m_starsAnchor.IsActive = (min, max) != (-1, -1);
        AmountLabels.Show(m_starsAmountText, m_starsMinMaxAmountText, min, max, isRange: min != max);
        m_icon.ApplySprite(appearance.SpriteTID);
    }

    public override void DefaultClickAction()
    {
        if (OverrideClickAction is { } click)
            click(this);
        else
            OnScreen.Of<IInspectable>(m_lootBox)?.ShowGenericInspector();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_lootBox = null;
        OverrideClickAction = null;
    }
}
