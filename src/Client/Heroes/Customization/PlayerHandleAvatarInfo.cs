namespace MORV.Client;

/// <summary>A picture that a player can choose or shows. All who ask for it while it is being loaded share that load.</summary>
public sealed class PlayerHandleAvatarInfo(string key, string url, LocalizationText? displayName) : IDisposable
{
    /// <summary>Downloaded, and owned by this object.</summary>
    private Texture? m_loadedTexture;

    private Routine? m_load;

    public PlayerHandleAvatarInfo(IHasAvatarIcon avatar, string url) : this(avatar.GetAvatarKey(), url, avatar.GetAvatarDisplayName())
    {
    }

    /// <summary>"TID_" and an id; for the picture of an account elsewhere, the name of its provider.</summary>
    public string Key => key;

    /// <summary>Empty: it has none.</summary>
    public string URL => url;

    public LocalizationText? DisplayName => displayName;

    /// <summary>Null until it is loaded, and if it can't be.</summary>
    public Sprite? Icon { get; private set; }

    /// <summary>Who waits for the load that is under way.</summary>
    public Action? OnIconLoaded { get; private set; }

    public bool IconLoadInProgress { get; private set; }

    public string RunnableName => $"Avatar_{key}";

    /// <summary>Most pictures are the game's own, and there at once.</summary>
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

    public void FinishLoadingImage()
    {
        IconLoadInProgress = false;
        var waiting = OnIconLoaded;
        OnIconLoaded = null;
        waiting?.Invoke();
    }

    public void Dispose()
    {
        // By its handle: another entry may be loading the same picture.
        if (IconLoadInProgress)
            m_load?.Cancel();
        (IconLoadInProgress, OnIconLoaded) = (false, null);
        DestroyIcon();
    }

    public void DestroyIcon()
    {
        if (m_loadedTexture is null)
            return;
        m_loadedTexture.Destroy();
        (m_loadedTexture, Icon) = (null, null);
    }

    private IEnumerator ReloadImage()
    {
        IconLoadInProgress = true;
        DestroyIcon();
        if (url.Length > 0)
        {
            // Null: the address isn't one of the web.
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
            // This picture stays the account's.
            Icon = MORVUserManager.MakeAvatarSprite(isLoaded == true ? user.GetAccountImage(provider) : null);
        }
        FinishLoadingImage();
    }
}
