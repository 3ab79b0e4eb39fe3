namespace MORV.Shared;

/// <summary>The roll for a critical hit or heal.</summary>
internal static class CriticalRoll
{
    /// <summary>Only draws a random number if the action can be critical by itself or because of a talent.</summary>
    public static bool IsCritical(SkillAction action, SkillActionInstanceInfo context, CombatantInstance target, bool mayBe)
    {
        var forced = context.ForcedCrit;
        mayBe |= context.Combat.ActivateTalentTrigger<CritCalculatedTrigger>(target, context);
        if (forced || !mayBe)
            return forced;

        var chance = context.Settings.m_defaultCritChanceEquation.Evaluate(action, context, target);
        return chance > 0 && chance >= (float)context.Combat.RNG.NextDouble();
    }
}
