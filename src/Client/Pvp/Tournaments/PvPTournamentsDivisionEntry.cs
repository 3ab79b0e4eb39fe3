using static MORV.Shared.TournamentHostPhase;

namespace MORV.Client;

/// <summary>One league on the host's screen: its requirements and rewards, and a track on which its players are placed by their trophies.</summary>
public sealed class PvPTournamentsDivisionEntry : Component
{
    /// <summary>The smallest number of trophies that a track covers, so that a few players close together don't fill it.</summary>
    private const long MIN_SPAN = 100;

    /// <summary>The name of the part of a player's entry that can be clicked.</summary>
    private const string HIT_AREA = "frame";

    [FromLayout] private readonly Label m_groupNameText = null!;
    [FromLayout] private readonly Image m_groupIcon = null!;
    [FromLayout] private readonly CurrencyButtonObjects m_fightButton = null!;
    [FromLayout] private readonly SceneObject m_eventEndedAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_normalEntryTID;
    [FromLayout, TemplateIDField] private readonly int m_localPlayerEntryTID;

    /// <summary>Both cover the whole track. The player's own portrait is drawn on top.</summary>
    [FromLayout] private readonly EntryListElement m_normalEntryAnchor = null!, m_localPlayerEntryAnchor = null!;

    [FromLayout] private readonly Label m_trophyRangeText = null!, m_trophyRangeMinPlusText = null!, m_trophyRangeTop100Text = null!;
    [FromLayout] private readonly SceneObject m_firstTimeRewardsLabel = null!;
    [FromLayout] private readonly DisplayInfoListVisual? m_firstTimeRewardsVisual, m_completionRewardsVisual;
    [FromLayout] private readonly SceneObject m_leaguePlayersButton = null!, m_legendPlayersButton = null!, m_legendRewardsButton = null!;
    [FromLayout] private readonly SceneObject m_current = null!;

    private TournamentDisplayInfo? m_displayInfo;

    public PvPTournamentLeagueInfo? LeagueInfo { get; private set; }

    [PublicAPI] public int DivisionTID => LeagueInfo?.DivisionTID ?? tid.NULL;

    public bool IsLocalPlayerLeague => LeagueInfo is { IsLocalPlayerLeague: true };

    public Box? ObjectTransform => Owner.Box;

    private IEnumerable<PvPTournamentPlayerEntry> PlayerEntries => m_normalEntryAnchor.GetEntryList<PvPTournamentPlayerEntry>()
        .Concat(m_localPlayerEntryAnchor.GetEntryList<PvPTournamentPlayerEntry>());

    /// <summary>
    /// Returns the part of the trophies that a track shows. The lowest league starts at its last player, an open-ended one ends at its
    /// first.
    /// </summary>
    /// <param name="max">The league's upper limit. For an open-ended league, it's set to the trophies of its first player.</param>
    /// <returns>The trophies at the start of the track, and how many more there are at its end.</returns>
    public static (long First, long Span) GetTrack(long min, ref long max, IReadOnlyList<long> scores)
    {
        if (max == PvPTournamentLeagueInfo.OPEN_END)
        {
            max = Math.Max(scores.DefaultIfEmpty(min).Max(), min);
            return (min, Math.Max(max - min, MIN_SPAN));
        }
        var first = min == 0 ? scores.DefaultIfEmpty(0).Min() : min;
        return (first, Math.Max(max - first, min == 0 ? MIN_SPAN : 1));
    }

