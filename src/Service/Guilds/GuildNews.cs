using Platform.Guilds;

namespace MORV.Service;

/// <summary>An event in a guild that others are told about.</summary>
/// <param name="Time">When it happened. This can be long ago, because guilds are only simulated when somebody looks at them.</param>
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

    /// <param name="ByID">
    /// The player who has decided it. If a master is replaced for being away, this is that master; if the master leaves, it is the new one.
    /// </param>
    /// <param name="IsPromotion">False for a demotion.</param>
    public sealed record RoleChanged(Guild Guild, DateTime Time, string PlayerID, string ByID, GuildMemberRole Role, bool IsPromotion)
        : GuildNews(Guild, Time);

    /// <param name="Amount">The amount of gold.</param>
    public sealed record Donated(Guild Guild, DateTime Time, string PlayerID, int Amount) : GuildNews(Guild, Time);

    public sealed record ZigguratStarted(Guild Guild, DateTime Time) : GuildNews(Guild, Time);

    public sealed record ZigguratStageComplete(Guild Guild, DateTime Time) : GuildNews(Guild, Time);

    /// <summary>The guild has completed the last stage of its ziggurat.</summary>
    public sealed record ZigguratComplete(Guild Guild, DateTime Time) : GuildNews(Guild, Time);

    /// <summary>The guild's week is over.</summary>
    /// <param name="Score">The activity points of all members.</param>
    /// <param name="BestID">The member with the most activity points.</param>
    public sealed record WeekComplete(Guild Guild, DateTime Time, int Score, string BestID, int BestScore) : GuildNews(Guild, Time);
}

/// <summary>Implemented by areas that react to guild news. All such classes are found by reflection, and created for each event.</summary>
internal interface IGuildNewsListener
{
    void OnGuildNews(Transaction transaction, GuildNews news);
}
