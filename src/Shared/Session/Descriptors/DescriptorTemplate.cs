namespace MORV.Shared;

/// <summary>A tag for heroes, items and augments, such as a class or a rarity, together with its appearance.</summary>
[CreateETLObjectType("descriptor")]
public class DescriptorTemplate : TemplateObject, ICreatesDisplayInfo
{
    private readonly LocalizationText? m_displayName;
    private readonly LocalizationText? m_description;
    [TemplateIDField] private readonly int m_uiSpriteTID;
    [TemplateIDField] private readonly int m_scaledEntryVisualTID;
    [TemplateIDField] private readonly int m_fixedEntryVisualTID;
    [TemplateIDField] private readonly int m_travelEffectTID;
    [TemplateIDField] private readonly int m_floatTextTID;
    private readonly int m_sortPriority;

    /// <summary>The SKU, if the descriptor represents something that can be granted.</summary>
    private readonly string m_productID = "";

    public LocalizationText? DisplayName => m_displayName;
    public LocalizationText? Description => m_description;
    public int UISpriteTID => m_uiSpriteTID;
    public int ScaledEntryVisualTID => m_scaledEntryVisualTID;
    public int FixedEntryVisualTID => m_fixedEntryVisualTID;
    public int TravelEffectTID => m_travelEffectTID;
    public int FloatTextTID => m_floatTextTID;
    public int SortPriority => m_sortPriority;
    public string ProductID => m_productID;

    /// <summary>Creates the display info of a descriptor, or returns null if there is none with this id.</summary>
    public static MORVDisplayInfo? GetDisplayInfoFromTemplate(AssetLoader loader, int descriptorTID) =>
        loader.LoadAsset<DescriptorTemplate>(descriptorTID)?.CreateDisplayInfo(1);

    public MORVDisplayInfo CreateDisplayInfo(int amount, BalanceDisplayType balanceDisplay = BalanceDisplayType.Default) =>
        CreateDisplayInfo(amount, amount, balanceDisplay);

    public virtual MORVDisplayInfo CreateDisplayInfo(int minAmount, int maxAmount, BalanceDisplayType balanceDisplay) =>
        new DescriptorDisplayInfo(this).Showing(minAmount, maxAmount, balanceDisplay);
}

/// <summary>An element. Each element is strong against the next one, in a circle.</summary>
[CreateETLObjectType("elementdescriptor")]
public sealed class ElementDescriptorTemplate : DescriptorTemplate
{
    [TemplateIDField] private readonly int m_backgroundSpriteTID;

    public int BackgroundSpriteTID => m_backgroundSpriteTID;
}

/// <summary>A faction of heroes.</summary>
[CreateETLObjectType("factiondescriptor")]
public sealed class FactionDescriptorTemplate : DescriptorTemplate
{
    [TemplateIDField] private readonly int m_backgroundSpriteTID;

    public int BackgroundSpriteTID => m_backgroundSpriteTID;
}
