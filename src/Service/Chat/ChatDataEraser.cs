namespace MORV.Service;

/// <summary>Removes a deleted player's lines, the private messages to them, and all news about them.</summary>
internal sealed class ChatDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account) =>
        transaction.Database.Execute(
            "DELETE FROM chat WHERE ?1 IN (AuthorID, RecipientID) OR AuthorID = '' AND instr(Text, ?1) > 0", account.PlayerID);
}
