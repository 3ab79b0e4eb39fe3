using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.Login;

// Loads handles from the account service. Callbacks receive those that exist, or null if there are none or the request failed.
public partial class PlayerHandle
{
    public enum LoadRequest { ByAccountID, ByHandleID, ByHandleName }

    public static string PLAYER_HANDLE_SERVICE_URL => ClientConfig.Instance.GetQuorvaneURL(AUTH_SERVICE);

    public static void LoadPlayerHandlesByAccountID(
        AuthenProvider provider, IReadOnlyList<string>? accountIDs, Action<PlayerHandle[]?> onLoadComplete) =>
        Runnable.Run(RequestPlayerHandles(LoadRequest.ByAccountID, accountIDs, onLoadComplete, provider), "RequestPlayerHandlesAccountID");

    public static void LoadPlayerHandlesByHandleID(IReadOnlyList<string>? handleIDs, Action<PlayerHandle[]?> onLoadComplete) =>
        Runnable.Run(RequestPlayerHandles(LoadRequest.ByHandleID, handleIDs, onLoadComplete), "RequestPlayerHandlesHandleID");

    public static void LoadPlayerHandlesByHandleName(IReadOnlyList<string>? names, Action<PlayerHandle[]?> onLoadComplete) =>
        Runnable.Run(RequestPlayerHandles(LoadRequest.ByHandleName, names, onLoadComplete), "RequestPlayerHandlesHandleName");

    /// <summary>Returns the result of a request about handles or friends. A response without a status counts as a success.</summary>
    /// <param name="response">The response, even if the request was rejected.</param>
    /// <param name="ignoredErrors">Results that the caller expects, so that they aren't logged.</param>
    public static PlayerHandleResult ParseResponse(
        WWWManager.Request request, string serviceName, out JObject? response, params PlayerHandleResult[] ignoredErrors)
    {
        response = request.Status == WWWManager.Status.Success ? request.Json : null;
        if (response is null)
            return PlayerHandleResult.Unknown;

        var result = (PlayerHandleResult)response.Number("status");
        if (result != PlayerHandleResult.Success && !ignoredErrors.Contains(result))
            sm_log.Status($"{serviceName} was refused with {result}: {response.Text("statusMessage")}");
        return result;
    }

    public static IEnumerator RequestPlayerHandles(
        LoadRequest requestType, IReadOnlyList<string>? ids, Action<PlayerHandle[]?> onLoadComplete,
        AuthenProvider provider = AuthenProvider.AP_UNSUPPORTED)
    {
        const string call = "getAvatarInfo";
        if (ids is not { Count: > 0 })
        {
            onLoadComplete(null);
            yield break;
        }

        var joined = string.Join(',', ids);
        using var request = Post(PLAYER_HANDLE_SERVICE_URL + call, requestType switch
        {
            LoadRequest.ByAccountID => [("authenticator", provider.GetDescription()), ("accountId", joined)],
            LoadRequest.ByHandleID => [("playerId", joined)],
            LoadRequest.ByHandleName => [("playerHandle", joined)],
            _ => throw new ArgumentException($"Unknown request type '{requestType}'"),
        });
        yield return request;
        var found = ParseResponse(request, call, out var answer) == PlayerHandleResult.Success ? HandlesOf(answer, "result") : [];
        onLoadComplete(found.Count > 0 ? [.. found] : null);
    }

    /// <summary>Sends a request for the logged-in player. Fields without a value are left out.</summary>
    protected static WWWManager.Request Post(string url, params (string Name, string? Value)[] fields) =>
        WWWManager.RequestContentsWithTransaction(url, LoginIDs.CID, WebForms.Of(
            [("cid", LoginIDs.CID), .. fields.Where(field => !string.IsNullOrEmpty(field.Value)).Select(field => (field.Name, field.Value!))]));
}
