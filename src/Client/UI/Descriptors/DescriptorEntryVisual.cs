namespace MORV.Client;

/// <summary>A descriptor in a list of rewards, with its amount. For loot, also its stars and the colour of its rarity.</summary>
public sealed class DescriptorEntryVisual : EntryVisual
{
    [FromLayout] private readonly DescriptorVisual m_descriptorVisual = null!;
    [FromLayout] private readonly SceneObject? m_starsAnchor;
    [FromLayout] private readonly Label? m_starsAmountText, m_starsMinMaxAmountText, m_amountText, m_minMaxAmountText;
    [FromLayout] private readonly List<Image> m_tinted = [];

    /// <summary>The background colour for descriptors without a rarity.</summary>
    [FromLayout] private readonly Color m_plainColor;

    private DescriptorTemplate? m_descriptor;

    public override Animator? Animator => Owner.Get<Animator>();

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        if (displayInfo is not DescriptorDisplayInfo info)
            return;

        Initialize(info.Descriptor);
        AmountLabels.Show(
            m_amountText, m_minMaxAmountText, info.MinAmount, info.MaxAmount, info.IsVariableAmount,
            isShown: info.BalanceDisplay == BalanceDisplayType.On);
        CreateDisplayInfoOverlay(info.GetEntryOverlayTID());
    }

    public void Initialize(DescriptorTemplate? descriptor)
    {
        m_descriptor = descriptor;
        m_descriptorVisual.Initialize(descriptor);

        var loot = descriptor as LootDescriptorTemplate;
        var color = Session.Loader.LoadAsset<DescriptorTemplate>(loot?.m_rarityTID ?? tid.NULL).RarityColor() ?? m_plainColor;
        m_tinted.ForEach(image => image.Color = color);
        m_starsAnchor?.IsActive = loot is { HasStars: true };
        if (loot is { m_minStars: var least, m_maxStars: var most })
            AmountLabels.Show(m_starsAmountText, m_starsMinMaxAmountText, least, most, isRange: least != most);
    }

    public override void DefaultClickAction() => m_descriptor?.OpenInspector();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_descriptor = null;
    }
}
