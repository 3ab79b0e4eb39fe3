namespace MORV.Shared;

/// <summary>Passes if the group has any fighters. Always passes for <c>None</c>.</summary>
public sealed class HasTargetRequirement : Requirement
{
    public CombatTargetSelector m_target;

    public override bool ValidateRequirement(EventParticipant participant) => participant.GetDataByType<CombatTargetData>() is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        m_target == CombatTargetSelector.None || participant.GetDataByType<CombatTargetData>()?.GetTarget(m_target) is not null;
}

/// <summary>Passes if any fighter in the group is on the caster's side.</summary>
public sealed class SameTeamAsCasterRequirement : Requirement
{
    public CombatTargetSelector m_target = CombatTargetSelector.PrimaryTargets;

    public override bool ValidateRequirement(EventParticipant participant) => participant.GetDataByType<CombatTargetData>() is not null;

    public override bool TestRequirement(EventParticipant participant)
    {
        if (participant.GetDataByType<CombatTargetData>() is not { Caster: { } caster } targets)
            return false;
        foreach (var fighter in targets.Gather(m_target.AsSelectionFlag()))
        {
            if (fighter.CurrentTeam == caster.CurrentTeam)
                return true;
        }
        return false;
    }
}
