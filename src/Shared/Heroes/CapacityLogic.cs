namespace MORV.Shared;

/// <summary>How much of a currency the player may hold.</summary>
[DataSheetObject]
public abstract class CapacityLogic : PolymorphicObject
{
    public abstract int FindCapacity(EventParticipant? participant, string currencyID);
}

/// <summary>A capacity that grows with the player's level.</summary>
public sealed class PlayerProgressionCapacityLogic : CapacityLogic
{
    public override int FindCapacity(EventParticipant? participant, string currencyID)
    {
        if (participant?.Session is not { } session)
            return 0;
        var levels = session.GameSettings.GetPlayerProgression(session.Loader);
        return levels?.GetCostForIndexOrLast(session.UserSaveData.PlayerProgression.Level)?.GetCapacity(currencyID) ?? 0;
    }
}
