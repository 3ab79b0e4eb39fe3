namespace Platform.Login;

/// <summary>A player of the game, with their accounts at the login providers.</summary>
public interface IAuthUser : ISocialProfile, IUserProfileExt
{
    PlayerHandle? PlayerHandle { get; }

    /// <returns>"0" if the player has no such account.</returns>
    string GetAccountID(AuthenProvider provider);

    Texture? GetAccountImage(AuthenProvider provider);

    string? GetAccountUserName(AuthenProvider provider);

    bool IsAccountFriend(AuthenProvider provider);

    void LoadAccountImage(AuthenProvider provider, SocialUser.ImageLoadParams parameters, Action<bool>? callback);

    [PublicAPI]
    void UpdatePlayerHandle(PlayerHandle? handle);
}

/// <summary>The player on this device.</summary>
[PublicAPI]
public interface IAuthLocalUser : IAuthUser, ISocialLocalUser
{
    bool FirstLogin { get; set; }

    new LocalPlayerHandle? PlayerHandle { get; }

    IReadOnlyList<ISocialProfile>? GetAccountFriends(AuthenProvider provider);

    void LoadAccountFriends(AuthenProvider provider, Action<bool>? callback);
}
