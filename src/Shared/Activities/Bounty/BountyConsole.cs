namespace MORV.Shared;

/// <summary>Replaces one bounty with another. All values are indexes into the lists of <see cref="BountyBoardSettings"/>.</summary>
/// <param name="BountySlotIndex">An index into the player's own list instead.</param>
/// <param name="BoardIndex">The index within the set.</param>
public sealed record CSRConfigureBountyRequest(
    int BountySlotIndex, int BoardSetIndex, int BoardIndex, int BountyTileIndex, int RewardIndex, int SideQuestIndex, int SideQuestRewardIndex);
