namespace MORV.Client;

/// <summary>A real player, with the look that they chose. The default replaces a title or frame that no longer exists or has expired.</summary>
public sealed class ClientUserPlayerInfoProvider : IPlayerInfoProvider
{
    /// <summary>The providers that are included in the next request. All those created in the same frame share it.</summary>
    private static readonly List<ClientUserPlayerInfoProvider> sm_waiting = [];

    private ClientUser? m_user;

    static ClientUserPlayerInfoProvider() => AppStatics.OnReset(() =>
    {
        sm_waiting.Clear();
        OnUserLoaded = null;
    });

    /// <summary>Starts loading the user.</summary>
    public ClientUserPlayerInfoProvider(string playerID)
    {
        PlayerID = playerID;
        LoadUser();
    }

    /// <summary>Raised when the users of any providers have been loaded.</summary>
    public static event Action? OnUserLoaded;

    public string PlayerID { get; set; }

    public bool IsLoaded => Handle is not null;

    private static PlayerCustomizationSettings Looks => Session.PlayerCustomizationSettings;

    private bool IsLocal => MORVUserManager.LocalPlayerHandleID == PlayerID;

    private PlayerHandle? Handle => IsLocal ? MORVUserManager.LocalPlayerHandle : m_user?.PlayerHandle;

    [PublicAPI]
    public static ClientUserPlayerInfoProvider CreateLocalPlayerInfoProvider() => new(MORVUserManager.LocalPlayerHandleID);

    /// <summary>Loads the user, or loads them again. Known data is kept until the answer arrives.</summary>
    public void LoadUser()
    {
        if (IsLocal || PlayerID.Length == 0)
            return;
        sm_waiting.Add(this);
        if (sm_waiting.Count == 1)
            Runnable.Run(LoadWaitingUsers(), nameof(LoadWaitingUsers));
    }

    public string? GetPlayerName() => Handle is { } handle ? InhabitantTranslator.Translate(handle.UserName) : null;

    public LocalizationText? GetPlayerTitle(MORVPublicPlayerData publicData) =>
        Worn(publicData.PlayerTitleTID, Looks.m_playerTitleSlotTID)
            is PlayerCustomizationOptionTemplate { m_type: PlayerCustomizationOptionTypePlayerTitle title } ? title.m_titleText : null;

    public void LoadPlayerIcon(MORVPublicPlayerData publicData, Action<Sprite?>? callback) =>
        MORVUserManager.Instance?.LoadPlayerAvatarSprite(publicData, Handle, callback);

    public int GetAvatarFrameSpriteTID(MORVPublicPlayerData publicData) =>
        (Worn(publicData.AvatarFrameTID, Looks.m_avatarFrameSlotTID) as IHasAppearance)?.Appearance?.SpriteTID ?? 0;

    /// <summary>For the local player, this is always now.</summary>
    public DateTime LastActivityTime() => (IsLocal ? null : Handle?.LastActivityTime) ?? Session.UtcNow;

    private static IEnumerator LoadWaitingUsers()
    {
        yield return Wait.Frame;
        List<ClientUserPlayerInfoProvider> providers = [.. sm_waiting];
        sm_waiting.Clear();

        // Loaded by their handles, because the manager would return a known id's user as they were when first loaded.
        PlayerHandle.LoadPlayerHandlesByHandleID(
            [.. providers.Select(provider => provider.PlayerID).Distinct()],
            handles => MORVUserManager.Instance?.LoadUsers<ClientUser>(handles, TakeUsers));

        void TakeUsers(ClientUser[] users)
        {
            foreach (var provider in providers)
                provider.m_user = Array.Find(users, user => user.ID == provider.PlayerID) ?? provider.m_user;
            if (users.Length > 0)
                OnUserLoaded?.Invoke();
        }
    }

    private static TemplateObject? Worn(int optionTID, int slotTID) =>
        Session.Loader.LoadAsset<TemplateObject>(optionTID) is { } chosen
        && (chosen as PlayerCustomizationOptionTemplate)?.IsExpired(Session) != true
            ? chosen
            : Session.Loader.LoadAsset<TemplateObject>(Looks.GetDefaultCustomizationOptionForSlot(slotTID));
}
