namespace Platform.Login;

/// <summary>Any user of a platform.</summary>
public interface ISocialProfile
{
    string? UserName { get; }

    /// <summary>The account's id on that platform.</summary>
    string ID { get; }

    bool IsFriend { get; }

    SocialUserState State { get; }

    Texture? Image { get; }
}

public enum SocialUserState { Online, Away, Busy, Offline, Playing }

/// <summary>A profile whose picture is fetched when somebody wants to see it.</summary>
public interface IUserProfileExt
{
    void ClearImage();

    void LoadImage(SocialImageLoadParams? parameters, Action<bool>? callback);

    bool IsImageLoaded(SocialImageLoadParams? parameters);
}

/// <summary>Which picture of a profile is wanted. Each kind of profile has a kind of its own.</summary>
public abstract record SocialImageLoadParams;
