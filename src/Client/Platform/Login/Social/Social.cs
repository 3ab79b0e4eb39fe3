namespace Platform.Login;

/// <summary>Gives access to the active social platform and its local user.</summary>
public static class Social
{
    static Social() => AppStatics.OnReset(() => Active = null);

    /// <summary>Null before the first attempt to log in.</summary>
    public static ISocialBackend? Active { get; set; }

    public static ClientSocial? Client => Active as ClientSocial;

    public static LocalClientUser? LocalUser => Client?.LocalUser;
}
