namespace Platform.Login;

/// <summary>A provider that remembers the player on this device.</summary>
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

/// <summary>A provider that can be switched off for this device.</summary>
public interface ISocialPlatformManaged
{
    bool Disabled { get; }
}

/// <summary>Whom an invitation may go to: users are those who play already.</summary>
public enum InviteFilter { All, Users, NonUsers }
