namespace Platform.Login;

/// <summary>A provider that stores information about the player on this device.</summary>
public interface ISocialPlatformCached
{
    void ClearCachedInfo();
}

public interface ISocialPlatformFeed
{
    void PostFeed(
        string toID, Uri? link, string linkName, string linkCaption, string linkDescription, Uri? imageURL, string mediaSource,
        Action<bool>? callback);
}

public interface ISocialPlatformInvite
{
    void InviteFriends(string message, string title, InviteFilter types, IReadOnlyList<string>? toIDs, Action<bool>? onInvitationsSent);
}

/// <summary>A provider that can be disabled on this device.</summary>
public interface ISocialPlatformManaged
{
    bool Disabled { get; }
}

/// <summary>Who can be invited. Users are those who already play the game.</summary>
public enum InviteFilter { All, Users, NonUsers }
