namespace MORV.Shared;

/// <summary>How a reward that was found on the board is presented.</summary>
public abstract class RewardType : PolymorphicObject
{
    /// <summary>Null when there is nothing to present.</summary>
    public abstract BoardAction? CreateAction(EventParticipant participant);
}

/// <summary>On a card that opens.</summary>
public sealed class TreasureRewardType : RewardType
{
    public override BoardAction? CreateAction(EventParticipant participant) =>
        participant.GetDataByType<InventoryModificationEventData>() is { } found ? new PresentTreasureCardAction(found) : null;
}
