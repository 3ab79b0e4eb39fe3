using Platform.Guilds;

namespace MORV.Service;

/// <summary>Something that a guild talks about.</summary>
/// <param name="Time">When it happened, which may be long ago: guilds live on while nobody looks.</param>
internal abstract record GuildNews(Guild Guild, DateTime Time)
{
    private static readonly List<Type> sm_listeners =
        [.. typeof(GuildNews).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IGuildNewsListener)))];

    public void Publish(Transaction transaction)
    {
        foreach (var listener in sm_listeners)
            ((IGuildNewsListener)Activator.CreateInstance(listener, nonPublic: true)!).OnGuildNews(transaction, this);
    }

    public sealed record MemberJoined(Guild Guild, DateTime Time, string PlayerID) : GuildNews(Guild, Time);

    public sealed record MemberLeft(Guild Guild, DateTime Time, string PlayerID) : GuildNews(Guild, Time);

    public sealed record Renamed(Guild Guild, DateTime Time) : GuildNews(Guild, Time);

    /// <param name="ByID">Who has decided it; the player themselves, if it was the service.</param>
    /// <param name="IsPromotion">False: they were lowered.</param>
    public sealed record RoleChanged(Guild Guild, DateTime Time, string PlayerID, string ByID, GuildMemberRole Role, bool IsPromotion)
        : GuildNews(Guild, Time);

    /// <param name="Amount">Of gold.</param>
    public sealed record Donated(Guild Guild, DateTime Time, string PlayerID, int Amount) : GuildNews(Guild, Time);

    public sealed record ZigguratStarted(Guild Guild, DateTime Time) : GuildNews(Guild, Time);

    public sealed record ZigguratStageComplete(Guild Guild, DateTime Time) : GuildNews(Guild, Time);

    /// <summary>The guild has come all the way up.</summary>
    public sealed record ZigguratComplete(Guild Guild, DateTime Time) : GuildNews(Guild, Time);

    /// <summary>The guild's week is over.</summary>
    /// <param name="Score">The chores of all.</param>
    /// <param name="BestID">Who has done most of them.</param>
    public sealed record WeekComplete(Guild Guild, DateTime Time, int Score, string BestID, int BestScore) : GuildNews(Guild, Time);
}

/// <summary>An area that guilds tell their news. Each class of it is found by scan, and made for each.</summary>
internal interface IGuildNewsListener
{
    void OnGuildNews(Transaction transaction, GuildNews news);
}
