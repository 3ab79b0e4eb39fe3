namespace Platform.Login;

/// <summary>The providers that this game can sign in with.</summary>
public static class AuthenProviderFactory
{
    private static readonly Dictionary<AuthenProvider, Func<ISocialBackend>> sm_creators = new()
    {
        [AuthenProvider.AP_ANON] = () => new Anon(),
    };

    public static bool IsValid(AuthenProvider provider) => sm_creators.ContainsKey(provider);

    public static SocialAuthenticator Create(AuthenProvider provider) => new(provider, sm_creators[provider]());
}
