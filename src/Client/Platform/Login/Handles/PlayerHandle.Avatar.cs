namespace Platform.Login;

// The player's avatar, and the catalogue of avatars.
public partial class PlayerHandle
{
    private const float RETRY_SECONDS = 10, MAX_RETRY_SECONDS = 60;

    /// <summary>The URLs of the avatars by their keys.</summary>
    private static readonly SortedDictionary<string, string> sm_availableAvatars = new(new AvatarSorter());

    private static bool sm_requestingAvailableAvatars;

    /// <summary>Raised when the catalogue has been loaded. All subscribers are then removed.</summary>
    public static event Action<IReadOnlyDictionary<string, string>>? OnAvailableAvatarsLoaded;

    /// <summary>The loaded picture, which belongs to this handle.</summary>
    public Texture? Image { get; private set; }

    /// <summary>The parameters with which the picture was loaded.</summary>
    public AvatarImageLoadParams? CachedAvatarParams { get; private set; }

    public bool LoadingImage { get; private set; }

    /// <param name="refresh">Whether to load the catalogue again even if it is known.</param>
    /// <param name="callback">Receives the URLs of the avatars by their keys, in the order in which they are shown.</param>
    public static void GetAvatarImages(bool refresh, Action<IReadOnlyDictionary<string, string>>? callback)
    {
        OnAvailableAvatarsLoaded += callback;
        Runnable.Run(RequestAvatarImages(refresh), nameof(RequestAvatarImages));
    }

    /// <summary>Downloads an avatar, and retries for up to a minute.</summary>
    /// <param name="onDownloadComplete">Receives the last request, or null if the URL isn't a web address.</param>
    public static IEnumerator DownloadAvatar(string url, Action<WWWManager.Request?> onDownloadComplete)
    {
        // The URL comes from outside, so it must not lead to a local file.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            onDownloadComplete(null);
            yield break;
        }

        for (var waited = 0f; ; waited += RETRY_SECONDS)
        {
            using var request = WWWManager.RequestContentsAsTexture(url);
            yield return request;
            if (HasSucceeded(request) || waited >= MAX_RETRY_SECONDS)
            {
                onDownloadComplete(request);
                yield break;
            }
            yield return Wait.RealSeconds(RETRY_SECONDS);
        }
    }

    /// <returns>Null if the player's avatar isn't from the catalogue.</returns>
    public string? FindAvatarKey() =>
        sm_availableAvatars.FirstOrDefault(avatar => avatar.Value == GetAvatarURL(AuthenProvider.AP_FENDROLAN)).Key;

    public void LoadImage(SocialImageLoadParams? parameters, Action<bool>? callback) =>
        Runnable.Run(RetrieveAvatar(parameters as AvatarImageLoadParams, callback), nameof(RetrieveAvatar));

    public bool IsImageLoaded(SocialImageLoadParams? parameters) => Image.Alive() && CachedAvatarParams == parameters as AvatarImageLoadParams;

    public void ClearImage()
    {
        Image?.Destroy();
        Image = null;
    }

    public static IEnumerator RequestAvatarImages(bool refresh)
    {
        const string call = "getAvatarImageList";
        if (sm_requestingAvailableAvatars)
            yield break;

        if (refresh || sm_availableAvatars.Count == 0)
        {
            sm_requestingAvailableAvatars = true;
            sm_availableAvatars.Clear();
            using var request = WWWManager.RequestContents(PLAYER_HANDLE_SERVICE_URL + call, WebForms.Of(("cid", LoginIDs.CID)));
            yield return request;
            sm_requestingAvailableAvatars = false;
            if (ParseResponse(request, call, out var answer) == PlayerHandleResult.Success)
            {
                foreach (var avatar in ObjectsOf(answer, "result"))
                    sm_availableAvatars[avatar.Text("avatarImageKey")] = avatar.Text("zlAvatarImageUrl");
            }
        }

        var waiting = OnAvailableAvatarsLoaded;
        OnAvailableAvatarsLoaded = null;
        waiting?.Invoke(sm_availableAvatars.AsReadOnly());
    }

    public IEnumerator RetrieveAvatar(AvatarImageLoadParams? parameters, Action<bool>? callback)
    {
        while (LoadingImage)
            yield return null;
        if (parameters is not null && !IsImageLoaded(parameters) && GetAvatarURL(parameters.ProviderID) is { Length: > 0 } url)
        {
            ClearImage();
            LoadingImage = true;
            CachedAvatarParams = parameters;
            yield return Runnable.Run(
                DownloadAvatar(url, request => Image = HasSucceeded(request) ? request!.Texture : null), nameof(DownloadAvatar));
            Image?.Repeats = false;
            LoadingImage = false;
        }
        callback?.Invoke(IsImageLoaded(parameters));
    }

    private static bool HasSucceeded(WWWManager.Request? request) => request is { Status: WWWManager.Status.Success, Error: "" };

    private static void ForgetAvailableAvatars()
    {
        sm_availableAvatars.Clear();
        sm_requestingAvailableAvatars = false;
        OnAvailableAvatarsLoaded = null;
    }

    private void UpdateImageFrom(PlayerHandle source)
    {
        if (source.Image is { } picture)
        {
            if (Image != picture)
                ClearImage();
            source.Image = null;
            Image = picture;
            CachedAvatarParams = source.CachedAvatarParams;
        }
        else if (CachedAvatarParams is not { ProviderID: var provider } || GetAvatarURL(provider) != source.GetAvatarURL(provider))
        {
            ClearImage();
        }
    }

    /// <summary>Requests the avatar that a player has with this provider.</summary>
    public sealed record AvatarImageLoadParams(AuthenProvider ProviderID) : SocialImageLoadParams;
}
