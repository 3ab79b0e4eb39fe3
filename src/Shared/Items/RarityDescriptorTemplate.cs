namespace MORV.Shared;

/// <summary>How rare something is.</summary>
[CreateETLObjectType("raritydescriptor")]
public sealed class RarityDescriptorTemplate : DescriptorTemplate
{
    /// <summary>At which levels dice of this rarity gain faces.</summary>
    [TemplateIDField(typeof(DieLevelMilestoneTable))] public int m_dieLevelMilestoneTableTID;
}
