namespace MORV.Service;

/// <summary>A deleted player's lines go with them, and so does what was written to them alone, or told of them.</summary>
internal sealed class ChatDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account) =>
        transaction.Database.Execute(
            "DELETE FROM chat WHERE ?1 IN (AuthorID, RecipientID) OR AuthorID = '' AND instr(Text, ?1) > 0", account.PlayerID);
}
