namespace MORV.Shared;

/// <summary>Makes critical hits more likely or more powerful.</summary>
public sealed class CritModTalentComponent : HitTalentComponent<TalentCritModData>
{
    public float m_chanceMod;
    public float m_damageMod;
    public float m_damageModMinimum;

    protected override void AddTo(TalentCritModData data, TalentInstance talent)
    {
        data.TalentCritChanceMod += m_chanceMod;
        data.TalentCritDamageMod += m_damageMod;
        data.TalentCritDamageModMinimum = Math.Max(data.TalentCritDamageModMinimum, m_damageModMinimum);
    }
}

public sealed class TalentCritModData : EventData
{
    public float TalentCritChanceMod { get; set; }
    public float TalentCritDamageMod { get; set; }
    public float TalentCritDamageModMinimum { get; set; }
}
