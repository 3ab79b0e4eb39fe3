namespace MORV.Shared;

/// <summary>The name and appearance of a template.</summary>
public class AppearanceComponent : PolymorphicObject
{
    [TemplateIDField] private readonly int m_visualTID;
    [TemplateIDField] private readonly int m_spriteTID;
    [TemplateIDField] private readonly int m_scaledEntryVisualTID;
    [TemplateIDField] private readonly int m_fixedEntryVisualTID;
    [TemplateIDField] private readonly int m_travelEffectTID;
    [TemplateIDField] private readonly int m_floatTextTID;
    private readonly LocalizationText m_name = new();
    private readonly LocalizationText m_desc = new();

    public int VisualTID => m_visualTID;
    public int SpriteTID => m_spriteTID;
    public int ScaledEntryVisualTID => m_scaledEntryVisualTID;
    public int FixedEntryVisualTID => m_fixedEntryVisualTID;
    public int TravelEffectTID => m_travelEffectTID;
    public int FloatTextTID => m_floatTextTID;
    public LocalizationText Name { get => m_name; init => m_name = value; }
    public LocalizationText Desc { get => m_desc; init => m_desc = value; }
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
