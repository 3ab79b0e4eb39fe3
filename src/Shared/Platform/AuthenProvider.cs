using System.ComponentModel;

namespace Platform.Login;

/// <summary>A way of signing in, described as the account service calls it.</summary>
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

/// <summary>Among several signed-in providers, the lowest logs in.</summary>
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

    /// <summary>Whether it is an account somewhere else, which a player links.</summary>
    public static bool IsConcreteAuthenticator(this AuthenProvider provider) => provider > AuthenProvider.AP_ANON && Enum.IsDefined(provider);

    /// <summary>Whether it may be used without the player choosing it.</summary>
    public static bool HasAutoSignIn(this AuthenProvider provider) =>
        provider is AuthenProvider.AP_ANON or AuthenProvider.AP_GOOGLE_PLAY or AuthenProvider.AP_GAME_CENTER;
}
