namespace MORV.Shared;

/// <summary>Decides whether the AI considers a skill.</summary>
public abstract class SkillSelectionRuleComponent : PolymorphicObject
{
    public abstract bool CanSelect(SkillInstance skill, CombatTargetData targetData);
}

/// <summary>Allows a skill whenever it is ready and has a target.</summary>
public class CooledDownRule : SkillSelectionRuleComponent
{
    /// <summary>The fraction of health that the caster must have, for skills that cost health.</summary>
    public float m_neededHealth;

    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData) =>
        skill.CanActivate && targetData.HasPrimaryTargets && (m_neededHealth == 0 || targetData.Caster?.HealthPercentage >= m_neededHealth);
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

/// <summary>Allows a skill only if one of its targets has less than half its health. For fighters whose normal attack also heals a little.</summary>
public sealed class HasTargetBelowHalfHealthRule : CooledDownRule
{
    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData) =>
        base.CanSelect(skill, targetData)
        && targetData.Gather(CombatTargetSelectionFlags.PrimaryTargets).Exists(static target => target.HealthPercentage < 0.5f);
}

/// <summary>
/// Allows a supporting skill only if there is an enemy who can take a few more normal attacks of the caster, and none whom the next attack
/// would kill.
/// </summary>
public class HasLastingFoeRule : CooledDownRule
{
    /// <summary>How many normal attacks that enemy must survive.</summary>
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

/// <summary>Also requires a target with a skill on cooldown. Its last skill doesn't count, because that cooldown can't be cleared.</summary>
public sealed class HasRestingTargetRule : HasLastingFoeRule
{
    public override bool CanSelect(SkillInstance skill, CombatTargetData targetData) =>
        base.CanSelect(skill, targetData)
        && targetData.Gather(CombatTargetSelectionFlags.PrimaryTargets).Exists(static target => target.ActivatableSkills.SkipLast(1).Any(one => !one.CanActivate));
}
