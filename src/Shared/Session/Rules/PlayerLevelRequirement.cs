namespace MORV.Shared;

/// <summary>Compares the player level as it is shown, counted from 1.</summary>
public sealed class PlayerLevelRequirement : ReqNumericT<int>
{
    public override bool ValidateRequirement(EventParticipant participant) => participant.Session is not null;

    protected override int? GetNumericArgument(EventParticipant participant) =>
        participant.Session?.UserSaveData.PlayerProgression.LevelDisplay;
}
