using Platform.Guilds;

namespace MORV.Shared;

/// <summary>
/// Who the player is and where they belong, as far as rules ask. Managers fill it in the game, the call in the service.
/// </summary>
public sealed partial class PlayerStanding
{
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
}
