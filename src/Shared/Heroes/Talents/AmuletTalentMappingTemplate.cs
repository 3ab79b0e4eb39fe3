namespace MORV.Shared;

/// <summary>The talents that an amulet may grant for each faction, class and element.</summary>
public sealed class AmuletTalentMappingTemplate : TemplateObject
{
    public List<Entry> m_entries = [];

    /// <summary>Null when the descriptor has none. A single talent takes no draw.</summary>
    public int? DrawTalent(int descriptorTID, RNGContainer rng) => m_entries.Find(entry => entry.m_descriptorTID == descriptorTID)?.m_talentTIDs switch
    {
        null or [] => null,
        [int only] => only,
        var talents => talents[rng.Next(talents.Count)],
    };

    public sealed class Entry
    {
        [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_descriptorTID;
        [TemplateIDField(typeof(TalentTemplate))] public List<int> m_talentTIDs = [];
    }
}
