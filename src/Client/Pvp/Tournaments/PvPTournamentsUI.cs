using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

/// <summary>
/// The screen of one host. It lists all leagues with their players, the lowest at the bottom. The player's own league leads to the fights.
/// </summary>
public sealed class PvPTournamentsUI : Component
{
    [FromLayout] private readonly ScrollView m_scrollRect = null!;
    [FromLayout, TemplateIDField] private readonly int m_divisionEntryTID;
    [FromLayout] private readonly EntryListElement m_divisionEntryAnchor = null!;
    [FromLayout] private readonly ButtonObjects m_defenseButton = null!;
    [FromLayout] private readonly PvPTournamentAvatarListPanel m_avatarList = null!;
    [FromLayout] private readonly CoreButton m_recordButton = null!;
    [FromLayout] private readonly SceneObject m_defenseAlert = null!;

    [FromLayout] private readonly TournamentHostPanel m_hostPanel = null!;
    [FromLayout] private readonly Label m_scoreText = null!, m_placeText = null!;
    [FromLayout] private readonly TooltipArea m_defenseTooltip = null!, m_recordTooltip = null!;

    private TournamentHostTemplate? m_hostTemplate;

    /// <summary>The player's league once the service has sent their standing, and the lowest league until then.</summary>
    private PvPTournamentLeagueInfo? m_currentLeagueInfo;

    private bool m_openFightCard;

    /// <summary>The league in which the player fights.</summary>
    public PvPTournamentLeagueInfo? CurrentLeagueInfo => m_currentLeagueInfo;

    private static TournamentSaveData Tournaments => Session.TournamentSaveData;

    public static PvPTournamentsUI? OpenUI(PvPTournamentActivityTemplate? activity) =>
        activity is null ? null : OpenUI(activity.HostTemplateTID, openFightCard: false);

    /// <param name="openFightCard">Whether to open the fight card as soon as the player's league is known.</param>
    public static PvPTournamentsUI? OpenUI(int hostTID, bool openFightCard)
    {
        if (Session.Loader.LoadAsset<TournamentHostTemplate>(hostTID) is not { } host)
            return null;
        var screen = UIManager.OpenTracked<PvPTournamentsUI>(host.PvPTournamentsUITID);
        screen?.m_currentLeagueInfo = null;
        screen?.Initialize(host, openFightCard);
        return screen;
    }

    public void Initialize(TournamentHostTemplate host, bool openFightCard)
    {
        m_hostTemplate = host;
        m_openFightCard = openFightCard;
        m_hostPanel.Initialize(host);
        m_defenseButton.SetInteractable(Tournaments.IsHostInPhase(host.TID, Available));
        m_defenseAlert.IsActive = m_defenseButton.Interactable;
        m_defenseTooltip.Text = m_defenseButton.Interactable ? null : Session.LocSettings.TournamentHasClosed;
        ShowStanding(Tournaments.GetTrophyCountForHost(host.TID), place: -1);
        RecreateDivisionEntries();
        LoadDisplayInfo();
    }

    /// <summary>Lists the players whose portraits overlap at the clicked point.</summary>
    public void OnShowAvatarList(IReadOnlyList<PvPTournamentPlayerEntry> entries) => m_avatarList.ShowPlayerEntries(entries);

    /// <summary>Updates the fight button, which no longer shows a price once a card has been bought.</summary>
    public void OnCardDealt() => m_divisionEntryAnchor.GetEntryList<PvPTournamentsDivisionEntry>().ForEach(entry => entry.RefreshFightButton());

    /// <summary>Returns the first host in that phase, or 0.</summary>
    [PublicAPI]
    public static int GetHostForPhase(TournamentHostPhase phase) => Tournaments.GetHostInPhase(phase)?.HostTID ?? tid.NULL;

    [FromLayout]
    public void CloseUI() => UIManager.CloseUI(this);

    public void RecreateDivisionEntries()
    {
        m_divisionEntryAnchor.ClearEntries();
        foreach (var league in CompileLeagueInfos())
        {
            if (m_divisionEntryAnchor.AddEntry<PvPTournamentsDivisionEntry>(m_divisionEntryTID) is not { } entry)
                continue;
            entry.Initialize(league);
            entry.Owner.SiblingIndex = 0; // the leagues go upwards, so the next one comes first
        }
    }

    [FromLayout]
    public void OnLeaderboardButtonClicked() => PvPTournamentsGlobalLeaderboardUI.OpenUI(m_currentLeagueInfo, null);

    public void OnEditDefenseButtonClicked()
    {
        if (m_currentLeagueInfo is not null)
            PvPTournamentsDefenseFormationUI.OpenUI(m_currentLeagueInfo);
    }

    [FromLayout]
    public void OnRecordButtonClicked() => PvPTournamentRecordUI.OpenUI();

