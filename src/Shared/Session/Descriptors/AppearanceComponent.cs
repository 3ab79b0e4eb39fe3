namespace MORV.Shared;

/// <summary>The name and appearance of a template.</summary>
public class AppearanceComponent : PolymorphicObject
{
    [TemplateIDField] public int m_visualTID;
    [TemplateIDField] public int m_spriteTID;
    [TemplateIDField] public int m_scaledEntryVisualTID;
    [TemplateIDField] public int m_fixedEntryVisualTID;
    [TemplateIDField] public int m_travelEffectTID;
    [TemplateIDField] public int m_floatTextTID;
    public LocalizationText m_name = new();
    public LocalizationText m_desc = new();

    public int VisualTID => m_visualTID;
    public int SpriteTID => m_spriteTID;
    public int ScaledEntryVisualTID => m_scaledEntryVisualTID;
    public int FixedEntryVisualTID => m_fixedEntryVisualTID;
    public int TravelEffectTID => m_travelEffectTID;
    public int FloatTextTID => m_floatTextTID;
    public LocalizationText Name => m_name;
    public LocalizationText Desc => m_desc;
}

/// <summary>Something that can be shown.</summary>
public interface IHasAppearance
{
    AppearanceComponent? Appearance { get; }
}

/// <summary>Something that is classified by descriptors.</summary>
public interface IHasDescriptors
{
    IReadOnlyList<int> DescriptorTIDs { get; }
}
