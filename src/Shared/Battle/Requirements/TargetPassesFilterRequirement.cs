namespace MORV.Shared;

/// <summary>Tests the caster, or the first fighter in a group of targets.</summary>
public abstract class TargetPassesFilterRequirement : Requirement
{
    public CombatTargetSelector m_targetSelector;

    public override bool ValidateRequirement(EventParticipant participant) => GetTarget(participant) is not null;

    public override bool TestRequirement(EventParticipant participant) => GetTarget(participant) is { } fighter && PassesFilter(fighter);

    protected abstract bool PassesFilter(CombatantInstance fighter);

    private CombatantInstance? GetTarget(EventParticipant participant) =>
        participant.GetDataByType<CombatTargetData>()?.GetTarget(m_targetSelector);
}

public sealed class TargetHasTalentRequirement : TargetPassesFilterRequirement
{
    [TemplateIDField(typeof(TalentTemplate), Required = true)] public int m_talentTemplateTID;

    protected override bool PassesFilter(CombatantInstance fighter) => fighter.HasTalentOfType(m_talentTemplateTID);
}

public sealed class TargetIsBacklineRequirement : TargetPassesFilterRequirement
{
    protected override bool PassesFilter(CombatantInstance fighter) => !fighter.IsFrontline;
}

public sealed class TargetIsFrontlineRequirement : TargetPassesFilterRequirement
{
    protected override bool PassesFilter(CombatantInstance fighter) => fighter.IsFrontline;
}

public sealed class TargetIsExposedRequirement : TargetPassesFilterRequirement
{
    protected override bool PassesFilter(CombatantInstance fighter) => !fighter.IsProtected;
}
