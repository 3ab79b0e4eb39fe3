namespace MORV.Shared;

/// <summary>Heroes who are recommended against a wave or in an activity. The description explains why.</summary>
[CreateETLObjectType("recommendedheroset")]
public sealed class RecommendedHeroSetTemplate : DescriptorTemplate
{
    [TemplateIDField(typeof(CombatantTemplate))] private readonly List<int> m_heroes = [];

    public IReadOnlyList<int> Heroes => m_heroes;
}
