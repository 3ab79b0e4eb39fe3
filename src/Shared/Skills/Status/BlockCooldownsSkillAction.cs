namespace MORV.Shared;

/// <summary>Stops the targets' cooldowns from counting down.</summary>
public sealed class BlockCooldownsSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.BlockCooldowns = on;
}
