namespace MORV.Shared;

/// <summary>The targets skip their turns and don't strike back.</summary>
public sealed class SetStunnedSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.IsStunned = on;
}
