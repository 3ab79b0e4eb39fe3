namespace MORV.Service;

/// <summary>Removes a deleted player from all boards of the leagues.</summary>
internal sealed class LeagueDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account) =>
        transaction.Database.Execute("DELETE FROM league_places WHERE PlayerID = ?", account.PlayerID);
}
