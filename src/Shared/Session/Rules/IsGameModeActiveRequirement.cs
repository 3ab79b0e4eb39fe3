namespace MORV.Shared;

/// <summary>Met if the player is in a certain game mode. If no game mode is active, it is never met, not even with NOT.</summary>
public sealed class IsGameModeActiveRequirement : Requirement
{
    [TemplateIDField] public int m_gameModeTID;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session?.CurrentGameMode is not null;

    public override bool TestRequirement(EventParticipant participant) => participant.Session?.CurrentGameMode?.TID == m_gameModeTID;
}
