namespace MORV.Client;

/// <summary>A real player, in the looks that they chose. A title or frame that is gone or has expired gives way to its slot's default.</summary>
public sealed class ClientUserPlayerInfoProvider : IPlayerInfoProvider
{
    /// <summary>Those whose handles go into the next request: all that are made in one frame share it.</summary>
    private static readonly List<ClientUserPlayerInfoProvider> sm_waiting = [];

    private ClientUser? m_user;

    static ClientUserPlayerInfoProvider() => AppStatics.OnReset(() =>
    {
        sm_waiting.Clear();
        OnUserLoaded = null;
    });

    /// <summary>Begins to load the user.</summary>
    public ClientUserPlayerInfoProvider(string playerID)
    {
        PlayerID = playerID;
        LoadUser();
    }

    /// <summary>The user of any provider has arrived.</summary>
    public static event Action? OnUserLoaded;

    public string PlayerID { get; }

    public bool IsLoaded => Handle is not null;

    private static PlayerCustomizationSettings Looks => Session.PlayerCustomizationSettings;

    private bool IsLocal => MORVUserManager.LocalPlayerHandleID == PlayerID;

    private PlayerHandle? Handle => IsLocal ? MORVUserManager.LocalPlayerHandle : m_user?.PlayerHandle;

    public static ClientUserPlayerInfoProvider CreateLocalPlayerInfoProvider() => new(MORVUserManager.LocalPlayerHandleID);

    /// <summary>Fetches the user, also again. What is known stays until the answer is there.</summary>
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

    /// <summary>The player at this device is here now.</summary>
    public DateTime LastActivityTime() => (IsLocal ? null : Handle?.LastActivityTime) ?? Session.UtcNow;

    private static IEnumerator LoadWaitingUsers()
    {
        yield return Wait.Frame;
        List<ClientUserPlayerInfoProvider> providers = [.. sm_waiting];
        sm_waiting.Clear();

        // Asked by id, the manager would answer with a known user as they were when first loaded.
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
