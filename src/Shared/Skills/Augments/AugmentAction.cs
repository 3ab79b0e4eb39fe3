namespace MORV.Shared;

/// <summary>The times at which an augment can act.</summary>
public enum AugmentMoment { Apply, TurnStart, TurnEnd, Remove, DamageReceived, PostSkill, DamageOrDeath }

/// <summary>The actions of an augment at a particular time. They are always executed, regardless of their chances and requirements.</summary>
public abstract class AugmentAction(AugmentMoment moment, string argPrefix) : PolymorphicListEntry
{
    public SkillActionList m_actions = [];

    public AugmentMoment Moment => moment;

    public void InitializeActions(AugmentInstance augment)
    {
        foreach (var action in m_actions)
            action.Init(augment);
    }

    public void ExecuteActions(AugmentInstance augment)
    {
        foreach (var action in m_actions)
            action.Execute(augment);
    }

    public void InvertActions(AugmentInstance augment)
    {
        foreach (var action in m_actions)
            action.Invert(augment);
    }

    public void CleanUpActions(AugmentInstance augment)
    {
        foreach (var action in m_actions)
            action.CleanUp(augment);
    }

    public void GenerateArgDict(GameSession session, ProgressionSaveData? progress, Dictionary<string, object> args,
        AugmentInstance? instance)
    {
        m_actions.GenerateArgDict(session, progress, args, argPrefix);
        m_actions.GenerateExecuteArgDict(instance, args, argPrefix);
    }
}

/// <summary>All actions of an augment.</summary>
public sealed class AugmentActionList : PolymorphicListBase<AugmentAction>
{
    public bool Has(AugmentMoment moment)
    {
        foreach (var group in this)
        {
            if (group.Moment == moment)
                return true;
        }
        return false;
    }
}

/// <summary>Executed when the augment is applied, and reverted when it is removed for any reason.</summary>
public sealed class OnApplyAugmentAction() : AugmentAction(AugmentMoment.Apply, "ApplySkill.");

/// <summary>Executed at the start of each of the holder's turns.</summary>
public sealed class OnExecuteAugmentAction() : AugmentAction(AugmentMoment.TurnStart, "ExecuteSkill.");

/// <summary>Executed at the end of each of the holder's turns.</summary>
public sealed class OnTurnEndAugmentAction() : AugmentAction(AugmentMoment.TurnEnd, "ExecuteSkill.");

/// <summary>Executed when the augment runs out or its holder dies, but not when it is replaced or moved.</summary>
public sealed class OnRemoveAugmentAction() : AugmentAction(AugmentMoment.Remove, "RemoveSkill.");

/// <summary>
/// Executed when the holder is hit by a fighter. The holder is the caster of these actions, and the attacker is the primary target.
/// </summary>
public sealed class OnDamageReceivedAugmentAction() : AugmentAction(AugmentMoment.DamageReceived, "OnDamageReceivedPostSkill.");

/// <summary>Executed after a skill that has damaged the holder. The primary target is the fighter whose turn it is.</summary>
public sealed class DamageReceivedPostSkillAugmentAction() : AugmentAction(AugmentMoment.PostSkill, "DamageReceivedPostSkill.");

/// <summary>
/// Makes the augment's <see cref="DamageReceivedPostSkillAugmentAction"/> run once more, even if the holder has died. Its own actions are
/// never executed.
/// </summary>
public sealed class OnDamageOrDeathAugmentAction() : AugmentAction(AugmentMoment.DamageOrDeath, "OnDamageOrDeathSkill.");
