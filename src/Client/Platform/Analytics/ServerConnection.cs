using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Reporting;

/// <summary>Sends events to the logger service.</summary>
internal sealed class ServerConnection(string serverAddress, string appID)
{
    public const string CALL = "logFlexEventBatch";

    /// <summary>Whether the service was reachable when it was last checked.</summary>
    public bool Active { get; private set; }

    /// <returns>The running check, which the caller can wait for.</returns>
    public Routine? CheckStatus(Action? callback = null)
    {
        Reachability.Instance.StatusChanged -= ConnectionStatusChanged;
        Reachability.Instance.StatusChanged += ConnectionStatusChanged;
        return Reachability.Check(status =>
        {
            ConnectionStatusChanged(status);
            callback?.Invoke();
        });
    }

    public IEnumerator CreateRequest(IReadOnlyList<Event> batch, Action<bool> onComplete)
    {
        if (WWWManager.ShuttingDown)
        {
            Active = false;
            onComplete(false);
            yield break;
        }

        var events = new JArray(batch.Select(it => new JObject
        {
            ["timestamp"] = it.TimeStamp,
            ["clientSequence"] = it.SequenceId,
            ["eventType"] = it.FormatType,
            ["eventData"] = it.JsonData,
        }));
        var form = WebForms.Of(
            ("data", new JObject { ["events"] = events }.ToString(Formatting.None)), ("cid", LoginIDs.CID), ("appId", appID));
        using var request = WWWManager.RequestContentsWithTransaction(serverAddress + CALL + Query(), LoginIDs.CID, form);
        yield return request;
        onComplete(HandleResponse(request));
    }

    /// <returns>Whether the service has accepted the events. Rejected ones aren't sent again.</returns>
    public bool HandleResponse(WWWManager.Request request)
    {
        var answer = request.Status == WWWManager.Status.Success ? request.Json : null;
        Active = answer is not null;
        return answer?.Status() == RestStatus.OK;
    }

    public void ConnectionStatusChanged(ReachabilityStatus status) =>
        Active = status is ReachabilityStatus.WiFi_Full or ReachabilityStatus.Mobile_Full;

    private static string Query()
    {
        (string Name, string Value)[] values = [("supportId", LoginIDs.SupportID), ("region", OS.GetCountryCodeFromSettings())];
        var told = values.Where(it => it.Value.Length > 0).Select(it => $"{it.Name}={Uri.EscapeDataString(it.Value)}").ToList();
        return told.Count == 0 ? "" : $"?{string.Join('&', told)}";
    }
}
