namespace MORV.Shared;

/// <summary>The moments at which an effect can act.</summary>
public enum AugmentMoment { Apply, TurnStart, TurnEnd, Remove, DamageReceived, PostSkill, DamageOrDeath }

/// <summary>What an effect does at one moment. Its actions always run: their chances and requirements aren't asked.</summary>
public abstract class AugmentAction(AugmentMoment moment, string argPrefix) : PolymorphicListEntry
{
    public SkillActionList m_actions = [];

    public AugmentMoment Moment => moment;

    public void GenerateArgDict(GameSession session, ProgressionSaveData? progress, Dictionary<string, object> args,
        AugmentInstance? instance)
    {
        m_actions.GenerateArgDict(session, progress, args, argPrefix);
        m_actions.GenerateExecuteArgDict(instance, args, argPrefix);
    }
}

/// <summary>All that an effect does.</summary>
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

/// <summary>When the effect arrives; undone when it leaves, in whatever way.</summary>
public sealed class OnApplyAugmentAction() : AugmentAction(AugmentMoment.Apply, "ApplySkill.");

/// <summary>At the start of each of the holder's turns.</summary>
public sealed class OnExecuteAugmentAction() : AugmentAction(AugmentMoment.TurnStart, "ExecuteSkill.");

/// <summary>At the end of each of the holder's turns.</summary>
public sealed class OnTurnEndAugmentAction() : AugmentAction(AugmentMoment.TurnEnd, "ExecuteSkill.");

/// <summary>When the effect runs out or its holder falls; not when it is replaced or moved.</summary>
public sealed class OnRemoveAugmentAction() : AugmentAction(AugmentMoment.Remove, "RemoveSkill.");

/// <summary>When a fighter's blow hits the holder, who is the caster here; the attacker is the primary target.</summary>
public sealed class OnDamageReceivedAugmentAction() : AugmentAction(AugmentMoment.DamageReceived, "OnDamageReceivedPostSkill.");

/// <summary>After a skill that hurt the holder; the fighter whose turn it is is the primary target.</summary>
public sealed class DamageReceivedPostSkillAugmentAction() : AugmentAction(AugmentMoment.PostSkill, "DamageReceivedPostSkill.");

/// <summary>Makes the effect's post-skill group run once more, even for a fallen holder. No battle runs its own actions.</summary>
public sealed class OnDamageOrDeathAugmentAction() : AugmentAction(AugmentMoment.DamageOrDeath, "OnDamageOrDeathSkill.");
