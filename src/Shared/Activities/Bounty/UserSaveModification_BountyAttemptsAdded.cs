namespace MORV.Shared;

/// <summary>Adds attempts at bounties. It belongs to the user's modifications because a VIP level can grant them.</summary>
public sealed class UserSaveModification_BountyAttemptsAdded(int amount = 0) : UserSaveModification
{
    public int Amount { get; set; } = amount;

    public override void ApplyModification(UserSaveData userSave) =>
        userSave.Session.BoardSaveData.BountyBoardData.AddAttempts(Amount);
}
