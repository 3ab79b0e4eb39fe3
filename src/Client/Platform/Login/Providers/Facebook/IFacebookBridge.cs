using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The connection to the social network. Its callbacks are called on the main thread.</summary>
public interface IFacebookBridge
{
    bool IsInitialized { get; }

    /// <summary>Null if nobody is logged in.</summary>
    FBAccess? Access { get; }

    /// <param name="onGameShown">Called with false when the network's own screens cover the game, and with true when they have closed.</param>
    void Initialize(Action onComplete, Action<bool> onGameShown);

    void LogIn(IReadOnlyList<string> permissions, Action<FBResult?> callback);

    void LogOut();

    void Get(string path, Action<FBResult?> callback);

    void Delete(string path, Action<FBResult?> callback);

    void ShowAppRequest(
        string message, IReadOnlyList<string>? recipients, IReadOnlyList<string>? filters, string data, string title, Action<FBResult?> callback);

    void ShowFeed(
        string toID, Uri? link, string linkName, string caption, string description, Uri? picture, string mediaSource,
        Action<FBResult?> callback);
}

/// <summary>The access that a login has granted. Not a record, because a record's text would reveal the token.</summary>
public sealed class FBAccess(string token, string userID, IReadOnlyList<string> permissions)
{
    public string Token => token;
    public string UserID => userID;
    public IReadOnlyList<string> Permissions => permissions;
}

/// <summary>The social network's response to any request.</summary>
/// <param name="Raw">The response as JSON.</param>
/// <param name="Error">Empty if the request succeeded.</param>
public sealed record FBResult(string Raw = "", string Error = "", bool IsCanceled = false, Texture? Picture = null)
{
    public bool IsSuccess => Error.Length == 0;

    /// <summary>Returns the response as an object, or null if it isn't one.</summary>
    public JObject? ReadJson()
    {
        try
        {
            return JsonConvert.DeserializeObject<JToken>(Raw) as JObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
