namespace MORV.Shared;

/// <summary>Applies targeting rules, and calculates the properties of fighters that they need.</summary>
public static class TargetingUtils
{
    public enum BestRule { MAX, MIN }

    private const float NEUTRAL_TOLERANCE = 1e-6f;

    /// <summary>Fills the primary or secondary targets according to a rule. Without a rule, the group is emptied.</summary>
    public static void EvaluateTargetRule(
        IHasSkillActions? skill, TargetingRule? rule, CombatInstance? combat, CombatTargetData? targetData, bool primary)
    {
        if (targetData is null || combat is null)
            return;

        var caster = targetData.Caster;
        var selector = primary ? CombatTargetSelector.PrimaryTargets : CombatTargetSelector.SecondaryTargets;
        var work = combat.Targeting.Candidates;
        work.Clear();
        if (rule is not null)
        {
            work.AddRange(combat.AllCombatants);
            rule.FilterList(combat.GameSession, caster, work, targetData);

            var forced = primary ? caster?.CounterTarget ?? (caster is { IsProvoked: true } ? caster.ProvokeTarget : null) : null;
            var canBeForced = forced is not null && work.Contains(forced);
            rule.SelectTargets(combat.GameSession, caster, skill, selector, null, work);
            if (canBeForced && work.Count > 0 && !work.Contains(forced!))
                work[^1] = forced!;
        }
        targetData.SetTargets(work, selector);
        caster?.ForgetChosenTarget();
    }

    /// <summary>Removes random candidates until the count is reached. Each removal uses one random number.</summary>
    public static void SelectRandomTargets(CombatInstance combat, int count, List<CombatantInstance> candidates)
    {
        while (count > 0 && candidates.Count > count)
            candidates.RemoveAt(combat.RNG.Next(candidates.Count));
    }

    [PublicAPI]
    public static float GetHealthPercentage(CombatantInstance? fighter) => fighter?.HealthPercentage ?? 0;

    public static float GetStatValue(CombatantInstance? fighter, int statTID) => fighter?.StatsContainer?.GetStatValue(statTID) ?? 0;

    [PublicAPI]
    public static bool IsProtected(CombatantInstance? fighter) => fighter?.IsProtected ?? false;

    [PublicAPI]
    public static bool IsFrontline(CombatantInstance? fighter) => fighter?.IsFrontline ?? false;

    [PublicAPI]
    public static bool HasAugment(CombatantInstance? fighter, AugmentTemplate augment) => fighter?.HasAugment(augment.TID) ?? false;

    [PublicAPI]
    public static bool HasAugment(CombatantInstance? fighter, DescriptorTemplate kind) => fighter?.HasAugmentOfType(kind.TID) ?? false;

    /// <summary>Whether stealth protects a fighter. It does so only while there is somebody else on their side who can be attacked.</summary>
    public static bool IsStealthed(CombatantInstance? fighter)
    {
        if (fighter is not { Stealthed: true, Combat: { } combat })
            return false;
        foreach (var other in combat.AllCombatants)
        {
            if (other.CurrentTeam == fighter.CurrentTeam && other is { IsAlive: true, Stealthed: false, IsProtected: false })
                return true;
        }
        return false;
    }

    /// <summary>Whether the first fighter's element does less damage than usual to the second's.</summary>
    public static bool IsElementWeakToCombatant(GameSession session, CombatantInstance? from, CombatantInstance? to) =>
        GetElementModifier(session, from, to) < 1 - NEUTRAL_TOLERANCE;

    /// <summary>Whether the first fighter's element does more damage than usual to the second's.</summary>
    public static bool IsElementStrongToCombatant(GameSession session, CombatantInstance? from, CombatantInstance? to) =>
        GetElementModifier(session, from, to) > 1 + NEUTRAL_TOLERANCE;

    public static float GetElementModifier(GameSession session, CombatantInstance? from, CombatantInstance? to) =>
        from is null || to is null ? 1 : session.CombatSettings.GetDamageModifier(from.GetElementDescriptor(), to.GetElementDescriptor());
}
