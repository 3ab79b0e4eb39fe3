namespace MORV.Client;

/// <summary>A picture that a player can choose or is using. Calls made while it is being loaded share that load.</summary>
public sealed class PlayerHandleAvatarInfo(string key, string url, LocalizationText? displayName) : IDisposable
{
    /// <summary>The downloaded texture, which is owned by this object.</summary>
    private Texture? m_loadedTexture;

    private Routine? m_load;

    public PlayerHandleAvatarInfo(IHasAvatarIcon avatar, string url) : this(avatar.GetAvatarKey(), url, avatar.GetAvatarDisplayName())
    {
    }

    /// <summary>"TID_" and an id. For the picture of an external account, the name of its provider instead.</summary>
    public string Key => key;

    /// <summary>Empty if there is no address.</summary>
    public string URL => url;

    public LocalizationText? DisplayName => displayName;

    /// <summary>Null until it has been loaded, or if that fails.</summary>
    public Sprite? Icon { get; private set; }

    /// <summary>Called when the current load has finished.</summary>
    public Action? OnIconLoaded { get; private set; }

    public bool IconLoadInProgress { get; private set; }

    public string RunnableName => $"Avatar_{key}";

    /// <summary>Calls back at once if the picture is part of the game, as most are.</summary>
    public void LoadImage(Action? onLoaded)
    {
        if (MORVUserManager.LoadAvatarSpriteLocallyByKey(key) is { } own)
        {
            Icon = own;
            onLoaded?.Invoke();
            return;
        }
        LoadImageFromServer(onLoaded);
    }

    public void LoadImageFromServer(Action? onLoaded)
    {
        OnIconLoaded += onLoaded;
        if (IconLoadInProgress)
            return;
        if (Icon is null)
            m_load = Runnable.Run(ReloadImage(), RunnableName);
        else
            FinishLoadingImage();
    }

    /// <summary>Does nothing, because the grid of pictures keeps the selection.</summary>
    [PublicAPI]
    public void Select()
    {
    }

    public void FinishLoadingImage()
    {
        IconLoadInProgress = false;
        var waiting = OnIconLoaded;
        OnIconLoaded = null;
        waiting?.Invoke();
    }

    public void Dispose()
    {
        // The routine is cancelled by its handle, not by its name, because another entry may be loading the same picture.
        if (IconLoadInProgress)
            m_load?.Cancel();
        IconLoadInProgress = false;
        OnIconLoaded = null;
        DestroyIcon();
    }

    public void DestroyIcon()
    {
        if (m_loadedTexture is null)
            return;
        m_loadedTexture.Destroy();
        m_loadedTexture = null;
        Icon = null;
    }

    public IEnumerator ReloadImage()
    {
        IconLoadInProgress = true;
        DestroyIcon();
        if (url.Length > 0)
        {
            // The request is null if the address isn't a web address.
            yield return PlayerHandle.DownloadAvatar(
                url, request => m_loadedTexture = request is { Status: WWWManager.Status.Success, Error: "" } ? request.Texture : null);
            m_loadedTexture?.Repeats = false;
            Icon = MORVUserManager.MakeAvatarSprite(m_loadedTexture);
        }
        else if (AuthenProviderFactory.AllProviders.Where(provider => provider.GetDescription() == key).Cast<AuthenProvider?>().FirstOrDefault()
            is { } provider && Social.LocalUser is IAuthUser user)
        {
            bool? isLoaded = null;
            user.LoadAccountImage(provider, new(SocialUser.ImageLoadParams.ImageSize.Normal), success => isLoaded = success);
            while (isLoaded is null)
                yield return null;
            // This picture still belongs to the account, so it isn't destroyed here.
            Icon = MORVUserManager.MakeAvatarSprite(isLoaded == true ? user.GetAccountImage(provider) : null);
        }
        FinishLoadingImage();
    }
}
