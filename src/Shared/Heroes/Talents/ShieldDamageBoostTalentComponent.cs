namespace MORV.Shared;

/// <summary>Makes some kinds of damage wear shields down faster.</summary>
public sealed class ShieldDamageBoostTalentComponent : HitTalentComponent<TalentBoostShieldDamageData>
{
    public float m_boostPerc;
    [ReorderableListField] public List<DamageSourceType> m_affectedSources = [];

    protected override void AddTo(TalentBoostShieldDamageData data, TalentInstance talent)
    {
        // The record outlives a single hit: a skill that hits thrice must not get the boost thrice.
        if (!data.TalentSources.Add(talent))
            return;
        data.ShieldDamageBoostPerc += m_boostPerc;
        data.AffectedSources.AddRange([.. m_affectedSources.Except(data.AffectedSources)]);
    }
}

public sealed class TalentBoostShieldDamageData : EventData
{
    public float ShieldDamageBoostPerc { get; set; }
    public List<DamageSourceType> AffectedSources { get; } = [];
    public HashSet<TalentInstance> TalentSources { get; } = [];
}
