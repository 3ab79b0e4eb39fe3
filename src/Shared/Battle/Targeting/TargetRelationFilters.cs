namespace MORV.Shared;

/// <summary>The caster itself.</summary>
public sealed class TargetIsCasterFilter : TargetFilter
{
    public override bool PassesFilter(CombatantInstance? caster, CombatantInstance target, CombatTargetData? optionalTargetData) =>
        target == caster;
}

/// <summary>Tells friend from foe.</summary>
public sealed class TargetIsOnCasterTeamFilter : TargetFilter
{
    public override bool PassesFilter(CombatantInstance? caster, CombatantInstance target, CombatTargetData? optionalTargetData) =>
        target.CurrentTeam == caster?.CurrentTeam;
}

/// <summary>Whom the skill already aims at.</summary>
public sealed class TargetIsInPrimaryTargetsFilter : TargetFilter
{
    public override bool PassesFilter(CombatantInstance? caster, CombatantInstance target, CombatTargetData? optionalTargetData) =>
        optionalTargetData?.IsTargeted(CombatTargetSelector.PrimaryTargets, target) ?? false;
}

/// <summary>On the side of the first primary target.</summary>
public sealed class TargetIsOnSameTeamAsPrimaryTargetsFilter : TargetFilter
{
    /// <summary>Which side of the primary target counts.</summary>
    public TeamSelector m_casterTeamSelection;

    public TeamSelector m_targetTeamSelection;

    public override bool PassesFilter(CombatantInstance? caster, CombatantInstance target, CombatTargetData? optionalTargetData) =>
        optionalTargetData?.GetTarget(CombatTargetSelector.PrimaryTargets)?.GetTeam(m_casterTeamSelection)
        == target.GetTeam(m_targetTeamSelection);
}
