namespace MORV.Shared;

/// <summary>A deadly hit leaves the targets with 1 health.</summary>
public sealed class BlockDeathSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.BlockDeath = on;
}
