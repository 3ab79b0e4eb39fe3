namespace MORV.Shared;

/// <summary>Blows miss the targets; effects and dice still hurt them.</summary>
public sealed class DodgeSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.Dodge = on;
}
