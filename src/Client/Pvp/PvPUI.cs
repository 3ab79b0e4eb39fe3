namespace MORV.Client;

/// <summary>The league's screen: the player's rank, and three opponents to challenge.</summary>
public sealed class PvPUI : Component
{
    [FromLayout] private readonly SceneObject m_leagueAnchor = null!;
    [FromLayout] private readonly Label m_leagueNameText = null!, m_rankPointsText = null!, m_strongestTeamPowerText = null!;
    [FromLayout] private readonly Image m_leagueIcon = null!;
    [FromLayout] private readonly CountdownTimer m_seasonTimer = null!, m_refreshTimer = null!;
    [FromLayout] private readonly CurrencyButtonObjects m_refresh = null!;
    [FromLayout] private readonly PublicPlayerDataPanel m_localPlayerPanel = null!;
    [FromLayout] private readonly EntryListElement m_opponentsAnchor = null!;
    [FromLayout] private readonly ButtonObjects m_leaderboardButton = null!;
    [FromLayout] private readonly TooltipArea m_noLeaderboardTooltip = null!;
    [FromLayout, TemplateIDField] private readonly int m_opponentEntryTID;

    /// <summary>The shop that <see cref="OnGoToStoreButtonClicked"/> opens, and its tab.</summary>
    [FromLayout] private readonly int m_storeFrontIndex, m_tabID;

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    /// <summary>
    /// Whether the screen has been filled since it opened or the season changed. Missing opponents are only requested the first time,
    /// because otherwise a response without opponents would cause another request.
    /// </summary>
    private bool m_hasBeenFilled;

    private static PvPSaveData Pvp => Session.PvPSaveData;

    private static PvPSettings Settings => Session.PvPSettings;

    /// <summary>Whether the season is over, and the scores are about to be counted.</summary>
    private static bool IsSeasonOver => Session.UtcNow >= PvPManager.Instance.NextSeasonResetTime;

    public static PvPUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<PvPUI>(MORVUISettings.Instance.PvPUITID);
        screen?.m_hasBeenFilled = false;
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        var league = Session.LoadLeagueTemplate();
        m_leagueAnchor.IsActive = league is not null;
        m_leagueNameText.SetText(league?.DisplayName);
        m_leagueIcon.ApplySprite(league?.SpriteTID ?? tid.NULL);
        m_rankPointsText.SetNumber(Pvp.RankPoints);
        m_strongestTeamPowerText.SetMadlibArgs("AMT", Session.CombatantSaveData.StrongestTeamPower);
        m_localPlayerPanel.Initialize(MORVUserManager.LocalPlayerHandleID);
        m_seasonTimer.SetEndTime(PvPManager.Instance.NextSeasonResetTime);
        m_leaderboardButton.SetInteractable(!string.IsNullOrEmpty(Pvp.LeaderboardID));
        m_noLeaderboardTooltip.Text = m_leaderboardButton.Interactable ? null : new("LEAGUE_NO_BOARD_YET");

        ClearOpponentEntries();
        UpdateRefreshCostDisplay();
        if (Pvp.RequestedOpponentCount > 0)
            InitializeOpponentEntries(league);
        else if (!m_hasBeenFilled)
            GetNewOpponents();
        m_hasBeenFilled = true;
    }

    public void InitializeOpponentEntries(PvPLeagueTemplate? league)
    {
        for (var index = 0; index < Pvp.RequestedOpponentCount; index++)
        {
            if (Pvp.GetPvPOpponent(index) is { } opponent)
            {
                var initInfo = CombatPhaseInitInfo.CreatePvPInitInfo(Session, league, opponent.Team, index, Session.PvPTeam);
                m_opponentsAnchor.AddEntry<PvPPlayerEntry>(m_opponentEntryTID)?.Initialize(opponent, initInfo, index, IsSeasonOver);
            }
        }
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }

    public void ClearOpponentEntries() => m_opponentsAnchor.ClearEntries();

    /// <summary>Updates the refresh button, which shows a price only if the next list isn't free.</summary>
    public void UpdateRefreshCostDisplay()
    {
        var isFree = IsRefreshFree();
        m_refresh.Initialize("LEAGUE_OTHERS", isFree ? null : Settings.OpponentListRefreshCost, interactable: !IsSeasonOver);
        m_refreshTimer.Owner.IsActive = !isFree;
        m_refreshTimer.SetEndTime(isFree ? default : Session.GetNextPvPOpponentRefreshTime());
    }

    public void GetNewOpponents()
    {
        TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
        PvPManager.Instance.GetNewPvPOpponents(_ => OnReceivedNewOpponents());
    }

    /// <summary>Shows the new opponents, unless the season has ended meanwhile, which closes this screen.</summary>
    public void OnReceivedNewOpponents()
    {
        if (IsLive)
            Initialize();
    }

    public void OnRefreshOpponentsClicked()
    {
        if (IsRefreshFree() || Session.CanSpendAmount(Settings.OpponentListRefreshCost))
            GetNewOpponents();
        else
            NotEnoughCurrencyUI.OpenUI(Settings.OpponentListRefreshCost);
    }

    public void OnLeaderboardButtonClicked() => PvPManager.Instance.GetLeaderboard(answer => PvPLeaderboardUI.OpenUI(answer));

    [FromLayout]
    public void OnInfoButtonClicked() => PvPInfoUI.OpenUI();

    [FromLayout]
    public void OnGoToStoreButtonClicked()
    {
        ShopUI.OpenUI(new ShopUI.OpenShopArgs(m_storeFrontIndex, m_tabID));
        CloseUI();
    }

    public void OnSeasonUpdated()
    {
        if (Owner.GetAbove<UIScreen>() is not { State: UIState.Opening or UIState.Open })
            return;
        m_hasBeenFilled = false;
        Initialize();
    }

    public void OnPvPError(PvPErrorCode errorCode) => CloseUI();

    public void OnPvPEnabledStateChanged(bool isEnabled)
    {
        if (!isEnabled)
            CloseUI();
    }

    [FromLayout]
    public void CloseUI() => UIManager.CloseUI(this);

    protected override void OnCreated()
    {
        TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);
        m_refresh.Initialize(interactable: OnRefreshOpponentsClicked);
        m_leaderboardButton.Initialize(interactable: OnLeaderboardButtonClicked, nonInteractable: m_noLeaderboardTooltip.ShowTooltip);
    }

    protected override void OnActivated()
    {
        Listen(PvPManager.Instance, nameof(PvPManager.OnSeasonUpdated), OnSeasonUpdated);
        Listen(PvPManager.Instance, nameof(PvPManager.OnPvPError), OnPvPError);
        Listen(Session, nameof(Session.OnPvPEnabledStateChanged), OnPvPEnabledStateChanged);
        m_refreshTimer.OnCountdownComplete = UpdateRefreshCostDisplay;
        m_seasonTimer.OnCountdownComplete = Initialize;
    }

    protected override void OnDeactivated()
    {
        ClearOpponentEntries();
        TieredSpenderVFXNotifier.Deinitialize(m_notifier);
    }

    private static bool IsRefreshFree() => Pvp.RequestedOpponentCount == 0 || Session.UtcNow >= Session.GetNextPvPOpponentRefreshTime();
}
