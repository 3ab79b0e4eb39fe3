namespace MORV.Shared;

/// <summary>The player is in this game mode. Outside any mode it fails, also with NOT.</summary>
public sealed class IsGameModeActiveRequirement : Requirement
{
    [TemplateIDField] public int m_gameModeTID;

    public override bool ValidateRequirement(EventParticipant participant) => participant.Session?.CurrentGameMode is not null;

    public override bool TestRequirement(EventParticipant participant) => participant.Session?.CurrentGameMode?.TID == m_gameModeTID;
}
