namespace MORV.Shared;

/// <summary>Shows a descriptor.</summary>
public class DescriptorDisplayInfo(DescriptorTemplate descriptor) : MORVDisplayInfo(descriptor)
{
    public DescriptorTemplate Descriptor { get; } = descriptor;

    public override int SpriteTID => Descriptor.m_uiSpriteTID;
    public override int ScaledEntryVisualTID => Descriptor.m_scaledEntryVisualTID;
    public override int FixedEntryVisualTID => Descriptor.m_fixedEntryVisualTID;
    public override int TravelEffectTID => Descriptor.m_travelEffectTID;
    public override int FloatTextTID => Descriptor.m_floatTextTID;
    public override LocalizationText? Name => Descriptor.DisplayName;
    public override LocalizationText? Description => Descriptor.Description;
}
