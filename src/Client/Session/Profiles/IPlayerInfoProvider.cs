namespace MORV.Client;

/// <summary>What a player's panel shows about someone, who may be real or generated. Callbacks receive null if there is no picture.</summary>
public interface IPlayerInfoProvider
{
    /// <summary>Whether the name and the last activity are known yet.</summary>
    bool IsLoaded { get; }

    [PublicAPI] string PlayerID { get; }

    LocalizationText? GetPlayerTitle(MORVPublicPlayerData publicData);

    /// <summary>Null while it isn't known.</summary>
    string? GetPlayerName();

    void LoadPlayerIcon(MORVPublicPlayerData publicData, Action<Sprite?>? callback);

    /// <summary>Returns 0 if there is none.</summary>
    int GetAvatarFrameSpriteTID(MORVPublicPlayerData publicData);

    /// <summary>Returns the name of a guild that only the provider knows. Guilds that the profile refers to are in the cache instead.</summary>
    [PublicAPI]
    string? GetGuildName() => null;

    /// <inheritdoc cref="GetGuildName"/>
    [PublicAPI]
    void LoadGuildIcon(Action<Sprite?>? callback) => callback?.Invoke(null);

    DateTime LastActivityTime();
}
