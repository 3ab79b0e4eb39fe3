using Platform.Guilds;

namespace MORV.Shared;

/// <summary>The player's identity and guild, as far as rules need them. In the game they are set by managers, in the service for each call.</summary>
public sealed partial class PlayerIdentity
{
    private Func<CollectedZigguratActivityData?> m_findZiggurat = () => null;

    public string PlayerHandleID { get; set; } = "";
    public IReadOnlyList<string> Segments { get; set; } = [];

    /// <summary>Empty if the player has no guild.</summary>
    public string GuildID { get; set; } = "";

    /// <summary>Null if the player has no guild.</summary>
    public MORVPrivateGuildData? PrivateGuildData { get; set; }

    /// <summary>Null if the player has no guild.</summary>
    public GuildInfo? Guild { get; set; }

    /// <summary>In Unix seconds; 0 for never.</summary>
    public long LastJoinGuildTime { get; set; }

    /// <summary>The current or latest ziggurat run of the guild, or null if none is known.</summary>
    public CollectedZigguratActivityData? ZigguratActivityData
    {
        get => m_findZiggurat();
        set => m_findZiggurat = () => value;
    }

    /// <summary>The guild's progress against its boss, or null if it is unknown.</summary>
    public CollectedGuildBossFightData? GuildBossFightData { get; set; }

    /// <summary>
    /// Sets a function that loads <see cref="ZigguratActivityData"/> on demand, because it is large and only a few rules need it.
    /// </summary>
    public void SetZigguratLoader(Func<CollectedZigguratActivityData?> find) => m_findZiggurat = find;
}
