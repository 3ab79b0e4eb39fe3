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
        // A foe who strikes back in the owner's turn gets nothing out of it.
        if (optionalContext?.Caster?.CurrentTeam != talent.Owner.CurrentTeam || m_trigger?.ShouldActivate(talent.Participant) != true)
            return false;
        AddTo(optionalContext!.Participant.GetOrCreateDataByType<TData>(), talent);
        talent.LogUse();
        return true;
    }

    protected abstract void AddTo(TData data, TalentInstance talent);
}
