namespace Platform.Login;

/// <summary>A user of any platform.</summary>
public interface ISocialProfile
{
    string? UserName { get; }

    /// <summary>The id of the user's account on that platform.</summary>
    string ID { get; }

    bool IsFriend { get; }

    SocialUserState State { get; }

    Texture? Image { get; }
}

public enum SocialUserState { Online, Away, Busy, Offline, Playing }

/// <summary>A profile whose picture is only loaded on request.</summary>
public interface IUserProfileExt
{
    void ClearImage();

    void LoadImage(SocialImageLoadParams? parameters, Action<bool>? callback);

    bool IsImageLoaded(SocialImageLoadParams? parameters);
}

/// <summary>Specifies which picture of a profile to load. Each type of profile has its own subclass.</summary>
public abstract record SocialImageLoadParams;
