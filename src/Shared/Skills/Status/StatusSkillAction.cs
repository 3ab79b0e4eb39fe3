namespace MORV.Shared;

/// <summary>
/// Switches a state of each target on, and off again when it is undone. States are counted: two stuns need two ends.
/// </summary>
public abstract class StatusSkillAction : SkillAction
{
    public sealed override void Execute(SkillActionInstanceInfo context) => SetAll(context, true);

    public sealed override void Invert(SkillActionInstanceInfo context) => SetAll(context, false);

    protected abstract void Set(CombatantInstance target, bool on);

    private void SetAll(SkillActionInstanceInfo context, bool on)
    {
        foreach (var target in Targets(context))
            Set(target, on);
    }
}
