namespace Platform.Login.AuthV2;

public sealed class AuthProviderGP : ISocialCreator
{
    [PublicAPI] public static bool IsAvailableForDevice => ProviderBridges.GooglePlay is not null;

    public AuthenProvider ProviderID => AuthenProvider.AP_GOOGLE_PLAY;

    public ISocialBackend Create() => new SocialAuthenticator(ProviderID, new GooglePlaySocial(ProviderBridges.GooglePlay!));
}
