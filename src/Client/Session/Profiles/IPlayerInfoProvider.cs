namespace MORV.Client;

/// <summary>What a player's panel shows of somebody, real or made up. A callback gets null where there is no picture.</summary>
public interface IPlayerInfoProvider
{
    /// <summary>Until then, name and last activity aren't known.</summary>
    bool IsLoaded { get; }

    string PlayerID { get; }

    LocalizationText? GetPlayerTitle(MORVPublicPlayerData publicData);

    /// <summary>Null while it isn't known.</summary>
    string? GetPlayerName();

    void LoadPlayerIcon(MORVPublicPlayerData publicData, Action<Sprite?>? callback);

    /// <summary>0: none.</summary>
    int GetAvatarFrameSpriteTID(MORVPublicPlayerData publicData);

    /// <summary>Of a guild that the provider itself knows of; one that the profile names is the cache's to tell.</summary>
    string? GetGuildName() => null;

    /// <inheritdoc cref="GetGuildName"/>
    void LoadGuildIcon(Action<Sprite?>? callback) => callback?.Invoke(null);

    DateTime LastActivityTime();
}
