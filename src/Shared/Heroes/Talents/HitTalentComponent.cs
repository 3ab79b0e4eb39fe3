namespace MORV.Shared;

/// <summary>
/// A talent that changes a hit while it is worked out: it leaves a record in the action, which the equations read.
/// </summary>
public abstract class HitTalentComponent<TData> : TalentBehaviorComponent, IHasTriggers where TData : EventData, new()
{
    public RuneTrigger? m_trigger;

    public RuneTrigger? Triggers => m_trigger;

    public sealed override bool ExecuteTalent(
        TalentInstance talent, CombatantInstance? optionalPrimary, SkillActionInstanceInfo? optionalContext)
    {
        if (optionalContext is null || m_trigger?.ShouldActivate(talent.Participant) != true)
            return false;
        AddTo(optionalContext.Participant.GetOrCreateDataByType<TData>(), talent);
        talent.LogUse();
        return true;
    }

    protected abstract void AddTo(TData data, TalentInstance talent);
}
