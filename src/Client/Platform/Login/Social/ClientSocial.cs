using static Platform.Login.AuthenProvider;

namespace Platform.Login;

/// <summary>The game's own social platform: the linked login providers, the local user, and the other players that have been loaded.</summary>
public sealed partial class ClientSocial : SocialPlatform, IActiveSocial
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(ClientSocial));

    private readonly SocialAuthenticator?[] m_linkedAuthenticators = new SocialAuthenticator?[AuthenProviderFactory.NUM_AUTHENTICATORS];
    private readonly LocalClientUser m_localUser = new(null);

    static ClientSocial() => AppStatics.OnReset(() => OnAuthenticatorsUpdated = null);

    public ClientSocial(bool resetCID, IEnumerable<SocialAuthenticator?> authenticators)
    {
        ResetCID = resetCID;
        foreach (var authenticator in authenticators.OfType<SocialAuthenticator>())
            SetAuthenticator(authenticator.ProviderID, authenticator);
    }

    /// <summary>Raised when a provider's account was linked, replaced or unlinked.</summary>
    public static event Action? OnAuthenticatorsUpdated;

    /// <summary>Whether the anonymous login requests a new account. Reset by the next successful login.</summary>
    public bool ResetCID { get; private set; }

    /// <summary>The provider of the last successful login.</summary>
    public AuthenProvider MasterProviderID { get; private set; } = AP_UNSUPPORTED;

    /// <summary>The authenticators in ascending order of their providers.</summary>
    public IEnumerable<SocialAuthenticator> Authenticators => m_linkedAuthenticators.OfType<SocialAuthenticator>();

    public override LocalClientUser LocalUser
    {
        get
        {
            if (m_localUser.Authenticated && AccountUtility.IsValidAccountID(m_localUser.ID))
                m_users.TryAdd(m_localUser.ID, m_localUser);
            return m_localUser;
        }
    }

    public static void CreateActiveSocial(IReadOnlyList<AuthenProvider>? providers, bool resetCID)
    {
        if (providers is not { Count: > 0 })
            throw new InvalidOperationException("Attempt to CreateActiveSocial with no authentication providers");

        var authenticators = providers.Select(CreateAuthenticator).ToList();
        foreach (var (provider, _) in providers.Zip(authenticators).Where(made => made.Second is null))
            sm_log.Warning($"CreateActiveSocial: Unable to find authenticator for {provider.GetDescription()}");
        if (authenticators.TrueForAll(authenticator => authenticator is null))
            sm_log.Error("CreateActiveSocial: Creating active social platform with no linked authenticators");
        Social.Active = new ClientSocial(resetCID, authenticators);
    }

    /// <summary>Moves these providers to a new active platform without signing them out. Does nothing if none of them is linked.</summary>
    public static void CloneActiveSocial(bool resetCID, params AuthenProvider[] providers)
    {
        if (Social.Client is not { } active)
            return;
        var moved = providers.Select(active.GetAuthenticator).OfType<SocialAuthenticator>().ToList();
        if (moved.Count == 0)
            return;
        moved.ForEach(authenticator => active.SetAuthenticator(authenticator.ProviderID, null));
        active.Logoff();
        Social.Active = new ClientSocial(resetCID, moved);
    }

    public void SetAuthenticator(AuthenProvider provider, SocialAuthenticator? authenticator)
    {
        if (provider < 0)
            throw new ArgumentException($"{provider.GetDescription()} cannot have an authenticator.");
        m_linkedAuthenticators[(int)provider] = authenticator;
        m_localUser.SetAccount(provider, authenticator?.LocalUser);
    }

    public SocialAuthenticator? GetAuthenticator(AuthenProvider provider) => provider < 0 ? null : m_linkedAuthenticators[(int)provider];

    public ISocialBackend? GetInternalPlatform(AuthenProvider provider) => GetAuthenticator(provider)?.Social;

    public void ForEachAuthenticator(Action<SocialAuthenticator>? action)
    {
        foreach (var authenticator in Authenticators)
            action?.Invoke(authenticator);
    }

    /// <summary>Signs out of all providers, which stay linked.</summary>
    public override void Logoff() => ForEachAuthenticator(authenticator => authenticator.Logoff());

    public void ForgetMe() => ForEachAuthenticator(authenticator => authenticator.ClearCachedInfo());

    public override string ToString() => string.Join(',', Authenticators.Select(authenticator => authenticator.ProviderID.GetDescription()));

    private static SocialAuthenticator? CreateAuthenticator(AuthenProvider provider) =>
        AuthenProviderFactory.GetCreator(provider)?.Create() as SocialAuthenticator;

    private void Drop(AuthenProvider provider)
    {
        GetAuthenticator(provider)?.Logoff();
        SetAuthenticator(provider, null);
    }

    /// <summary>Blocks other logins, links and unlinks until it is disposed.</summary>
    public sealed class AuthenticationProcess : IDisposable
    {
        static AuthenticationProcess() => AppStatics.OnReset(() => Active = false);

        public AuthenticationProcess() => Active = true;

        public static bool Active { get; private set; }

        public void Dispose() => Active = false;
    }
}
