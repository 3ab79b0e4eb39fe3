namespace MORV.Shared;

/// <summary>Turns the fighters of a battle into targets: filters say who may be one, a policy says who is.</summary>
[CreateETLObjectType("targetingrule")]
public sealed class TargetingRule : TemplateObject
{
    public enum TeamTarget { Allies, Enemies, Ignore }

    public TeamTarget m_teamTarget;
    [TemplateIDField(typeof(TargetBaseFilter))] public int m_baseFilter;

    /// <summary>A target carries all of these, itself or on an augment.</summary>
    [TemplateIDField(typeof(DescriptorTemplate))] public List<int> m_descriptorTIDs = [];

    /// <summary>Without one, all who pass the filters are targets.</summary>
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
                if (fighters[i].Template?.m_descriptorTIDs.Contains(descriptorTID) != true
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
