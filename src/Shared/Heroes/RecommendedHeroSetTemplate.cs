namespace MORV.Shared;

/// <summary>The heroes that do well against a wave or in an activity; the description says why.</summary>
[CreateETLObjectType("recommendedheroset")]
public sealed class RecommendedHeroSetTemplate : DescriptorTemplate
{
    [TemplateIDField(typeof(CombatantTemplate))] public List<int> m_heroes = [];

    public IReadOnlyList<int> Heroes => m_heroes;
}
