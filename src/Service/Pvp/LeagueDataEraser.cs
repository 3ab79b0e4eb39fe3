namespace MORV.Service;

/// <summary>A deleted player's place on the board stays empty.</summary>
internal sealed class LeagueDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account) =>
        transaction.Database.Execute("DELETE FROM league_places WHERE PlayerID = ?", account.PlayerID);
}
