using MORV.Client;

namespace Platform.Accounting;

/// <summary>Requests the player's segmentation data. The network layer stores it from any answer that contains it.</summary>
public static class LTVDataRequest
{
    /// <param name="onComplete">Called whatever the outcome.</param>
    public static Routine? Send(Action? onComplete = null) => Runnable.Run(SendCR(onComplete), nameof(LTVDataRequest));

    private static IEnumerator SendCR(Action? onComplete)
    {
        var url = ClientConfig.Instance.GetQuorvaneURL(PLAYER_INFO_SERVICE) + "getPlayerSegmentationData";
        using var request = WWWManager.RequestContentsWithTransaction(url, LoginIDs.CID, WebForms.Of(("cid", LoginIDs.CID)));
        yield return request;
        onComplete?.Invoke();
    }
}
