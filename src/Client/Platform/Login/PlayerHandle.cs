using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>A player as other players know them.</summary>
/// <param name="record">As the account service describes a handle.</param>
public class PlayerHandle(JObject record) : ISocialProfile, IUserProfileExt
{
    private Dictionary<string, string> m_accountIDs = (record["authenticators"] ?? new JArray()).OfType<JObject>()
        .ToDictionary(entry => entry.Text("authenticator"), entry => entry.Text("accountId"));

    public string ID { get; } = record.Text("playerId");
    public string UserName { get; private set; } = record.Text("playerHandle");
    public DateTime LastActivityTime { get; } = DateTime.UnixEpoch.AddMilliseconds(record.Number("lastActivityTime"));
    public bool IsFriend => false;
    public SocialUserState State => SocialUserState.Offline;
    public Texture? Image => null;

    public string? GetAccountID(AuthenProvider provider) => m_accountIDs.GetValueOrDefault($"{provider}");

    public void RemoveAccount(AuthenProvider provider) => m_accountIDs.Remove($"{provider}");

    public void CopyFrom(PlayerHandle source) => (UserName, m_accountIDs) = (source.UserName, source.m_accountIDs);

    public void ClearImage()
    {
    }

    public void LoadImage(SocialImageLoadParams? parameters, Action<bool>? callback) => callback?.Invoke(false);

    public bool IsImageLoaded(SocialImageLoadParams? parameters) => false;

    /// <param name="onLoadComplete">Gets those that exist; none when the service didn't tell.</param>
    public static void LoadPlayerHandlesByHandleID(IEnumerable<string> handleIDs, Action<List<PlayerHandle>> onLoadComplete) =>
        Runnable.Run(RequestPlayerHandles("playerId", string.Join(',', handleIDs), onLoadComplete), "RequestPlayerHandlesHandleID");

    private static IEnumerator RequestPlayerHandles(string field, string ids, Action<List<PlayerHandle>> onLoadComplete)
    {
        using var request = WWWManager.RequestContentsWithTransaction(
            LoginClient.LoginServer + "getAvatarInfo", LoginIDs.CID, WebForms.Of(("cid", LoginIDs.CID), (field, ids)));
        yield return request;
        onLoadComplete([.. (request.Json?["result"] as JArray ?? []).OfType<JObject>().Select(found => new PlayerHandle(found))]);
    }
}

/// <summary>The handle of the player at this device.</summary>
public sealed class LocalPlayerHandle(JObject record) : PlayerHandle(record)
{
    public static int RecommendedFriendLimit { get; set; }

    public static LocalPlayerHandle CreateFromJSON(JObject record, Dictionary<AuthenProvider, string>? accountIDs) => new(record);
}
