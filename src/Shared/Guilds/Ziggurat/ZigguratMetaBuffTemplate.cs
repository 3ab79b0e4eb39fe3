namespace MORV.Shared;

/// <summary>What makes the enemies of a run's second stage harder. Each run draws one.</summary>
[CreateETLObjectType("zigguratmetabuff")]
public sealed class ZigguratMetaBuffTemplate : TemplateObject
{
    public AppearanceComponent? m_appearance;
    public ZigguratMetaBuffTypeComponent? m_buffType;

    public AppearanceComponent? Appearance => m_appearance;
    public ZigguratMetaBuffTypeComponent? BuffType => m_buffType;

    public void GetStartingAddStats(List<AddedStatsData> outList) => m_buffType?.GetStartingAddStats(outList);

    public override void Check(ContentReport report)
    {
        if (m_buffType is null)
            report.Error(this, nameof(m_buffType), "says what it does");
    }
}

public abstract class ZigguratMetaBuffTypeComponent : PolymorphicObject
{
    /// <summary>What its enemies have from the start.</summary>
    public virtual void GetStartingAddStats(List<AddedStatsData> outList)
    {
    }
}

/// <summary>Who is left alone grows stronger: once when two still stand, and once more when one does.</summary>
public sealed class ZigguratEmpowermentMetaBuff : ZigguratMetaBuffTypeComponent
{
    /// <summary>0.25 is a quarter of its full health.</summary>
    public float m_additionalHealth = 0.25f;
    [ReorderableListField] public List<AddedStatsData> m_addedStats = [];

    public float AdditionalHealth => m_additionalHealth;
}

/// <summary>The beaten get up again, until all of them lie at the same time.</summary>
public sealed class ZigguratLingeringAfterlifeMetaBuff : ZigguratMetaBuffTypeComponent
{
    /// <summary>After so many seconds.</summary>
    public float m_resurrectTime;

    public float ResurrectTime => m_resurrectTime;
}

/// <summary>They are tougher from the start, but what hurts one of them hurts them all.</summary>
public sealed class ZigguratVitalLinkMetaBuff : ZigguratMetaBuffTypeComponent
{
    [ReorderableListField] public List<AddedStatsData> m_startingStats = [];

    /// <summary>The part of one enemy's loss that each of the others feels. It never kills.</summary>
    public float m_sharedDamage = 0.25f;
}
