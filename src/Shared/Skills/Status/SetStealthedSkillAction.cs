namespace MORV.Shared;

/// <summary>The targets can't be picked while others of their side stand in the open.</summary>
public sealed class SetStealthedSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.Stealthed = on;
}
