using Platform.GameDataSheet;

namespace MORV.Client;

/// <summary>The segments that the service has put the player in. Templates are read with the values of their data sheets.</summary>
public sealed class SegmentationManager : Singleton<SegmentationManager>
{
    private GameDataSheetManager? m_sheets;

    /// <summary>Templates that were fetched before are those of the old segments.</summary>
    public event Action? OnSegmentsChanged;

    public static IReadOnlyList<string> Segments => GameManager.Session.Standing.Segments;

    /// <summary>The service has told the segments.</summary>
    public bool IsReady => m_sheets is not null;

    /// <summary>Before each load of the player's data, which builds on templates. Without an answer the segments stay.</summary>
    public IEnumerator CheckForUpdates() => Ask("updateSegments", null, Take);

    /// <summary>For the developer, as are the next two. If that changes the segments, the player's data is loaded again.</summary>
    public void AddSegment(string segment) => Change("csrAddSegment", segment);

    public void RemoveSegment(string segment) => Change("csrRemoveSegment", segment);

    public void ClearSegments() => Change("csrClearSegments", null);

    protected override void OnCreateInstance()
    {
        AssetFactory.Instance.OnAssetLoaded += template => m_sheets?.UpdateObject(template, Segments);
        AssetFactory.Instance.OnLayoutCopied += (layoutTID, copy) => m_sheets?.UpdateObject(layoutTID, copy, Segments);
    }

    private static void Change(string call, string? segment) => Runnable.Run(Ask(call, segment, segments =>
    {
        if (!segments.SequenceEqual(Segments))
            PlayerDataManager.Instance.ForcePlayerDataReload();
    }), "SM_CurrentProcess");

    private static IEnumerator Ask(string call, string? segment, Action<List<string>> onSegments)
    {
        var request = ServiceClient.Request($"{SEGMENTATION_API}/{call}", new Dictionary<string, object?> { ["segment"] = segment });
        yield return request;
        if (request?.Response?.Get<SegmentResponse>() is { Status: SegmentResponse.ResponseStatus.Success } answer)
            onSegments(answer.ActiveSegments);
    }

    private void Take(List<string> segments)
    {
        if (IsReady && segments.SequenceEqual(Segments))
            return;
        GameManager.Session.Standing.Segments = segments;
        m_sheets ??= new(
            AssetFactory.Instance.LoadAsset<SheetTemplate>(SheetTemplate.FACTORY_FILE_PATH), GameDataSheetAsset.Instance.Load());
        AssetCacher.Instance.ResetCache();
        GameManager.Session.ForgetSettings();
        OnSegmentsChanged?.Invoke();
    }
}
