namespace MORV.Shared;

/// <summary>Makes the enemies in the second stage of a run stronger. One of these is randomly chosen for each run.</summary>
[CreateETLObjectType("zigguratmetabuff")]
public sealed class ZigguratMetaBuffTemplate : TemplateObject
{
    private readonly AppearanceComponent? m_appearance;
    private readonly ZigguratMetaBuffTypeComponent? m_buffType;

    public AppearanceComponent? Appearance => m_appearance;
    public ZigguratMetaBuffTypeComponent? BuffType => m_buffType;

    public void GetStartingAddStats(List<AddedStatsData> outList) => m_buffType?.GetStartingAddStats(outList);

    public override void Check(ContentReport report)
    {
        if (m_buffType is null)
            report.Error(this, nameof(m_buffType), "is missing; it defines what the buff does");
    }
}

public abstract class ZigguratMetaBuffTypeComponent : PolymorphicObject
{
    /// <summary>Adds the stat changes that the enemies have from the start.</summary>
    public virtual void GetStartingAddStats(List<AddedStatsData> outList)
    {
    }
}

/// <summary>Strengthens the remaining enemies when only two are left, and again when only one is.</summary>
public sealed class ZigguratEmpowermentMetaBuff : ZigguratMetaBuffTypeComponent
{
    /// <summary>The health that they gain, as a fraction of their full health.</summary>
    private readonly float m_additionalHealth = 0.25f;
    [ReorderableListField] public List<AddedStatsData> m_addedStats = [];

    public float AdditionalHealth => m_additionalHealth;
}

/// <summary>Revives defeated enemies, unless all of them are defeated at the same time.</summary>
public sealed class ZigguratLingeringAfterlifeMetaBuff : ZigguratMetaBuffTypeComponent
{
    /// <summary>How many seconds after its defeat an enemy is revived.</summary>
    private readonly float m_resurrectTime;

    public float ResurrectTime => m_resurrectTime;
}

/// <summary>Makes the enemies tougher from the start, but damage to one of them also affects the others.</summary>
public sealed class ZigguratVitalLinkMetaBuff : ZigguratMetaBuffTypeComponent
{
    [ReorderableListField] public List<AddedStatsData> m_startingStats = [];

    /// <summary>The fraction of an enemy's lost health that each of the others loses, too. This never kills them.</summary>
    public float m_sharedDamage = 0.25f;
}
