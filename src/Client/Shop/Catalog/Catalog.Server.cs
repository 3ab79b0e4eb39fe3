using MORV.Client;
using Newtonsoft.Json;

namespace Platform.Store;

// Loads the catalogue from the order service.
public sealed partial class Catalog
{
    private static readonly JsonSerializerSettings sm_webSettings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        Converters = [new WebToTenderType(), new WebToPurchaseType()],
    };

    /// <summary>Starts a load. Calls during a running one share its result.</summary>
    /// <param name="callback">Called once, with whether the load succeeded.</param>
    public void UpdateFromServer(string contactID, Action<bool>? callback = null)
    {
        OnCatalogRetrieved -= callback;
        OnCatalogRetrieved += callback;
        if (!Manager.IsInitialized)
            sm_log.Error("Ignoring UpdateFromServer call, the Store has not yet been opened!");
        else if (!IsLoading)
            Runnable.Run(GetCatalogFromServer(contactID), ROUTINE);
    }

    private static Response? Read(WWWManager.Request request)
    {
        if (request.Status != WWWManager.Status.Success || request.Text.Length == 0)
            return null;
        try
        {
            return PlainJson.Read<Response>(request.Text, sm_webSettings);
        }
        catch (JsonException fault)
        {
            sm_log.Error("Catalog text threw an exception while reading data", fault);
            return null;
        }
    }

    private IEnumerator GetCatalogFromServer(string contactID)
    {
        IsLoading = true;
        IsLoadedFromServer = false;
        LastServerUpdateTime = TimeHelpers.EPOCH_START;
        var config = ClientConfig.Instance;
        var url = $"{config.GetQuorvaneURL(ORDER_SERVICE)}getCatalog";
        (string, string)[] fields =
        [
            ("appId", config.Get(ClientConfig.APP_ID)), ("version", config.GetContentVersion()), ("locale", Locale.Instance.IsoCode),
        ];
        using var request = contactID.Length == 0
            ? WWWManager.RequestContents(url, WebForms.Of(fields))
            : WWWManager.RequestContentsWithTransaction(url, contactID, WebForms.Of([("cid", contactID), .. fields]));
        yield return request;
        if (Read(request) is not { Status: RestStatus.OK } response)
        {
            FinishCatalogLoad(false);
            yield break;
        }

        yield return Runnable.Run(UpdateLists(response.Categories, response.Bundles), ROUTINE);
        FinishCatalogLoad(true);
        yield return Runnable.Run(SaveCurrentCatalog(), ROUTINE);
        LastServerUpdateTime = Clock.UtcNow;
    }

    private void FinishCatalogLoad(bool success)
    {
        IsLoading = false;
        IsLoadedFromServer = success;
        var waiting = OnCatalogRetrieved;
        OnCatalogRetrieved = null;
        waiting?.Invoke(success);
        OnCatalogLoadedFromServer?.Invoke(success);
    }

    /// <summary>The order service's answer.</summary>
    private sealed class Response
    {
        [JsonProperty("status")] public int Status { get; set; }
        [JsonProperty("categories")] public List<ItemCategory?>? Categories { get; set; }
        [JsonProperty("bundles")] public List<Item?>? Bundles { get; set; }
    }
}
