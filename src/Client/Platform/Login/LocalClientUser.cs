using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The player at this device.</summary>
public sealed class LocalClientUser
{
    /// <summary>How the last login went, or that one is under way.</summary>
    public LoginResult Status { get; set; }

    /// <summary>The service made the account for this login.</summary>
    public bool FirstLogin { get; private set; }

    /// <summary>Null until a login has succeeded.</summary>
    public LocalPlayerHandle? PlayerHandle { get; private set; }

    public void SyncPlayerHandle(JObject loginAnswer) =>
        (PlayerHandle, FirstLogin) = (new(loginAnswer), loginAnswer.Flag("firstLogin"));
}
