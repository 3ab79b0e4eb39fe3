namespace Platform.Login.AuthV2;

/// <summary>Creates the anonymous provider, which every device has.</summary>
public sealed class AuthProviderAnon : ISocialCreator
{
    public AuthenProvider ProviderID => AuthenProvider.AP_ANON;

    public ISocialBackend Create() => new SocialAuthenticator(ProviderID, new Anon());
}
