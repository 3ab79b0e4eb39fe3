namespace MORV.Shared;

/// <summary>A single test of a possible target.</summary>
public abstract class TargetFilter : PolymorphicListEntry
{
    public enum OperatorType { AND, OR }

    /// <summary>How this entry is combined with the next one.</summary>
    private readonly OperatorType m_operator;

    private readonly bool m_not;

    public OperatorType Operator => m_operator;
    public bool Not => m_not;

    public abstract bool PassesFilter(CombatantInstance? caster, CombatantInstance target, CombatTargetData? optionalTargetData);
}

/// <summary>Filters that are combined strictly from left to right: A OR B AND C means (A OR B) AND C. An empty list rejects everybody.</summary>
public sealed class TargetFilterList : PolymorphicListBase<TargetFilter>
{
    public bool PassesFilter(CombatantInstance? caster, CombatantInstance? target, CombatTargetData? optionalTargetData)
    {
        if (target is null || Count == 0)
            return false;

        var passes = true;
        var joining = TargetFilter.OperatorType.AND;
        foreach (var filter in this)
        {
            if (passes == (joining == TargetFilter.OperatorType.AND))
                passes = filter.PassesFilter(caster, target, optionalTargetData) != filter.Not;
            joining = filter.Operator;
        }
        return passes;
    }

    public void FilterList(CombatantInstance? caster, List<CombatantInstance> fighters, CombatTargetData? optionalTargetData)
    {
        if (optionalTargetData is null)
            return;
        for (var i = fighters.Count - 1; i >= 0; i--)
        {
            if (!PassesFilter(caster, fighters[i], optionalTargetData))
                fighters.RemoveAt(i);
        }
    }
}

/// <summary>A list of filters that rules and triggers can share. An empty one accepts everybody.</summary>
[CreateETLObjectType("targetbasefilter")]
public sealed class TargetBaseFilter : TemplateObject
{
    public TargetFilterList m_targetFilters = [];

    public bool PassesFilter(CombatantInstance? caster, CombatantInstance? target, CombatTargetData? optionalTargetData) =>
        m_targetFilters.Count == 0 || m_targetFilters.PassesFilter(caster, target, optionalTargetData);

    public void FilterList(CombatantInstance? caster, List<CombatantInstance> fighters, CombatTargetData? optionalTargetData)
    {
        if (m_targetFilters.Count > 0)
            m_targetFilters.FilterList(caster, fighters, optionalTargetData);
    }
}
