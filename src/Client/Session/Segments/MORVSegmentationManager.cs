using Platform.GameDataSheet;

namespace MORV.Client;

/// <summary>
/// The game's segments: the service decides them, and templates are read with the values of their data sheets. They are fetched
/// before the player's data, which builds on templates; whenever they change, that is loaded again and the title follows.
/// </summary>
[StartsWithGame(StartOrder.Segmentation)]
public sealed class MORVSegmentationManager : SegmentationManager
{
    private readonly ServiceAuthority m_service = new();

    private GameDataSheetManager? m_sheets;
    private bool m_isLoading;

    public static new MORVSegmentationManager Instance => (MORVSegmentationManager)SegmentationManager.Instance;

    /// <summary>Whose segments they are; null before the first load.</summary>
    public string? PID { get; private set; }

    protected override int SegmentDefinitionsTID => SegmentDefinitions.DEFAULT_TID;

    /// <summary>The session, and all templates that were read, go by the segments as they are now.</summary>
    private bool AreSegmentsInUse => m_sheets is not null && Segments.SequenceEqual(Session.Identity.Segments);

    /// <summary>A step of each full load. If the service has never answered for this player, it isn't ready afterwards.</summary>
    public IEnumerator UpdateBeforePlayerData()
    {
        m_isLoading = true;
        try
        {
            if (PID is not null && PID != LoginIDs.PID)
            {
                OutdatePhase();
                Reset();
            }
            PID = LoginIDs.PID;

            var isOver = false;
            CheckForUpdates((segmentsChanged, resetting) =>
            {
                OnPlayerDataLoadedUpdateComplete(segmentsChanged, resetting);
                isOver = true;
            });
            while (!isOver)
                yield return null;
            if (IsReady && !AreSegmentsInUse)
                PostOnSegmentsChanged();
        }
        finally
        {
            m_isLoading = false;
        }
    }

    protected override void OnCreateInstance()
    {
        base.OnCreateInstance();
        AssetFactory.OnAssetLoaded += (asset, _) =>
        {
            if (asset is TemplateObject template)
                m_sheets?.UpdateObject(template, Session.Identity.Segments);
        };
        AssetFactory.Instance.OnLayoutCopied += (layoutTID, copy) => m_sheets?.UpdateObject(layoutTID, copy, Session.Identity.Segments);
        KnownSegments += names => m_sheets?.AddSegmentNamesToList(names);
    }

    protected override IManagerLogic CreateManagerLogic() => m_service;

    protected override void RegisterOnPlayerDataLoaded(Action callback) => SaveDataManager.OnPlayerDataLoaded += callback;

    protected override void OnPlayerDataLoadedUpdateComplete(bool segmentsChanged, bool resetting)
    {
        if (m_service.HasAnswer)
            base.OnPlayerDataLoadedUpdateComplete(segmentsChanged, resetting);
    }

    protected override void OnPlayerDataLoaded()
    {
        LoadSegmentDefinitions();
        if (GameManager.HasInstance && GameManager.Instance.IsReloading)
            GameManager.Instance.OnPlayerDataLoadSegmentationUpdateComplete(reloadLobbyPhase: true);
    }

    protected override void PostOnSegmentsChanged()
    {
        // A command was refused, or changed nothing. What stands on the table comes from the pools, which would be emptied.
        if (AreSegmentsInUse)
        {
            TellSegmentsChanged();
            return;
        }

        var wasPlayedByOthers = m_sheets is not null;
        m_sheets ??= new(
            AssetFactory.Instance.LoadAsset<SheetTemplate>(SheetTemplate.FACTORY_FILE_PATH), GameDataSheetAsset.Instance.Load());
        Session.Identity.Segments = [.. Segments];
        Session.ForgetSettings();

        // The phase stops first: its figures are pooled, and are about to go.
        if (wasPlayedByOthers)
            OutdatePhase();
        base.PostOnSegmentsChanged();
        if (wasPlayedByOthers && !m_isLoading)
            SaveDataManager.Instance.LoadAll();
    }

    private static void OutdatePhase()
    {
        if (GameManager.HasInstance)
            GameManager.Instance.NotifyPlayerDataReload();
    }
}
