namespace MORV.Shared;

/// <summary>Makes the next revival of each target fail.</summary>
public sealed class BlockReviveSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.BlockRevive = on;
}