    public void Initialize(PvPTournamentLeagueInfo info)
    {
        LeagueInfo = info;
        m_displayInfo = null;
        var league = info.LeagueTemplate;
        var host = Session.Loader.LoadAsset<TournamentHostTemplate>(info.HostTID);
        m_groupNameText.SetMadlibArgs("LEAGUENAME", league.Appearance?.Name);
        m_groupIcon.ApplySprite(league.SpriteTID);
        m_leaguePlayersButton.IsActive = !info.IsLegend;
        m_legendPlayersButton.IsActive = m_legendRewardsButton.IsActive = info.IsLegend;

        var firstTime = host?.RemapRewards(Session, league.OneTimeRewards) ?? league.OneTimeRewards;
        m_firstTimeRewardsVisual?.Initialize(firstTime, "");
        m_firstTimeRewardsLabel.IsActive = m_firstTimeRewardsVisual is not null && firstTime.Count > 0;
        m_completionRewardsVisual?.Initialize(host?.RemapRewards(Session, league.EventEndRewards) ?? league.EventEndRewards, "");

        ShowTrophyRange(info);
        ShowWhetherCurrent(isCurrent: false);
        m_fightButton.Initialize("TOURNAMENT_FIGHT_CARD", price: null, interactable: false);
        m_eventEndedAnchor.IsActive = Session.TournamentSaveData.IsHostInPhase(info.HostTID, Summary);
        ClearPlayerEntries();
    }

    public void UpdatePlayerEntries(TournamentDisplayInfo displayInfo)
    {
        m_displayInfo = displayInfo;
        LeagueInfo!.IsLocalPlayerLeague = CheckIfPlayerInLeague(displayInfo.LocalPlayerInfo);
        ShowWhetherCurrent(IsLocalPlayerLeague);
        RecreatePlayerEntries();
    }

    public void SetFirstTimeRewardsCollected(bool isCollected)
    {
        foreach (var reward in m_firstTimeRewardsVisual?.Entries ?? [])
            reward.SetCollected(isCollected);
    }

    /// <summary>Enables the button in the player's league, while the host is open.</summary>
    public void RefreshFightButton()
    {
        if (!IsLocalPlayerLeague || !Session.TournamentSaveData.IsHostInPhase(LeagueInfo!.HostTID, Available))
            return;

        // The first card is dealt, and paid for, when this is pressed.
        if (Session.TournamentSaveData.GetRequestedOpponents(LeagueInfo.HostTID) is { Count: > 0 })
            m_fightButton.Initialize("TOURNAMENT_YOUR_CARD", price: null, interactable: true);
        else
            m_fightButton.Initialize("TOURNAMENT_FIGHT_CARD", Session.TournamentSettings.EntryCost, interactable: true);
    }

    public void OnFightButtonClicked() => PvPTournamentsOpponentSelectionUI.OpenUI(LeagueInfo!);

    public void RecreatePlayerEntries()
    {
        ClearPlayerEntries();
        CreatePlayerEntries(m_displayInfo!);
        RefreshFightButton();
    }

    public void ClearPlayerEntries()
    {
        m_normalEntryAnchor.ClearEntries();
        m_localPlayerEntryAnchor.ClearEntries();
    }

    public void CreatePlayerEntries(TournamentDisplayInfo displayInfo)
    {
        foreach (var player in displayInfo.GuildPlayers.Concat(displayInfo.ExtraDivisionPlayers))
        {
            if (CheckIfPlayerInLeague(player) && player!.PlayerID != MORVUserManager.LocalPlayerHandleID)
                CreatePlayerEntry(player);
        }
        if (IsLocalPlayerLeague)
            CreatePlayerEntry(displayInfo.LocalPlayerInfo);
        PlacePlayers(LeagueInfo!);
    }

    /// <summary>Adds a player to the track, without placing them.</summary>
    public void CreatePlayerEntry(TournamentPlayerInfo? player)
    {
        var entryTID = SelectEntryTID(player);
        if (entryTID == tid.NULL)
            return;
        var anchor = player!.PlayerID == MORVUserManager.LocalPlayerHandleID ? m_localPlayerEntryAnchor : m_normalEntryAnchor;
        anchor.AddEntry<PvPTournamentPlayerEntry>(entryTID)?.Initialize(LeagueInfo, player);
    }

    /// <summary>Returns the layout of a player's entry; 0 for an unknown player.</summary>
    public int SelectEntryTID(TournamentPlayerInfo? player)
    {
        if (string.IsNullOrEmpty(player?.PlayerID))
            return tid.NULL;
        return player.PlayerID == MORVUserManager.LocalPlayerHandleID ? m_localPlayerEntryTID : m_normalEntryTID;
    }

