namespace MORV.Client;

/// <summary>Met if the player has reached a level that hasn't been celebrated yet.</summary>
public sealed class PendingPlayerLevelUpAnimationRequirement : Requirement
{
    public override bool ValidateRequirement(EventParticipant participant) =>
        PlayerDataManager.IsUsable;

    public override bool TestRequirement(EventParticipant participant) =>
        participant.Session?.UserSaveData is { } user && user.DisplayedPlayerProgression.Level < user.PlayerProgression.Level;
}
