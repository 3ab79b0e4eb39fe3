namespace MORV.Shared;

/// <summary>The targets can only use their plain attack.</summary>
public sealed class SetDisabledSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.IsDisabled = on;
}
