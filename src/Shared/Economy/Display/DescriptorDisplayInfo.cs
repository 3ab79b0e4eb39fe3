namespace MORV.Shared;

/// <summary>Shows a descriptor.</summary>
public class DescriptorDisplayInfo(DescriptorTemplate descriptor) : MORVDisplayInfo(descriptor)
{
    public DescriptorTemplate Descriptor { get; } = descriptor;

    public override int SpriteTID => Descriptor.UISpriteTID;
    public override int ScaledEntryVisualTID => Descriptor.ScaledEntryVisualTID;
    public override int FixedEntryVisualTID => Descriptor.FixedEntryVisualTID;
    public override int TravelEffectTID => Descriptor.TravelEffectTID;
    public override int FloatTextTID => Descriptor.FloatTextTID;
    public override LocalizationText? Name => Descriptor.DisplayName;
    public override LocalizationText? Description => Descriptor.Description;
}
