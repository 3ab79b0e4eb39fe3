namespace MORV.Shared;

/// <summary>What game and service must agree on in order to find each other.</summary>
public static class ServiceRoutes
{
    /// <summary>The two parts between the service's address and the api.</summary>
    public const string NAME = "MORV", VERSION = "v1";

    /// <summary>Before those two: the way of the support's tools, which only a developer's service has.</summary>
    public const string INTERNAL = "internal";

    /// <summary>The field of a call's form that holds its request message.</summary>
    public const string MESSAGE_FIELD = "a_data";

    /// <summary>The field that says how many full loads the game has asked for, this call included.</summary>
    public const string LOAD_FIELD = "LoadID";

    /// <summary>The part under which files are served.</summary>
    public const string CONTENT = "content";

    public const string PROBE_FILE = "zlncsi.txt", PROBE_MARKER = "MORV is here";

    /// <summary>Carries the key that the login gave out.</summary>
    public const string SESSION_HEADER = "X-Session-Key";

    /// <summary>In the answer about a player's guild: when they last joined one, in Unix seconds; 0: never.</summary>
    public const string LAST_JOIN_FIELD = "lastJoinGuildTime";

    /// <summary>Of the environment: tells a service that is started again where the game is looking for it.</summary>
    public const string ADDRESS_VARIABLE = "MORV_SERVICE_ADDRESS";
}
