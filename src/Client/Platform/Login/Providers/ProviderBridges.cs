namespace Platform.Login;

/// <summary>The ways to the providers. One without a bridge isn't offered. They are set before the first login.</summary>
public static class ProviderBridges
{
    static ProviderBridges() => AppStatics.OnReset(() => (GooglePlay, Facebook) = (null, null));

    public static IGooglePlayBridge? GooglePlay { get; set; }

    public static IFacebookBridge? Facebook { get; set; }
}
