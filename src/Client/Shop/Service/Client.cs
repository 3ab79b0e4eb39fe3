using MORV.Client;
using Newtonsoft.Json.Linq;

namespace Platform.DynamicMonetization;

/// <summary>Reports events of the game to the order service, which may then add an offer for the player to its catalogue.</summary>
public sealed class Client : Singleton<Client>
{
    private const string ROUTINE = "DynamicMonetizationClient";
    private const int NO_OFFER = 1112, NO_OFFER_LEFT = 1113;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("DMClient");

    private string m_serverBaseURL = "";

    /// <param name="triggeredOffer">Null if the event has triggered none.</param>
    public delegate void OfferCallback(bool success, Offer? triggeredOffer);

    /// <summary>Also cancels all running requests, without calling back.</summary>
    public void Initialize()
    {
        Runnable.Stop(ROUTINE);
        m_serverBaseURL = ClientConfig.Instance.GetQuorvaneURL(ORDER_SERVICE);
    }

    public void PostTriggerEvent(string trigger, OfferCallback? callback) => Runnable.Run(PostTriggerEventWeb(trigger, callback), ROUTINE);

    /// <summary>Each event is counted, whether the service receives it or not.</summary>
    public IEnumerator PostTriggerEventWeb(string trigger, OfferCallback? callback)
    {
        var count = Utility.EventCounts.IncrementCount(LoginIDs.CID, trigger);
        using var request = WWWManager.RequestContentsWithTransaction(m_serverBaseURL + "getInterstitialOfferV2", LoginIDs.CID,
            WebForms.Of(("cid", LoginIDs.CID), ("event", trigger), ("eventCount", $"{count}")));
        while (!request.IsDone)
            yield return null;

        var answer = request.Status == WWWManager.Status.Success ? request.Json : null;
        var status = answer?.Number("status");
        var offer = answer is not null && status == RestStatus.OK ? Offer.FromResponse(answer) : null;
        if (offer is not null)
            CoreManagers.FindManager<IAnalyticsService>()?.LogEvent("INTERSTITIALCOMPLETE", true, "ZL-DM");
        var success = status is RestStatus.OK or NO_OFFER or NO_OFFER_LEFT;
        if (!success)
            sm_log.Warning($"The order service didn't accept the event {trigger}: {status}");
        callback?.Invoke(success, offer);
    }
}

/// <summary>An offer that was triggered by an event.</summary>
public sealed class Offer
{
    /// <summary>The ids of the offer's items in the catalogue. Null if the answer contains none.</summary>
    public List<string>? PublicRelIds { get; private init; }

    /// <returns>Null if it can't be read.</returns>
    public static Offer? FromResponse(JObject response)
    {
        try
        {
            return new() { PublicRelIds = (response["publicRelIds"] as JArray)?.Select(id => (string)id!).ToList() };
        }
        catch (ArgumentException)
        {
            return null;
        }
    }
}
