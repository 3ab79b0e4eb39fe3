using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>A player as other players know them.</summary>
/// <param name="record">As the account service describes a handle.</param>
public class PlayerHandle(JObject record)
{
    public string ID { get; } = record.Text("playerId");
    public string UserName { get; } = record.Text("playerHandle");
    public DateTime LastActivityTime { get; } = DateTime.UnixEpoch.AddMilliseconds(record.Number("lastActivityTime"));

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
public sealed class LocalPlayerHandle(JObject record) : PlayerHandle(record);
