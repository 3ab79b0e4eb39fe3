using System.ComponentModel;

namespace Platform.Login;

/// <summary>A way of signing in. The descriptions are the names that the account service uses.</summary>
public enum AuthenProvider
{
    [Description("UNSUPPORTED")] AP_UNSUPPORTED = -1,
    [Description("ANONYMOUS")] AP_ANON,
    [Description("FENDROLAN")] AP_FENDROLAN,
    [Description("GOOGLE")] AP_GOOGLE_PLAY,
    [Description("APPLE_GAME_CENTER")] AP_GAME_CENTER,
    [Description("FACEBOOK")] AP_FACEBOOK,
    [Description("STEAM"), Obsolete("Not currently implemented")] AP_STEAM,
    [Description("APPLE_SIGN_IN")] AP_APPLE,
}

/// <summary>If a player is signed in with several providers, the one with the lowest value is used to log in.</summary>
public enum ProviderKind : byte { PreferredProvider, PrimaryProvider, SecondaryProvider, NoProvider, UnknownProvider }

public static class AuthenProvider_Extension
{
    public static ProviderKind GetAuthPriority(this AuthenProvider provider) => provider switch
    {
        AuthenProvider.AP_FENDROLAN => ProviderKind.PreferredProvider,
        AuthenProvider.AP_FACEBOOK => ProviderKind.SecondaryProvider,
        >= AuthenProvider.AP_GOOGLE_PLAY and <= AuthenProvider.AP_APPLE => ProviderKind.PrimaryProvider,
        AuthenProvider.AP_ANON => ProviderKind.NoProvider,
        _ => ProviderKind.UnknownProvider,
    };

    /// <summary>Whether this is an external account that players can link.</summary>
    public static bool IsConcreteAuthenticator(this AuthenProvider provider) => provider > AuthenProvider.AP_ANON && Enum.IsDefined(provider);

    /// <summary>Whether players can be signed in without choosing this provider.</summary>
    public static bool HasAutoSignIn(this AuthenProvider provider) =>
        provider is AuthenProvider.AP_ANON or AuthenProvider.AP_GOOGLE_PLAY or AuthenProvider.AP_GAME_CENTER;
}
