using static Platform.Login.PlayerHandle;

namespace Platform.Login;

/// <summary>Loads players that the social client doesn't know yet: first their handles, then their accounts with each provider.</summary>
public sealed class LoadUsersRequest : RequestQueue
{
    private static readonly Queue<RequestQueue> sm_requestQueue = [];

    private readonly Action<ISocialProfile[]?>? m_onRequestComplete;
    private readonly LoadRequest m_requestType;

    /// <summary>Set only for a request by account ids.</summary>
    private readonly SocialAuthenticator? m_platform;

    /// <summary>Null if the handles were passed in.</summary>
    private readonly string[]? m_ids;

    private PlayerHandle[] m_handles = [];

    static LoadUsersRequest() => AppStatics.OnReset(sm_requestQueue.Clear);

    private LoadUsersRequest(
        LoadRequest requestType, IEnumerable<string>? ids, Action<ISocialProfile[]?>? onComplete, SocialAuthenticator? platform = null)
    {
        m_requestType = requestType;
        m_ids = ids?.Distinct().ToArray();
        m_onRequestComplete = onComplete;
        m_platform = platform;
    }

    public string[]? UserIDsToLoad => m_ids?.Where(id => FindUser(id) is null).ToArray();

    /// <summary>The players in the order in which they were requested.</summary>
    public ClientUser[] LoadedUsers =>
        [.. (m_ids?.Select(FindUser) ?? m_handles.Select(handle => Social.Client?.TryGetUser(handle.ID))).OfType<ClientUser>()];

    protected override bool IsComplete => UserIDsToLoad is null or [] && m_handles.Length == 0;

    protected override Queue<RequestQueue> InternalQueue => sm_requestQueue;

    public static LoadUsersRequest CreateByAccountID(
        SocialAuthenticator platform, IEnumerable<string> accountIDs, Action<ISocialProfile[]?>? onComplete) =>
        new(LoadRequest.ByAccountID, accountIDs.Where(AccountUtility.IsValidAccountID), onComplete, platform);

    public static LoadUsersRequest CreateByHandleID(IEnumerable<string> handleIDs, Action<ISocialProfile[]?>? onComplete) =>
        new(LoadRequest.ByHandleID, handleIDs.Where(AccountUtility.IsValidAccountID), onComplete);

    public static LoadUsersRequest CreateByHandleName(IEnumerable<string> names, Action<ISocialProfile[]?>? onComplete) =>
        new(LoadRequest.ByHandleName, names.Where(name => !string.IsNullOrEmpty(name)), onComplete);

    public static LoadUsersRequest CreateByPlayerHandle(IEnumerable<PlayerHandle> handles, Action<ISocialProfile[]?>? onComplete) =>
        new(default, null, onComplete) { m_handles = [.. handles.Distinct()] };

    public void LoadHandles(string[] ids, Action<PlayerHandle[]?> onLoaded)
    {
        if (m_requestType == LoadRequest.ByAccountID)
            LoadPlayerHandlesByAccountID(m_platform!.ProviderID, ids, onLoaded);
        else if (m_requestType == LoadRequest.ByHandleID)
            LoadPlayerHandlesByHandleID(ids, onLoaded);
        else
            LoadPlayerHandlesByHandleName(ids, onLoaded);
    }

    protected override void OnComplete() => m_onRequestComplete?.Invoke([.. LoadedUsers]);

    protected override IEnumerator OnProcess()
    {
        var isWaiting = false;
        if (UserIDsToLoad is [_, ..] unknown)
        {
            isWaiting = true;
            LoadHandles(unknown, handles =>
            {
                m_handles = handles ?? [];
                isWaiting = false;
            });
            while (isWaiting)
                yield return null;
        }

        foreach (var provider in AuthenProviderFactory.AllProviders)
        {
            if (Social.Client?.GetAuthenticator(provider) is not { } authenticator)
                continue;
            List<string> accountIDs =
            [
                .. m_handles.Select(handle => handle.GetAccountID(provider) ?? "")
                    .Where(id => AccountUtility.IsValidAccountID(id) && authenticator.TryGetUser(id) is null),
            ];
            if (accountIDs.Count == 0)
                continue;

            isWaiting = true;
            authenticator.Social.LoadUsers(accountIDs, profiles =>
            {
                authenticator.StoreUsers(profiles);
                isWaiting = false;
            });
            while (isWaiting)
                yield return null;
        }
        Social.Client?.StoreUsers(m_handles);
        OnComplete();
    }

    private ClientUser? FindUser(string id) => m_requestType switch
    {
        LoadRequest.ByAccountID => Social.Client?.TryGetUser(m_platform!.ProviderID, id),
        LoadRequest.ByHandleID => Social.Client?.TryGetUser(id),
        _ => Social.Client?.TryGetUserByName(id),
    };
}
