namespace MORV.Shared;

/// <summary>Puts another bounty in the place of one. All are places in the lists of <see cref="BountyBoardSettings"/>.</summary>
/// <param name="BountySlotIndex">In the player's own list.</param>
/// <param name="BoardIndex">Within the set.</param>
public sealed record CSRConfigureBountyRequest(
    int BountySlotIndex, int BoardSetIndex, int BoardIndex, int BountyTileIndex, int RewardIndex, int SideQuestIndex, int SideQuestRewardIndex);
