namespace MORV.Shared;

/// <summary>Increases the damage that some kinds of attack do to shields.</summary>
public sealed class ShieldDamageBoostTalentComponent : HitTalentComponent<TalentBoostShieldDamageData>
{
    public float m_boostPerc;
    [ReorderableListField] public List<DamageSourceType> m_affectedSources = [];

    protected override void AddTo(TalentBoostShieldDamageData data, TalentInstance talent)
    {
        // This data is kept for the whole skill. If it hits three times, the boost must still be added only once.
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
