namespace Platform.Login;

/// <summary>
/// The anonymous account that every device has. Signing in always succeeds, because the login identifies the account by the device's id.
/// </summary>
public sealed class Anon : ISocialBackend
{
    private static int sm_lastID;

    private readonly Dictionary<string, AnonUser> m_users = [];
    private AnonLocalUser? m_localUser;

    static Anon() => AppStatics.OnReset(() => sm_lastID = 0);

    public ISocialLocalUser LocalUser
    {
        get
        {
            m_localUser ??= CreateAnonymousUser<AnonLocalUser>(null);
            m_users[m_localUser.ID] = m_localUser;
            return m_localUser;
        }
    }

    private static string Name => AuthenProvider.AP_ANON.GetDescription();

    [PublicAPI]
    public static bool IsAnonymousUser(string? id) => AccountUtility.IsValidAccountID(id) && id.StartsWith(Name, StringComparison.Ordinal);

    /// <summary>Returns the profile with that id from the active anonymous platform, or creates it if there is none of this type.</summary>
    /// <param name="id">If it isn't valid, a new id is created.</param>
    public static T CreateAnonymousUser<T>(string? id) where T : AnonUser, new()
    {
        if (!AccountUtility.IsValidAccountID(id))
            id = $"{Name}_{++sm_lastID}";
        var users = ((Social.Active as IActiveSocial)?.GetInternalPlatform(AuthenProvider.AP_ANON) as Anon)?.m_users ?? [];
        if (users.GetValueOrDefault(id) is not T user)
            users[id] = user = new() { ID = id };
        return user;
    }

    public void Authenticate(ISocialLocalUser user, Action<bool>? callback = null)
    {
        m_localUser = (AnonLocalUser)user;
        m_localUser.Authenticated = true;
        m_localUser.Underage = false;
        callback?.Invoke(true);
    }

    public void LoadUsers(IReadOnlyList<string> ids, Action<ISocialProfile[]?>? callback)
    {
        foreach (var id in ids.Where(id => !m_users.ContainsKey(id)))
            CreateAnonymousUser<AnonUser>(id);
        callback?.Invoke([.. ids.Select(m_users.GetValueOrDefault).OfType<AnonUser>()]);
    }

    public void Logoff()
    {
        // The authenticator still refers to this user, who must no longer count as signed in.
        m_localUser?.Authenticated = false;
        m_localUser = null;
    }
}
