namespace MORV.Shared;

/// <summary>The actions of a skill, an augment, a talent or the face of a die, in order.</summary>
public sealed class SkillActionList : PolymorphicListBase<SkillAction>
{
    public Dictionary<string, object> GenerateArgDict(GameSession session, ProgressionSaveData? progress,
        Dictionary<string, object>? args = null, string prepend = "")
    {
        args ??= [];
        for (var i = 0; i < Count; i++)
            this[i]?.FillArgsDict(new SkillTextArgs(session, progress, args, i, prepend));
        return args;
    }

    public Dictionary<string, object> GenerateExecuteArgDict(SkillActionInstanceInfo? context,
        Dictionary<string, object>? args = null, string prepend = "")
    {
        args ??= [];
        for (var i = 0; context != null && i < Count; i++)
            this[i]?.FillExecuteArgsDict(context, new SkillTextArgs(context.Session, context.Progress, args, i, prepend));
        return args;
    }

    public float GetSkillSelectionPriorityModifiers(GameSession session, CombatTargetData targets, CombatInstance? battle)
    {
        float sum = 0;
        foreach (var action in this)
        {
            var term = action.GetSkillSelectionPriorityModifier(session, targets, battle);
            battle?.Log?.Invoke($"   {action.GetType().Name} => {term}");
            sum += term;
        }
        return sum;
    }
}

/// <summary>Something that executes skill actions. The AI uses them to choose its targets.</summary>
public interface IHasSkillActions
{
    SkillActionList? Actions { get; }
}
