namespace MORV.Shared;

/// <summary>How much of a currency the player may hold.</summary>
public abstract class CapacityLogic : PolymorphicObject
{
    public abstract int FindCapacity(EventParticipant? participant, string currencyID);
}

/// <summary>A capacity that grows with the player's level.</summary>
public sealed class PlayerProgressionCapacityLogic : CapacityLogic
{
    public override int FindCapacity(EventParticipant? participant, string currencyID) =>
        participant?.Session is { UserSaveData: { } user } session
            ? session.GameSettings.GetPlayerProgression(session.Loader)?.GetCostForIndexOrLast(user.PlayerProgression.Level)?.GetCapacity(currencyID) ?? 0
            : 0;
}
