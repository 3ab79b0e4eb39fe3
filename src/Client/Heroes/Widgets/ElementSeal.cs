namespace MORV.Client;

/// <summary>The round seal of an element, drawn by the theme.</summary>
public sealed class ElementSeal : DescriptorVisual
{
    public override void Initialize(DescriptorTemplate? descriptor)
    {
        base.Initialize(descriptor);
        Owner.Get<Image>()!.Style = $"element {descriptor?.name}";
    }
}
