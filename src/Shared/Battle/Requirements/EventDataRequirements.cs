namespace MORV.Shared;

/// <summary>Compares a number from one type of event data.</summary>
public abstract class EventDataRequirement<TData, T> : ReqNumericT<T> where TData : EventData where T : struct, INumber<T>
{
    public override bool ValidateRequirement(EventParticipant participant) => GetNumericArgument(participant) is not null;

    protected sealed override T? GetNumericArgument(EventParticipant participant) =>
        participant.GetDataByType<TData>() is { } data ? Measure(data) : null;

    protected abstract T? Measure(TData data);
}

/// <summary>Compares the level or rank of the fighter who is being created.</summary>
public sealed class CombatCombatantProgressRequirement : EventDataRequirement<CombatantProgressionEventData, int>
{
    public ProgressionType m_progressionType;

    protected override int? Measure(CombatantProgressionEventData data) =>
        m_progressionType == ProgressionType.None ? null : data.SaveData?.GetProgress(m_progressionType);
}

/// <summary>Compares the fraction of its health with which the fighter is created.</summary>
public sealed class CombatantStartingHealthPercentRequirement : EventDataRequirement<CombatantStartingHealthEventData, float>
{
    protected override float? Measure(CombatantStartingHealthEventData data) => data.StartingHealth;
}

/// <summary>Compares the number of critical hits by the current skill so far.</summary>
public sealed class CriticalHitCountRequirement : EventDataRequirement<SkillDamageRecord, int>
{
    protected override int? Measure(SkillDamageRecord data) => data.CriticalHitCount;
}

/// <summary>Compares the number of hits by the current skill so far.</summary>
public sealed class TotalHitCountRequirement : EventDataRequirement<SkillDamageRecord, int>
{
    protected override int? Measure(SkillDamageRecord data) => data.TotalHitCount;
}

/// <summary>Compares how much the current skill has healed beyond full health.</summary>
public sealed class SurplusHealingAmountRequirement : EventDataRequirement<SkillDamageRecord, float>
{
    protected override float? Measure(SkillDamageRecord data) => data.SurplusHealing;
}

/// <summary>Passes if a certain earlier action of the same skill was carried out.</summary>
public sealed class ActionIndexActivatedRequirement : Requirement
{
    public int m_actionIndex;

    public override bool ValidateRequirement(EventParticipant participant) => GetContext(participant) is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        GetContext(participant)?.WasActionActivated(m_actionIndex) == true;

    private static SkillActionInstanceInfo? GetContext(EventParticipant participant) =>
        participant.GetDataByType<SkillActionInstanceInfoEventData>()?.InstanceInfo;
}
