namespace MORV.Shared;

/// <summary>The names that game and service must agree on to communicate.</summary>
public static class ServiceRoutes
{
    /// <summary>The two path segments between the service's address and the API.</summary>
    public const string NAME = "MORV", VERSION = "v1";

    /// <summary>An additional path segment before those two, for support tools. Only available on a developer's service.</summary>
    public const string INTERNAL = "internal";

    /// <summary>The form field that contains the request message of a call.</summary>
    public const string MESSAGE_FIELD = "a_data";

    /// <summary>The form field that contains how many complete loads the game has requested so far, including this call.</summary>
    public const string LOAD_FIELD = "LoadID";

    /// <summary>The path segment under which files are served.</summary>
    public const string CONTENT = "content";

    public const string PROBE_FILE = "zlncsi.txt", PROBE_MARKER = "MORV is here";

    /// <summary>The header with the session key from the login.</summary>
    public const string SESSION_HEADER = "X-Session-Key";

    /// <summary>The response field that contains when the player last joined a guild, in Unix seconds; 0 for never.</summary>
    public const string LAST_JOIN_FIELD = "lastJoinGuildTime";

    /// <summary>The environment variable that tells a restarted service at which address the game expects it.</summary>
    public const string ADDRESS_VARIABLE = "MORV_SERVICE_ADDRESS";

    /// <summary>The environment variable with the private key for the <see cref="ServiceSignature"/>, if the service has a port.</summary>
    public const string PRIVATE_KEY_VARIABLE = "MORV_SERVICE_PRIVATE_KEY";
}
