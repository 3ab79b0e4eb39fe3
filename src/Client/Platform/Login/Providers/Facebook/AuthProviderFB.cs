namespace Platform.Login.AuthV2;

public sealed class AuthProviderFB : ISocialCreator
{
    [PublicAPI] public static bool IsAvailableForDevice => ProviderBridges.Facebook is not null;

    public AuthenProvider ProviderID => AuthenProvider.AP_FACEBOOK;

    public ISocialBackend Create() => new SocialAuthenticator(ProviderID, new FacebookSocial(ProviderBridges.Facebook!));
}
