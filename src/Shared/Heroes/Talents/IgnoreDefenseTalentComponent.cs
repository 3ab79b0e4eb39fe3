namespace MORV.Shared;

/// <summary>Makes hits ignore a fraction of the target's defence.</summary>
public sealed class IgnoreDefenseTalentComponent : HitTalentComponent<TalentIgnoreDefData>
{
    public float m_ignoreDefensePerc;

    protected override void AddTo(TalentIgnoreDefData data, TalentInstance talent) => data.IgnoreDefensePerc += m_ignoreDefensePerc;
}

public sealed class TalentIgnoreDefData : EventData
{
    public float IgnoreDefensePerc { get; set; }
}
