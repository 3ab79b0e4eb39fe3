using SQLite;

namespace MORV.Service;

/// <summary>When a game last reported its player's playtime. Nobody can have played longer than the time since then.</summary>
[Table("playtime_reports")]
internal sealed class PlaytimeReport
{
    [PrimaryKey]
    public string PlayerID { get; set; } = "";

    /// <summary>In Unix seconds.</summary>
    public long Time { get; set; }

    /// <summary>The session in which the report was made. Each start of a game begins a new one, and the time before it doesn't count.</summary>
    public string SessionHash { get; set; } = "";

    /// <returns>As many of the claimed seconds as are possible.</returns>
    public static int Accept(Call call, int claimed)
    {
        var now = call.UtcNow.ToUnixSeconds();
        var account = call.Account;
        var last = call.Database.Find<PlaytimeReport>(call.PlayerID);
        var since = last?.SessionHash == account.SessionHash ? last.Time : DateTime.UnixEpoch.AddMilliseconds(account.LastLogin).ToUnixSeconds();
        call.Database.InsertOrReplace(new PlaytimeReport { PlayerID = call.PlayerID, Time = now, SessionHash = account.SessionHash });
        return (int)Math.Clamp(claimed, 0, now - ClockBounds.ClampPast(since, now));
    }
}

internal sealed class PlaytimeDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account) =>
        transaction.Database.Delete<PlaytimeReport>(account.PlayerID);
}
