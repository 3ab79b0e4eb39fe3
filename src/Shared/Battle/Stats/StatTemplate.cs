namespace MORV.Shared;

/// <summary>A number that every fighter has, and how screens format it.</summary>
[CreateETLObjectType("stat")]
public class StatTemplate : DescriptorTemplate
{
    public enum StatVariableType { FloatStat, IntStat, Percentage0_100Stat, Percentage0_1Stat }

    public StatVariableType m_statType;
    public bool m_hideInStatLists;
}
