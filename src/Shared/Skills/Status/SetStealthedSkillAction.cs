namespace MORV.Shared;

/// <summary>Protects the targets from attacks while somebody else on their side can be attacked.</summary>
public sealed class SetStealthedSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.Stealthed = on;
}
