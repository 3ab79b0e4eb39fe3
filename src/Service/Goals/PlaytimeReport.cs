using SQLite;

namespace MORV.Service;

/// <summary>When a game last reported how long its player has played: nobody plays longer than time passes.</summary>
[Table("playtime_reports")]
internal sealed class PlaytimeReport
{
    /// <summary>The first report of all has nothing before it to compare with.</summary>
    private const long MOST_AT_FIRST = TimeHelpers.SECONDS_PER_MINUTE;

    [PrimaryKey]
    public string PlayerID { get; set; } = "";

    /// <summary>In Unix seconds.</summary>
    public long Time { get; set; }

    /// <returns>As much of the claimed seconds as can be true.</returns>
    public static int Accept(Call call, int claimed)
    {
        var (now, last) = (call.UtcNow.ToUnixSeconds(), call.Database.Find<PlaytimeReport>(call.PlayerID));
        var most = last is null ? MOST_AT_FIRST : now - ClockBounds.Stamp(last.Time, now);
        call.Database.InsertOrReplace(new PlaytimeReport { PlayerID = call.PlayerID, Time = now });
        return (int)Math.Clamp(claimed, 0, most);
    }
}

internal sealed class PlaytimeForgetsPlayers : IForgetsPlayers
{
    public void Forget(Transaction transaction, Account account) =>
        transaction.Database.Delete<PlaytimeReport>(account.PlayerID);
}
