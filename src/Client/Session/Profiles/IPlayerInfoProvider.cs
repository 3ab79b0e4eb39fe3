namespace MORV.Client;

/// <summary>What a player's panel shows of somebody, real or made up. Pictures are ids; 0: none.</summary>
public interface IPlayerInfoProvider
{
    string PlayerID { get; }

    /// <summary>Null while it isn't known.</summary>
    string? GetPlayerName();

    LocalizationText? GetPlayerTitle(MORVPublicPlayerData publicData);

    int GetPlayerIconSpriteTID(MORVPublicPlayerData publicData);

    int GetAvatarFrameSpriteTID(MORVPublicPlayerData publicData);

    DateTime LastActivityTime();
}
