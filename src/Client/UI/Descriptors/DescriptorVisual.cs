namespace MORV.Client;

/// <summary>Shows a descriptor's icon, name and description, if the layout has a place for them. A click explains the descriptor.</summary>
public class DescriptorVisual : Component, IPointerClick
{
    [FromLayout] private readonly Image? m_icon;
    [FromLayout] private readonly Label? m_name, m_desc;
    [FromLayout] private readonly TooltipArea? m_tooltip;

    /// <summary>Whether the icon is released when this is switched off.</summary>
    [FromLayout] private readonly bool m_clearOnDisable = true;

    /// <summary>Whether to hide this if there is nothing to show. Otherwise it keeps its last content.</summary>
    [FromLayout] private readonly bool m_hideWhenEmpty;

    public DescriptorTemplate? Descriptor { get; private set; }

    public virtual void Initialize(int descriptorTID) => Initialize(Session.Loader.LoadAsset<DescriptorTemplate>(descriptorTID));

    public virtual void Initialize(DescriptorTemplate? descriptor)
    {
        if (descriptor is not null || m_hideWhenEmpty)
            Initialize(descriptor?.UISpriteTID ?? tid.NULL, descriptor?.DisplayName, descriptor?.Description);
        Descriptor = descriptor;
    }

    /// <summary>Shows something that isn't a descriptor, such as a skill or a hero.</summary>
    public void Initialize(int spriteTID, LocalizationText? name, LocalizationText? description = null)
    {
        Descriptor = null;
        if (m_hideWhenEmpty)
            Owner.IsActive = name is not null;
        UpdateIcon(spriteTID);
        m_name.SetText(name);
        m_desc.SetText(description);
        m_tooltip?.Describe(name, description);
    }

    public virtual void UpdateIcon(int spriteTID) => SpriteHelpers.UpdateSprite(m_icon, spriteTID);

    /// <summary>Opens the inspector. For a button in the layout.</summary>
    [PublicAPI]
    public void OnClicked() => Descriptor?.OpenInspector();

    public void OnPointerClick(PointerEvent e) => m_tooltip?.ShowTooltip();

    protected override void OnDeactivated()
    {
        if (m_clearOnDisable)
            SpriteHelpers.ClearSprite(m_icon);
    }
}
