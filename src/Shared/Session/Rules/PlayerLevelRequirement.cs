namespace MORV.Shared;

/// <summary>Compares the player's own level, as it is shown.</summary>
public sealed class PlayerLevelRequirement : ReqNumericT<int>
{
    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    protected override int? GetNumericArgument(EventParticipant participant) =>
        participant.Session?.UserSaveData.PlayerProgression.LevelDisplay;
}
