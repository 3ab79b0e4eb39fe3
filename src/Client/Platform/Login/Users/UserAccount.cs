namespace Platform.Login;

/// <summary>A player's account with one provider.</summary>
public class UserAccount : ISocialProfile, IUserProfileExt
{
    public UserAccount(AuthenProvider providerID, ISocialProfile user)
    {
        if (providerID == AuthenProvider.AP_UNSUPPORTED)
            throw new ArgumentException($"a_providerID cannot be {providerID.GetDescription()}");
        ProviderID = providerID;
        Internal = user ?? throw new ArgumentException("a_user cannot be null");
    }

    public AuthenProvider ProviderID { get; set; }

    /// <summary>The provider's own profile.</summary>
    public ISocialProfile Internal { get; }

    public virtual bool IsFriend => Internal.IsFriend;
    public virtual string ID => Internal.ID;
    public virtual string? UserName => Internal.UserName;
    public virtual Texture? Image => Internal.Image;
    public virtual SocialUserState State => Internal.State;

    private IUserProfileExt? InternalExt => Internal as IUserProfileExt;

    public virtual void ClearImage() => InternalExt?.ClearImage();

    public virtual bool IsImageLoaded(SocialImageLoadParams? parameters) => InternalExt?.IsImageLoaded(parameters) ?? Image is not null;

    public virtual void LoadImage(SocialImageLoadParams? parameters, Action<bool>? callback)
    {
        if (InternalExt is { } profile)
            profile.LoadImage(parameters, callback);
        else
            callback?.Invoke(false);
    }
}
