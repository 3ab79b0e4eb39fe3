namespace MORV.Shared;

/// <summary>Makes the targets skip their turns, and prevents their counter-attacks.</summary>
public sealed class SetStunnedSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.IsStunned = on;
}
