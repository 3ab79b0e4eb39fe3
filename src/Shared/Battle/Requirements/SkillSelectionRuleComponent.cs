namespace MORV.Shared;

/// <summary>Decides whether the AI considers a skill.</summary>
public abstract class SkillSelectionRuleComponent : PolymorphicObject
{
    public abstract bool CanSelect(SkillInstance skill, CombatTargetData targetData);
}

/// <summary>Allows a skill whenever it is ready and has a target.</summary>
public class CooledDownRule : SkillSelectionRuleComponent
{
    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData) => skill.CanActivate && targetData.HasPrimaryTargets;
}

/// <summary>Allows a skill only if one of its targets has less than 85% health.</summary>
public sealed class HasTargetWithSub85HealthRule : CooledDownRule
{
    public const float HEALTH_PERCENTAGE_THRESHHOLD = 0.85f;

    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData) =>
        base.CanSelect(skill, targetData)
        && targetData.Gather(CombatTargetSelectionFlags.PrimaryTargets)
            .Exists(static target => target.MaxHealth * HEALTH_PERCENTAGE_THRESHHOLD > target.CurrentHealth);
}
