namespace MORV.Shared;

/// <summary>The talents that an amulet can have for each faction, class and element.</summary>
[CreateETLObjectType("amulettalentmapping")]
public sealed class AmuletTalentMappingTemplate : TemplateObject
{
    [ReorderableListField] public List<Entry> m_entries = [];

    /// <summary>Returns null if there are no talents for the descriptor. If there is only one, no random number is drawn.</summary>
    public int? DrawTalent(int descriptorTID, RNGContainer rng)
    {
        if (m_entries.Find(entry => entry.m_descriptorTID == descriptorTID) is not { m_talentTIDs: [_, ..] talents })
            return null;
        return talents.Count == 1 ? talents[0] : talents[rng.Next(talents.Count)];
    }

    public sealed class Entry : AutoPropertyBase
    {
        [TemplateIDField(typeof(DescriptorTemplate), Required = true)] public int m_descriptorTID;
        [TemplateIDField(typeof(TalentTemplate))] public List<int> m_talentTIDs = [];
    }
}
