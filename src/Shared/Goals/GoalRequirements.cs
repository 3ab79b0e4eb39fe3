namespace MORV.Shared;

/// <summary>Compares the progress of one of the player's goals.</summary>
public sealed class GoalProgressRequirement : ReqNumeric
{
    /// <summary>The goal's template id, or the id that a board gives its quest.</summary>
    public string m_goalID = "";

    public override bool ValidateRequirement(EventParticipant participant) => GetNumericArgument(participant) is not null;

    protected override float? GetNumericArgument(EventParticipant participant) =>
        m_goalID == "" ? null : participant.Session?.GoalSystem.FindFirstGoalForID(m_goalID)?.Progress;
}

/// <summary>Met if the player has the hero.</summary>
public sealed class CombatantIsUnlockedRequirement : Requirement
{
    [TemplateIDField(typeof(CombatantTemplate), Required = true)] public int m_combatantTID;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.Session?.GetOwnedHero(m_combatantTID)?.m_unlocked == true;
}
