using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>
/// What the local users of all providers have in common: initialisation after the sign-in, loading friends, and writing credentials.
/// </summary>
public sealed class LocalUserFramework(ILocalUserExt userImpl) : ILocalUserExt
{
    private Action<bool>? m_onFriendsLoaded;

    public bool Initialized { get; private set; }
    public bool Initializing { get; private set; }
    public bool FriendsLoaded { get; private set; }
    public bool LoadingFriends { get; private set; }

    [PublicAPI] public ILocalUserExt Interface => this;

    public IEnumerable<KeyValuePair<string, string>> Credentials => userImpl.Credentials;

    public string? AuthToken => userImpl.AuthToken;

    public void CollectLoginData(bool firstLogin) => userImpl.CollectLoginData(firstLogin);

    public void LoadFriendsFromAccount(Action<bool> callback) => userImpl.LoadFriendsFromAccount(callback);

    public IEnumerator InitializeInternal() => userImpl.InitializeInternal();

    public void Clear() => ClearFriends();

    public void ClearFriends()
    {
        FriendsLoaded = false;
        userImpl.ClearFriends();
        if (LoadingFriends)
            m_onFriendsLoaded += _ => ClearFriends();
    }

    public void Initialize()
    {
        if (Initialized || Initializing)
            return;
        Initializing = true;
        Runnable.Run(WaitForInitialization(), nameof(WaitForInitialization));
    }

    /// <param name="callback">If friends were loaded before, it is called twice: at once, and again when they have been reloaded.</param>
    public void LoadFriends(Action<bool>? callback)
    {
        if (FriendsLoaded)
            callback?.Invoke(true);
        m_onFriendsLoaded += callback;
        if (LoadingFriends || !(Initialized || Initializing))
            return;

        LoadingFriends = true;
        LoadFriendsFromAccount(success =>
        {
            var waiting = m_onFriendsLoaded;
            FriendsLoaded = true;
            LoadingFriends = false;
            m_onFriendsLoaded = null;
            waiting?.Invoke(success);
        });
    }

    public JObject CredentialsToJSON() => new(Credentials.Select(pair => new JProperty(pair.Key, pair.Value)));

    public void PopulateFormData(WebForm form)
    {
        foreach (var (name, value) in Credentials)
            form.Add(name, value);
    }

    private IEnumerator WaitForInitialization()
    {
        for (var steps = InitializeInternal(); steps.MoveNext();)
            yield return null;
        Initialized = true;
        Initializing = false;
    }
}
