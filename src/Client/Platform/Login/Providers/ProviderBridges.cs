namespace Platform.Login;

/// <summary>The connections to the login providers, which must be set before the first login. Providers without one aren't offered.</summary>
public static class ProviderBridges
{
    static ProviderBridges() => AppStatics.OnReset(() =>
    {
        GooglePlay = null;
        Facebook = null;
    });

    public static IGooglePlayBridge? GooglePlay { get; set; }

    public static IFacebookBridge? Facebook { get; set; }
}
