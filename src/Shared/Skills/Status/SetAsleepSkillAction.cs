namespace MORV.Shared;

/// <summary>The targets sleep through their turns; the effect that does it says what wakes them.</summary>
public sealed class SetAsleepSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.IsAsleep = on;
}
