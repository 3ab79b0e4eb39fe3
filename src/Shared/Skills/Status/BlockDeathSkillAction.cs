namespace MORV.Shared;

/// <summary>Leaves the targets with 1 health after a deadly hit.</summary>
public sealed class BlockDeathSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.BlockDeath = on;
}
