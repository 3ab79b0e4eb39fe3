namespace MORV.Shared;

/// <summary>Accepts only the caster.</summary>
public sealed class TargetIsCasterFilter : TargetFilter
{
    public override bool PassesFilter(CombatantInstance? caster, CombatantInstance target, CombatTargetData? optionalTargetData) =>
        target == caster;
}

/// <summary>Accepts fighters on the caster's side.</summary>
public sealed class TargetIsOnCasterTeamFilter : TargetFilter
{
    public override bool PassesFilter(CombatantInstance? caster, CombatantInstance target, CombatTargetData? optionalTargetData) =>
        target.CurrentTeam == caster?.CurrentTeam;
}

/// <summary>Accepts fighters who are already primary targets of the skill.</summary>
public sealed class TargetIsInPrimaryTargetsFilter : TargetFilter
{
    public override bool PassesFilter(CombatantInstance? caster, CombatantInstance target, CombatTargetData? optionalTargetData) =>
        optionalTargetData?.IsTargeted(CombatTargetSelector.PrimaryTargets, target) ?? false;
}

/// <summary>Accepts fighters on the same side as the first primary target.</summary>
public sealed class TargetIsOnSameTeamAsPrimaryTargetsFilter : TargetFilter
{
    /// <summary>Which side of the primary target to compare.</summary>
    public TeamSelector m_casterTeamSelection;

    public TeamSelector m_targetTeamSelection;

    public override bool PassesFilter(CombatantInstance? caster, CombatantInstance target, CombatTargetData? optionalTargetData) =>
        optionalTargetData?.GetTarget(CombatTargetSelector.PrimaryTargets)?.GetTeam(m_casterTeamSelection)
        == target.GetTeam(m_targetTeamSelection);
}
