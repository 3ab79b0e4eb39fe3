namespace MORV.Shared;

/// <summary>The targets' cooldowns stand still.</summary>
public sealed class BlockCooldownsSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.BlockCooldowns = on;
}
