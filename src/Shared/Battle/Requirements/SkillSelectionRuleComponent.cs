namespace MORV.Shared;

/// <summary>Tells the computer whether a skill is worth considering.</summary>
public abstract class SkillSelectionRuleComponent : PolymorphicObject
{
    public abstract bool CanSelect(SkillInstance skill, CombatTargetData targetData);
}

/// <summary>Whenever it is ready and has a target.</summary>
public class CooledDownRule : SkillSelectionRuleComponent
{
    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData) => skill.CanActivate && targetData.HasPrimaryTargets;
}

/// <summary>Only when one of its targets is hurt.</summary>
public sealed class HasTargetWithSub85HealthRule : CooledDownRule
{
    public const float HEALTH_PERCENTAGE_THRESHHOLD = 0.85f;

    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData) =>
        base.CanSelect(skill, targetData)
        && targetData.Gather(CombatTargetSelectionFlags.PrimaryTargets)
            .Exists(static target => target.MaxHealth * HEALTH_PERCENTAGE_THRESHHOLD > target.CurrentHealth);
}

/// <summary>Only when one of its targets has lost half its health: for those whose plain attack heals a little, too.</summary>
public sealed class HasTargetBelowHalfHealthRule : CooledDownRule
{
    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData) =>
        base.CanSelect(skill, targetData)
        && targetData.Gather(CombatTargetSelectionFlags.PrimaryTargets).Exists(static target => target.HealthPercentage < 0.5f);
}
