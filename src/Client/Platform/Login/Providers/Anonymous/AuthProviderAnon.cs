namespace Platform.Login.AuthV2;

/// <summary>Every device has the anonymous provider.</summary>
public sealed class AuthProviderAnon : ISocialCreator
{
    public AuthenProvider ProviderID => AuthenProvider.AP_ANON;

    public ISocialBackend Create() => new SocialAuthenticator(ProviderID, new Anon());
}
