namespace MORV.Shared;

/// <summary>The names that game and service use for the player's data.</summary>
public static class PlayerDataConsts
{
    public const string SERVICE_OBJECT_CONTEXT_ID = "MORVPlayerPersist";
    [PublicAPI] public const int INVALID_REQUEST_ID = -1;
    public const string REQUEST_ID_FIELD = "RequestID";

    public static readonly IReadOnlyList<string> ALL_SERVICE_OBJECT_CONTEXT_IDS = [SERVICE_OBJECT_CONTEXT_ID];
}
