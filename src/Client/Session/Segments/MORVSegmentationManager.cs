using Platform.GameDataSheet;

namespace MORV.Client;

/// <summary>
/// The game's segments. The service decides them, and their data sheets change the values of templates. They are loaded before the player's
/// data, which depends on templates. When they change, that data is reloaded and the player returns to the title screen.
/// </summary>
[StartsWithGame(StartOrder.Segmentation)]
public sealed class MORVSegmentationManager : SegmentationManager
{
    private readonly ServiceAuthority m_service = new();

    private bool m_isLoading, m_hasSegments;

    public static new MORVSegmentationManager Instance => (MORVSegmentationManager)SegmentationManager.Instance;

    /// <summary>The player whose segments these are. Null before the first load.</summary>
    public string? PID { get; private set; }

    protected override int SegmentDefinitionsTID => SegmentDefinitions.DEFAULT_TID;

    /// <summary>Whether the session and all loaded templates use the present segments.</summary>
    private bool AreSegmentsInUse => m_hasSegments && Segments.SequenceEqual(Session.Identity.Segments);

    /// <summary>
    /// Updates the segments during each full load. If the service has never answered for this player, the manager isn't ready afterwards.
    /// </summary>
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
        // Needed before the login, because the default segment also changes what is loaded until then.
        var sheets = new GameDataSheetManager(
            AssetFactory.Instance.LoadAsset<SheetTemplate>(SheetTemplate.FACTORY_FILE_PATH), GameDataSheetAsset.Instance.Load());
        AssetFactory.OnAssetLoaded += (asset, _) =>
        {
            if (asset is TemplateObject template)
                sheets.UpdateObject(template, Session.Identity.Segments);
        };
        AssetFactory.Instance.OnLayoutCopied += (layoutTID, copy) => sheets.UpdateObject(layoutTID, copy, Session.Identity.Segments);
        KnownSegments += sheets.AddSegmentNamesToList;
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
        // A command was refused, or changed nothing. Going on would empty the pools, which hold what stands on the table.
        if (AreSegmentsInUse)
        {
            TellSegmentsChanged();
            return;
        }

        var hadOtherSegments = m_hasSegments;
        m_hasSegments = true;
        Session.Identity.Segments = [.. Segments];
        Session.ForgetSettings();

        // The phase must stop first, because its figures are pooled and about to be destroyed.
        if (hadOtherSegments)
            OutdatePhase();
        base.PostOnSegmentsChanged();
        if (hadOtherSegments && !m_isLoading)
            SaveDataManager.Instance.LoadAll();
    }

    private static void OutdatePhase()
    {
        if (GameManager.HasInstance)
            GameManager.Instance.NotifyPlayerDataReload();
    }
}
