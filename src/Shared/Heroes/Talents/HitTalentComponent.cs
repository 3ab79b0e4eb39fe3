namespace MORV.Shared;

/// <summary>
/// A talent that changes a hit while it is being calculated. It stores its data in the action's context, where the equations read it.
/// </summary>
public abstract class HitTalentComponent<TData> : TalentBehaviorComponent, IHasTriggers where TData : EventData, new()
{
    public RuneTrigger? m_trigger;

    public RuneTrigger? Triggers => m_trigger;

    public sealed override bool ExecuteTalent(
        TalentInstance talent, CombatantInstance? optionalPrimary, SkillActionInstanceInfo? optionalContext)
    {
        // The talent has no effect on an enemy who strikes back during the owner's turn.
        if (optionalContext?.Caster?.CurrentTeam != talent.Owner.CurrentTeam || m_trigger?.ShouldActivate(talent.Participant) != true)
            return false;
        AddTo(optionalContext!.Participant.GetOrCreateDataByType<TData>(), talent);
        talent.LogUse();
        return true;
    }

    protected abstract void AddTo(TData data, TalentInstance talent);
}
