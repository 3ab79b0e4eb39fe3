namespace MORV.Shared;

/// <summary>The rarity of an item or a hero.</summary>
[CreateETLObjectType("raritydescriptor")]
public sealed class RarityDescriptorTemplate : DescriptorTemplate
{
    /// <summary>The levels at which dice of this rarity gain faces.</summary>
    [TemplateIDField(typeof(DieLevelMilestoneTable))] public int m_dieLevelMilestoneTableTID;
}
