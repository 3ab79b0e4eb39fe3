namespace MORV.Shared;

/// <summary>Tells the computer whether a skill is worth considering.</summary>
public abstract class SkillSelectionRuleComponent : PolymorphicObject
{
    public abstract bool CanSelect(SkillInstance skill, CombatTargetData targetData);
}

/// <summary>Whenever it is ready and has a target.</summary>
public class CooledDownRule : SkillSelectionRuleComponent
{
    /// <summary>For a skill that costs health: the part of it that the caster must have.</summary>
    public float m_neededHealth;

    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData) =>
        skill.CanActivate && targetData.HasPrimaryTargets && (m_neededHealth == 0 || targetData.Caster?.HealthPercentage >= m_neededHealth);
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

/// <summary>
/// For help that hurts nobody: only while a foe stands who outlasts a few plain attacks of the caster, and nobody whom the next one would fell.
/// </summary>
public class HasLastingFoeRule : CooledDownRule
{
    /// <summary>How many such attacks a lasting foe stands.</summary>
    public int m_blows = 2;

    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData)
    {
        if (!base.CanSelect(skill, targetData) || targetData.Caster is not { Combat: { } battle, AttackSkill: { } attack } caster)
            return false;

        var lasts = false;
        foreach (var foe in battle.AllCombatants)
        {
            if (foe.CurrentTeam == caster.CurrentTeam || !foe.IsAlive)
                continue;
            var blow = PlainBlow(attack, caster, foe);
            if (foe.CurrentHealth + foe.TotalShields <= blow && !foe.IsProtected && !TargetingUtils.IsStealthed(foe))
                return false;
            lasts |= foe.CurrentHealth > m_blows * blow;
        }
        return lasts;
    }

    private static float PlainBlow(SkillInstance attack, CombatantInstance caster, CombatantInstance foe)
    {
        float damage = 0;
        foreach (var action in attack.Actions)
        {
            if (action is DamageSkillAction blow)
                damage += blow.GetDamageEquation(caster.GameSession)
                    ?.GetValue(caster.GameSession, blow, caster, foe, null, attack.SaveData?.Progress) ?? 0;
        }
        return damage;
    }
}

/// <summary>As above, and only when one of its targets has a skill that isn't ready. The last one doesn't count: it can't be made so.</summary>
public sealed class HasRestingTargetRule : HasLastingFoeRule
{
    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData) =>
        base.CanSelect(skill, targetData)
        && targetData.Gather(CombatTargetSelectionFlags.PrimaryTargets).Exists(static target => target.ActivatableSkills.SkipLast(1).Any(one => !one.CanActivate));
}
