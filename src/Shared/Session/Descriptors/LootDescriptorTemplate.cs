namespace MORV.Shared;

/// <summary>Represents loot that hasn't been drawn yet, with its future rarity and stars.</summary>
[CreateETLObjectType("lootdescriptor")]
public sealed class LootDescriptorTemplate : DescriptorTemplate
{
    private const int NO_STARS = -1;

    public int m_minStars = NO_STARS;
    public int m_maxStars = NO_STARS;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_rarityTID;

    public bool HasStars => m_minStars != NO_STARS || m_maxStars != NO_STARS;
}
