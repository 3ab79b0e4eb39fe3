namespace MORV.Shared;

/// <summary>
/// Sets a state on each target, and clears it when the action is undone. States are reference-counted: after two stuns, both must end.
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
