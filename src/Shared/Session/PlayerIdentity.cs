using Platform.Guilds;

namespace MORV.Shared;

/// <summary>
/// Who the player is and where they belong, as far as rules ask. Managers fill it in the game, the call in the service.
/// </summary>
public sealed partial class PlayerIdentity
{
    private Func<CollectedZigguratActivityData?> m_findZiggurat = () => null;

    public string PlayerHandleID { get; set; } = "";
    public IReadOnlyList<string> Segments { get; set; } = [];

    /// <summary>Empty while the player is in no guild.</summary>
    public string GuildID { get; set; } = "";

    /// <summary>Null while the player is in no guild.</summary>
    public MORVPrivateGuildData? PrivateGuildData { get; set; }

    /// <summary>Null while the player is in no guild.</summary>
    public GuildInfo? Guild { get; set; }

    /// <summary>In Unix seconds; 0: never.</summary>
    public long LastJoinGuildTime { get; set; }

    /// <summary>The guild's run up its ziggurat, or its last one. Null: none is known.</summary>
    public CollectedZigguratActivityData? ZigguratActivityData
    {
        get => m_findZiggurat();
        set => m_findZiggurat = () => value;
    }

    /// <summary>What the guild has done to its boss. Null: it isn't known.</summary>
    public CollectedGuildBossFightData? GuildBossFightData { get; set; }

    /// <summary>For <see cref="ZigguratActivityData"/>: few rules ask for it, and it is long to read.</summary>
    public void SetZigguratLoader(Func<CollectedZigguratActivityData?> find) => m_findZiggurat = find;
}
