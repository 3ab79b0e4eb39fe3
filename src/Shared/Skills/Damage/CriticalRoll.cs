namespace MORV.Shared;

/// <summary>The throw for a critical hit or heal.</summary>
internal static class CriticalRoll
{
    /// <summary>Draws only when the action has a chance of its own or a talent has stepped in.</summary>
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