    [FromLayout]
    public void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.PvPTournamentsHowItWorksUITID);

    protected override void OnCreated() =>
        m_defenseButton.Initialize(interactable: OnEditDefenseButtonClicked, nonInteractable: m_defenseTooltip.ShowTooltip);

    protected override void OnActivated() =>
        Listen(typeof(MORVActivityManager), nameof(MORVActivityManager.OnPvPTournamentsHostUpdated), OnHostUpdated);

    protected override void OnDeactivated() => m_avatarList.Owner.IsActive = false;

    /// <summary>Lists the leagues, the lowest first. Each ends where the next begins, except the one below a league of the top players.</summary>
    private List<PvPTournamentLeagueInfo> CompileLeagueInfos()
    {
        var leagues = new List<PvPTournamentLeagueInfo>();
        foreach (var divisionTID in Session.TournamentSettings.DivisionTIDs)
        {
            if (Session.Loader.LoadAsset<TournamentDivisionTemplate>(divisionTID) is not { } division)
                continue;
            foreach (var leagueTID in division.LeagueTIDs)
            {
                if (Session.Loader.LoadAsset<TournamentLeagueTemplate>(leagueTID) is not { } league)
                    continue;
                leagues.LastOrDefault()?.TrophyMax = league.MinTrophies - 1;
                leagues.Add(new(m_hostTemplate!.TID, division, league) { IsGM = division.TopPlayersLeagueTID != tid.NULL });
            }
            if (Session.Loader.LoadAsset<TournamentLeagueTemplate>(division.TopPlayersLeagueTID) is { } top)
                leagues.Add(new(m_hostTemplate!.TID, division, top) { IsLegend = true });
        }
        m_currentLeagueInfo ??= leagues.FirstOrDefault();
        return leagues;
    }

    private void LoadDisplayInfo() => PlayerDataManager.Instance.GetTournamentDisplayInfo(
        m_hostTemplate!.TID, UpdateDivisionEntries, new OnCancelOnlyReloadNetworkErrorHandler(LoadDisplayInfo));

    private void UpdateDivisionEntries(GetTournamentDisplayInfoResponse answer)
    {
        if (!IsLive || answer.DisplayInfo is not { LocalPlayerInfo: { } player } displayInfo
            || m_divisionEntryAnchor.GetEntryList<PvPTournamentsDivisionEntry>() is not [var first, ..] entries)
            return;

        PvPTournamentsDivisionEntry? own = null;
        var leagues = Session.TournamentSettings.GetFirstTimeRewardTable(Session);
        var highest = Tournaments.GetHighestFirstTimeRewardIndexForHost(m_hostTemplate!.TID);
        foreach (var entry in entries)
        {
            entry.UpdatePlayerEntries(displayInfo);
            own = entry.IsLocalPlayerLeague ? entry : own;

            // These rewards are paid only once, so players who have dropped to a lower league or started over have had them too.
            entry.SetFirstTimeRewardsCollected(leagues.IndexOf(entry.LeagueInfo!.LeagueTemplate.TID) <= highest);
        }
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
        m_currentLeagueInfo = (own ?? first).LeagueInfo!;
        m_currentLeagueInfo.PlayerScore = player.Score;
        ShowStanding(player.Score, player.LeaderboardIndex);
        m_scrollRect.CenterToItem((own ?? first).ObjectTransform);
        if (answer.FirstTimeRewards.Count > 0)
            new TournamentRewardsUISequence(new() { [m_currentLeagueInfo.HostTID] = answer.FirstTimeRewards }, null, null, []).Start();

        var openFightCard = m_openFightCard;
        m_openFightCard = false;
        if (openFightCard && Tournaments.IsHostInPhase(m_hostTemplate.TID, Available))
            (own ?? first).OnFightButtonClicked();
    }

    /// <param name="place">The rank, counted from 0, or -1 if the player is unranked.</param>
    private void ShowStanding(long trophies, int place)
    {
        m_scoreText.SetNumber(trophies);
        m_placeText.SetText(place < 0 ? "TOURNAMENT_UNRANKED" : "TOURNAMENT_PLACE", MadlibBlock.With("AMT", place + 1));
        m_recordButton.IsInteractable = Tournaments.HasFoughtInTournament;
        m_recordTooltip.Text = m_recordButton.IsInteractable ? null : new("TOURNAMENT_NO_RECORD_YET");
    }

    /// <summary>Called when the hosts change. If this host has only just closed, the screen stays open and shows the winners.</summary>
    private void OnHostUpdated()
    {
        var host = m_hostTemplate!.TID;
        if (Tournaments.IsTournamentActive && Tournaments.GetHostInPhase(Available)?.HostTID == host)
            return;
        if (Tournaments.IsTournamentActive && Tournaments.GetHostInPhase(Summary)?.HostTID == host)
        {
            if (!MessageBox.IsShowing(Session.LocSettings.TournamentHasClosed))
                MessageBox.OK(Session.LocSettings.TournamentHasClosed);
            Initialize(m_hostTemplate, openFightCard: false);
            return;
        }

        // The hosts may change a second time before the player has closed the message.
        if (MessageBox.IsShowing(Session.LocSettings.TournamentHasClosed))
            UIManager.CloseWithAllAbove(this);
        else
            MessageBox.OK(Session.LocSettings.TournamentHasClosed, () => UIManager.CloseWithAllAbove(this));
    }
}
