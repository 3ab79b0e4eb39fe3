namespace MORV.Service;

/// <summary>A deleted player's lines go with them, and so does what was written to them alone.</summary>
internal sealed class ChatForgetsPlayers : IForgetsPlayers
{
    public void Forget(Transaction transaction, Account account) =>
        transaction.Database.Execute("DELETE FROM chat WHERE ? IN (AuthorID, RecipientID)", account.PlayerID);
}
