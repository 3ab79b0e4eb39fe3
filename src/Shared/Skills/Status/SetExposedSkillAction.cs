namespace MORV.Shared;

/// <summary>Allows the targets to be attacked even in the back line.</summary>
public sealed class SetExposedSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.Exposed = on;
}