    [PublicAPI]
    public GameObjectPool? SelectEntryPool(TournamentPlayerInfo? player) => GameObjectPool.GetOrCreatePool(SelectEntryTID(player));

    public bool CheckIfPlayerInLeague(TournamentPlayerInfo? player) => LeagueInfo?.CheckIfPlayerInLeague(Session, player) == true;

    [PublicAPI]
    public bool TrophyCountInLeagueRange(long score) => LeagueInfo?.TrophyCountInLeagueRange(score) == true;

    /// <summary>Opens the teams of the player who was clicked on the track, or a list if several players overlap there.</summary>
    [FromLayout]
    public void OnPickPlayerEntries()
    {
        var hits = new List<UiHit>();
        Ui.HitsAt(Input.MousePosition, hits);
        var players = hits.Where(hit => hit.Object.Name == HIT_AREA).Select(hit => hit.Object.GetAbove<PvPTournamentPlayerEntry>())
            .OfType<PvPTournamentPlayerEntry>().ToList();
        if (players is [var only])
            only.OnTeamsButtonClicked();
        else if (players.Count > 1)
            UIManager.Instance.GetUI<PvPTournamentsUI>()?.OnShowAvatarList(players);
    }

    [FromLayout]
    public void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.PvPTournamentsHowItWorksUITID);

    [FromLayout]
    public void OnLeaguePlayersButtonClicked()
    {
        if (m_displayInfo is not null)
            PvPTournamentsLeaguePlayersUI.OpenUI(LeagueInfo!, m_displayInfo);
    }

    [FromLayout]
    public void OnLegendPlayersButtonClicked() => PvPTournamentsLegendsLeaderboardUI.OpenUI(LeagueInfo, null);

    [FromLayout]
    public void OnLegendLeaderboardRewardsClicked() => PvPTournamentsLeaderboardRewardsUI.OpenLegendRewards(LeagueInfo!.HostTID);

    protected override void OnCreated() => m_fightButton.Initialize(interactable: OnFightButtonClicked);

    protected override void OnDeactivated() => ClearPlayerEntries();

    /// <summary>Highlights the player's league. Only its fight button has a key, which the disabled ones would take away from it.</summary>
    private void ShowWhetherCurrent(bool isCurrent)
    {
        m_current.IsActive = isCurrent;
        Owner.Name = isCurrent ? "ownLeague" : "league";
        m_fightButton.Owner.All<CoreButton>(inactiveToo: true).ForEach(face => face.Shortcut = isCurrent ? Key.Space : Key.None);
    }

    private void ShowTrophyRange(PvPTournamentLeagueInfo info)
    {
        m_trophyRangeText.SetMadlibArgs("MIN", info.TrophyMin);
        m_trophyRangeText.SetMadlibArgs("MAX", info.TrophyMax);
        m_trophyRangeMinPlusText.SetMadlibArgs("AMT", info.TrophyMin);
        m_trophyRangeText.Owner.IsActive = !info.IsGM && !info.IsLegend;
        m_trophyRangeMinPlusText.Owner.IsActive = info.IsGM;
        m_trophyRangeTop100Text.Owner.IsActive = info.IsLegend;
    }

    private void PlacePlayers(PvPTournamentLeagueInfo info)
    {
        var max = info.TrophyMax;
        var (first, span) = GetTrack(info.TrophyMin, ref max, [.. PlayerEntries.Select(entry => entry.Score)]);
        info.TrophyMax = max;
        m_trophyRangeText.SetMadlibArgs("MAX", max);
        foreach (var entry in PlayerEntries)
        {
            var point = new Vector2(0.5f, Math.Clamp((entry.Score - first) / (float)span, 0, 1));
            entry.Owner.Box!.AnchorMin = point;
            entry.Owner.Box.AnchorMax = point;
            entry.Owner.Box.AnchoredPosition = Vector2.Zero;
        }
    }
}
