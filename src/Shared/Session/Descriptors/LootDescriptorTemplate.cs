namespace MORV.Shared;

/// <summary>Stands for loot that isn't drawn yet: of which rarity it will be, and with how many stars.</summary>
[CreateETLObjectType("lootdescriptor")]
public sealed class LootDescriptorTemplate : DescriptorTemplate
{
    private const int NO_STARS = -1;

    public int m_minStars = NO_STARS;
    public int m_maxStars = NO_STARS;
    [TemplateIDField(typeof(DescriptorTemplate))] public int m_rarityTID;

    public bool HasStars => m_minStars != NO_STARS || m_maxStars != NO_STARS;
}
