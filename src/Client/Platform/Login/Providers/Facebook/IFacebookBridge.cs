using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>The social network. It answers on the main thread.</summary>
public interface IFacebookBridge
{
    bool IsInitialized { get; }

    /// <summary>Null while nobody is logged in.</summary>
    FBAccess? Access { get; }

    /// <param name="onGameShown">Told false while the network's own screens hide the game, and true afterwards.</param>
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

/// <summary>What a log-in has granted. No record: that would print its token.</summary>
public sealed class FBAccess(string token, string userID, IReadOnlyList<string> permissions)
{
    public string Token => token;
    public string UserID => userID;
    public IReadOnlyList<string> Permissions => permissions;
}

/// <summary>The network's answer to anything.</summary>
/// <param name="Raw">JSON.</param>
/// <param name="Error">Empty after a success.</param>
public sealed record FBResult(string Raw = "", string Error = "", bool IsCanceled = false, Texture? Picture = null)
{
    public bool IsSuccess => Error.Length == 0;

    /// <summary>Null: it is no JSON object.</summary>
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
