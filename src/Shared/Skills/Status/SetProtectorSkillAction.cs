namespace MORV.Shared;

/// <summary>The targets cover everybody else on their side.</summary>
public sealed class SetProtectorSkillAction : StatusSkillAction
{
    protected override void Set(CombatantInstance target, bool on) => target.Protector = on;
}
