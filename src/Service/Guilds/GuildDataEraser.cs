namespace MORV.Service;

/// <summary>Removes a deleted player from their guild, which gets another master if necessary.</summary>
internal sealed class GuildDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account)
    {
        if (transaction.Guilds.Of(account.PlayerID) is { } guild)
            new GuildRules(transaction, transaction.UtcNow).Leave(guild, guild.FindMember(account.PlayerID)!, isTold: false);
        transaction.Database.Execute("DELETE FROM guild_stays WHERE PlayerID = ?", account.PlayerID);
        transaction.Database.Execute("DELETE FROM guild_requests WHERE PlayerID = ?", account.PlayerID);
        transaction.Database.Execute("DELETE FROM ziggurat_attacks WHERE PlayerID = ?", account.PlayerID);
    }
}
