namespace MORV.Shared;

/// <summary>The next revival of each target fails.</summary>
public sealed class BlockReviveSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.BlockRevive = on;
}
