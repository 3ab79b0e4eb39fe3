namespace MORV.Client;

/// <summary>Shows an element in front of its landscape.</summary>
public sealed class ElementVisual : DescriptorVisual
{
    [FromLayout] private readonly Image m_backgroundIcon = null!;

    public override void Initialize(DescriptorTemplate? descriptor)
    {
        base.Initialize(descriptor);
        if (descriptor is ElementDescriptorTemplate element)
            m_backgroundIcon.ApplySprite(element.BackgroundSpriteTID);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        SpriteHelpers.ClearSprite(m_backgroundIcon);
    }
}
