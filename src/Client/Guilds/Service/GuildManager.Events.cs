namespace Platform.Guilds;

// What screens and other managers can listen to.
public abstract partial class GuildManager
{
    /// <summary>It is known whether the player is in a guild, or that this can't be found out now.</summary>
    public static event Action? OnInitialized;

    /// <summary>Also when nothing has changed.</summary>
    public static event Action? OnLocalGuildUpdated;

    public static event Action? OnLocalPlayerUpdated;
    public static event Action? OnServerTimeUpdated;
    public static event Action? OnGuildSystemDisabled;

    public static event Action<GuildErrorCode, GuildInfo?>? OnGuildCreated;

    /// <summary>With the guild's id, if it has succeeded.</summary>
    public static event Action<GuildErrorCode, string?>? OnGuildDeleted;

    public static event Action<GuildErrorCode>? OnGuildMemberAdded, OnGuildMemberRemoved, OnPlayerInvited, OnGuildLeft;

    /// <summary>Also when the player has only asked a closed guild to be let in.</summary>
    public static event Action<GuildErrorCode>? OnGuildJoined;

    /// <summary>With how many wait to be let into the guild.</summary>
    public static event Action<int>? OnPendingRequestsRemaining;

    private static void ForgetListeners()
    {
        OnInitialized = null;
        OnLocalGuildUpdated = null;
        OnLocalPlayerUpdated = null;
        OnServerTimeUpdated = null;
        OnGuildSystemDisabled = null;
        OnGuildMemberAdded = null;
        OnGuildMemberRemoved = null;
        OnPlayerInvited = null;
        OnGuildLeft = null;
        OnGuildJoined = null;
        OnGuildCreated = null;
        OnGuildDeleted = null;
        OnPendingRequestsRemaining = null;
    }
}
