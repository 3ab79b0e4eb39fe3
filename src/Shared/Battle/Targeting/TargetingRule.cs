namespace MORV.Shared;

/// <summary>Selects targets from the fighters of a battle. Filters decide who can be one, and a policy who is.</summary>
[CreateETLObjectType("targetingrule")]
public sealed class TargetingRule : TemplateObject
{
    public enum TeamTarget { Allies, Enemies, Ignore }

    public TeamTarget m_teamTarget;
    [TemplateIDField(typeof(TargetBaseFilter))] public int m_baseFilter;

    /// <summary>Targets must have all of these descriptors, either themselves or through an augment.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

    /// <summary>If null, everybody who passes the filters is a target.</summary>
    public TargetSelectionPolicy? m_targetSelectionPolicy;

    public void FilterList(GameSession session, CombatantInstance? caster, List<CombatantInstance> fighters, CombatTargetData? targetData)
    {
        if (m_teamTarget != TeamTarget.Ignore)
        {
            var settings = session.CombatSettings;
            (m_teamTarget == TeamTarget.Allies ? settings.m_alliesFilter : settings.m_enemiesFilter)
                .FilterList(caster, fighters, targetData);
        }
        session.Loader.LoadAsset<TargetBaseFilter>(m_baseFilter)?.FilterList(caster, fighters, targetData);

        foreach (var descriptorTID in m_descriptorTIDs)
        {
            for (var i = fighters.Count - 1; i >= 0; i--)
            {
                if (fighters[i].Template?.DescriptorTIDs.Contains(descriptorTID) != true
                    && !fighters[i].HasAugmentOfType(descriptorTID))
                    fighters.RemoveAt(i);
            }
        }
    }

    public void SelectTargets(
        GameSession session, CombatantInstance? caster, IHasSkillActions? skill, CombatTargetSelector selector,
        CombatTargetData? otherTargetData, List<CombatantInstance> candidates)
    {
        if (caster is { Combat: not null })
            m_targetSelectionPolicy?.SelectTargets(new TargetChoice(session, skill, selector, caster, otherTargetData), candidates);
    }
}
