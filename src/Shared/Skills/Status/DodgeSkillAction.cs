namespace MORV.Shared;

/// <summary>Makes attacks miss the targets. Augments and the basic faces of dice still hit them.</summary>
public sealed class DodgeSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.Dodge = on;
}
