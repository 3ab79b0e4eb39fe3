namespace MORV.Shared;

/// <summary>Makes the targets protect all others on their side.</summary>
public sealed class SetProtectorSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.Protector = on;
}
