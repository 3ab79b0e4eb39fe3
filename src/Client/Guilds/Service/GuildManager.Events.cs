namespace Platform.Guilds;

// The events for screens and other managers.
public abstract partial class GuildManager
{
    /// <summary>Raised when it is known whether the player is in a guild, or that this can't be determined now.</summary>
    [PublicAPI] public static event Action? OnInitialized;

    /// <summary>Also raised if nothing has changed.</summary>
    public static event Action? OnLocalGuildUpdated;

    public static event Action? OnLocalPlayerUpdated;
    [PublicAPI] public static event Action? OnServerTimeUpdated;
    [PublicAPI] public static event Action? OnGuildSystemDisabled;

    public static event Action<GuildErrorCode, GuildInfo?>? OnGuildCreated;

    /// <summary>Raised with the guild's id if it has been deleted.</summary>
    [PublicAPI] public static event Action<GuildErrorCode, string?>? OnGuildDeleted;

    public static event Action<GuildErrorCode>? OnGuildMemberAdded, OnGuildMemberRemoved;
    [PublicAPI] public static event Action<GuildErrorCode>? OnPlayerInvited, OnGuildLeft;

    /// <summary>Also raised if the player has only applied to a closed guild.</summary>
    [PublicAPI] public static event Action<GuildErrorCode>? OnGuildJoined;

    /// <summary>Raised with the number of players whose applications haven't been answered.</summary>
    [PublicAPI] public static event Action<int>? OnPendingRequestsRemaining;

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
