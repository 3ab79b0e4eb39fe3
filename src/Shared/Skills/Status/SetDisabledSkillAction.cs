namespace MORV.Shared;

/// <summary>Limits the targets to their attack skill.</summary>
public sealed class SetDisabledSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.IsDisabled = on;
}
