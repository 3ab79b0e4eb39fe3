namespace MORV.Shared;

/// <summary>How a reward that was found on the board is presented.</summary>
public abstract class RewardType : PolymorphicObject
{
    /// <summary>Returns null if there is nothing to present.</summary>
    public abstract BoardAction? CreateAction(EventParticipant participant);
}

/// <summary>Presents the reward on a card that opens.</summary>
public sealed class TreasureRewardType : RewardType
{
    public override BoardAction? CreateAction(EventParticipant participant) =>
        participant.GetDataByType<InventoryModificationEventData>() is { } found ? new PresentTreasureCardAction(found) : null;
}
