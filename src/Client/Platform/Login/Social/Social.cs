namespace Platform.Login;

/// <summary>The one platform that the game asks who is playing.</summary>
public static class Social
{
    static Social() => AppStatics.OnReset(() => Active = null);

    /// <summary>Null before the first attempt to log in.</summary>
    public static ISocialBackend? Active { get; set; }

    public static ClientSocial? Client => Active as ClientSocial;

    public static LocalClientUser? LocalUser => Client?.LocalUser;
}
