namespace MORV.Shared;

/// <summary>More attempts at bounties. It travels with the user's changes, since a VIP level brings them.</summary>
public sealed class UserSaveModification_BountyAttemptsAdded(int amount = 0) : UserSaveModification
{
    public int Amount { get; set; } = amount;

    public override void ApplyModification(UserSaveData userSave) =>
        userSave.Session.BoardSaveData.BountyBoardData.AddAttempts(Amount);
}
