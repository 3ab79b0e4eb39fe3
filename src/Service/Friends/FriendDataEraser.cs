namespace MORV.Service;

/// <summary>Removes a deleted player from everybody's friends. Gifts that others have collected from them stay.</summary>
internal sealed class FriendDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account)
    {
        transaction.Database.Execute("DELETE FROM relations WHERE ? IN (PlayerID, OtherID)", account.PlayerID);
        transaction.Database.Execute("DELETE FROM gifts WHERE ReceiverID = ?1 OR SenderID = ?1 AND CollectedDay IS NULL", account.PlayerID);
        transaction.World.Forget(FriendSimulation.KeyOf(account.PlayerID));
    }
}
