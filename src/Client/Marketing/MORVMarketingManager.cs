using Platform.Marketing;

namespace MORV.Client;

/// <summary>The game's marketing manager. It defines the events of the game that are reported.</summary>
public sealed class MORVMarketingManager : MarketingManager
{
    public const string DMHI_LOGIN = "Login", DMHI_BOARD_COMPLETE_PREFIX = "BoardComplete_";
    public const string ATTRIBUTION_BOARD_MIDPOINT = "board_midpoint", ATTRIBUTION_BOARD_ENDPOINT = "board_endpoint";

    private const string LEVEL_ACHIEVED = "af_level_achieved", LEVEL = "af_level", CONTENT_ID = "af_content_id";

    /// <summary>The reward that an ad network names for a video. It isn't a product, because the game's own service grants the reward.</summary>
    private const string VIDEO_AD_REWARD = "ZL-MORV2-VIDEO-AD-REWARD";

    // Set by the layout.
    [FromLayout] private readonly float m_dmOfferRefreshTime = 3, m_dmTriggerTimeOut = 5;
    [FromLayout] private readonly int m_blockShopTutorialTID, m_attributionCompleteTutorialTID;
    [FromLayout] private readonly LocalizationText? m_storeBlockedMessage;

    [PublicAPI] public event Action? OnAdRewardGranted;

    public static new MORVMarketingManager? Instance => MarketingDispatcher.Instance as MORVMarketingManager;

    /// <summary>Whether this device has any videos that the game rewards.</summary>
    public static bool HasRewardedVideos => Instance is { RewardedVideoEvent.Length: > 0 };

    /// <summary>The event for <see cref="MarketingManager.DisplayClientRewardedVideoAd"/>. Empty if this device has no such videos.</summary>
    public string RewardedVideoEvent => GetMarketingService<VideoAds>()?.Settings?.ZoneIDsRewardedVideo.FirstOrDefault() ?? "";

    /// <summary>The tutorial whose completion is reported to the attribution partner. 0 if there is none.</summary>
    public int AttributionCompleteTutorialTID => m_attributionCompleteTutorialTID;

    public float DMOfferRefreshTime => m_dmOfferRefreshTime;
    public int BlockShopTutorialTID => m_blockShopTutorialTID;
    public LocalizationText? StoreBlockedMessage => m_storeBlockedMessage;
    public bool RecentMatch3Winner { get; set; }

    public override float PostTriggerEventTimeOut => m_dmTriggerTimeOut;

    /// <summary>Whether to ask for a rating: once for each board, when it is complete.</summary>
    public override bool CanPromptToRateTheApp =>
        SaveDataManager.Instance.GetRateTheGameState() is { NeverShow: false, IsGameRated: false, AlreadyPromptedForCurrentBoard: false } state
        && (state.CurrentBoardTID == tid.NULL || Session.HasCompletedBoard(state.CurrentBoardTID));

    public override void HandleRewardFromAdNetwork(string productID, int quantity, string source)
    {
        if (productID == VIDEO_AD_REWARD)
            OnAdRewardGranted?.Invoke();
        else
            base.HandleRewardFromAdNetwork(productID, quantity, source);
    }

    public override bool PostLoginEvent() => PostEvent(DMHI_LOGIN);

    /// <summary>Reports that a step of a board's story has been completed.</summary>
    public void SendBoardCompleteEvent(BoardTemplate? board, int storyStepIndex)
    {
        if (board is not null && storyStepIndex >= 0)
            PostEvent(LEVEL_ACHIEVED, LevelOf(board), KeyValuePair.Create(CONTENT_ID, $"{storyStepIndex}"));
    }

    public void SendBoardMidpointEvent(BoardTemplate? board)
    {
        if (board is not null)
            PostEvent(ATTRIBUTION_BOARD_MIDPOINT, LevelOf(board));
    }

    public void SendBoardEndPointEvent(BoardTemplate? board)
    {
        if (board is not null)
            PostEvent(ATTRIBUTION_BOARD_ENDPOINT, LevelOf(board));
    }

    [PublicAPI]
    public bool IsRateTheAppUIOpen() => UIManager.Instance.IsOpen(RateTheAppUI);

    /// <summary>Updates the catalogue, because the platform has granted a new offer.</summary>
    [PublicAPI]
    public void OnDMOfferAdded()
    {
        if (!ShuttingDown)
            Platform.Store.CatalogManager.Instance.CheckUpdateCatalog();
    }

    public override void OpenCustomRateTheAppUI(int templateID, Action onRateTheAppClicked, Action? onClosed)
    {
        if (UIManager.OpenTracked<RateTheGameUI>(templateID) is { } screen)
            screen.Initialize(onRateTheAppClicked, onClosed);
        else
            onClosed?.Invoke();
    }

    protected override bool IsDMEvent(string eventName) =>
        eventName == DMHI_LOGIN || eventName.StartsWith(DMHI_BOARD_COMPLETE_PREFIX, StringComparison.Ordinal);

    protected override IMarketingServiceManager? GetServiceForEvent(string eventName) =>
        eventName is ATTRIBUTION_BOARD_MIDPOINT or ATTRIBUTION_BOARD_ENDPOINT
            ? InstallAttributionManager.Instance
            : base.GetServiceForEvent(eventName);

    protected override void ReapplySoundOptions() => SaveDataManager.Instance.ReapplySoundOptions();

    private static KeyValuePair<string, string> LevelOf(BoardTemplate board) => KeyValuePair.Create(LEVEL, board.name);
}
