namespace MORV.Shared;

/// <summary>The targets lose the cover of their front line.</summary>
public sealed class SetExposedSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.Exposed = on;
}
