namespace MORV.Shared;

/// <summary>Makes the targets sleep through their turns. The augment that contains this action defines what wakes them.</summary>
public sealed class SetAsleepSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.IsAsleep = on;
}
