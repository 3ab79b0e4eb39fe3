using SQLite;

namespace MORV.Service;

/// <summary>When a game last reported how long its player has played: nobody plays longer than time passes.</summary>
[Table("playtime_reports")]
internal sealed class PlaytimeReport
{
    [PrimaryKey]
    public string PlayerID { get; set; } = "";

    /// <summary>In Unix seconds.</summary>
    public long Time { get; set; }

    /// <summary>That of the login in which it came. Each start of a game has one of its own, and nobody played before it.</summary>
    public string SessionHash { get; set; } = "";

    /// <returns>As much of the claimed seconds as can be true.</returns>
    public static int Accept(Call call, int claimed)
    {
        var (now, account) = (call.UtcNow.ToUnixSeconds(), call.Account);
        var last = call.Database.Find<PlaytimeReport>(call.PlayerID);
        var since = last?.SessionHash == account.SessionHash ? last.Time : DateTime.UnixEpoch.AddMilliseconds(account.LastLogin).ToUnixSeconds();
        call.Database.InsertOrReplace(new PlaytimeReport { PlayerID = call.PlayerID, Time = now, SessionHash = account.SessionHash });
        return (int)Math.Clamp(claimed, 0, now - ClockBounds.Stamp(since, now));
    }
}

internal sealed class PlaytimeDataEraser : IPlayerDataEraser
{
    public void Erase(Transaction transaction, Account account) =>
        transaction.Database.Delete<PlaytimeReport>(account.PlayerID);
}
