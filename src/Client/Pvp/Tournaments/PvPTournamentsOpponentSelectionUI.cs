using static MORV.Shared.TournamentOpponentData;

namespace MORV.Client;

/// <summary>The fight card of a host: the opponents whom the player may challenge, the results so far, and the bonuses for several wins.</summary>
public sealed class PvPTournamentsOpponentSelectionUI : TournamentScreen
{
    [FromLayout, TemplateIDField] private readonly int m_opponentEntryTID;
    [FromLayout] private readonly EntryListElement m_opponentEntryAnchor = null!;
    [FromLayout] private readonly Label m_winCountForTrophyBonus0 = null!, m_trophyBonus0 = null!;
    [FromLayout] private readonly Label m_winCountForTrophyBonus1 = null!, m_trophyBonus1 = null!;
    [FromLayout] private readonly SceneObject m_trophyBonus0CollectedAnchor = null!, m_trophyBonus1CollectedAnchor = null!;
    [FromLayout] private readonly ButtonObjects m_refreshButton = null!;
    [FromLayout] private readonly List<CurrencyBalanceVisual> m_refreshCosts = [];

    [FromLayout] private readonly TournamentHostPanel m_hostPanel = null!;
    [FromLayout] private readonly Label m_groupNameText = null!, m_scoreText = null!, m_refreshesLeftText = null!;

    /// <summary>Shown in place of the opponents until a card is bought.</summary>
    [FromLayout] private readonly SceneObject m_emptyAnchor = null!;

    /// <summary>One mark for each opponent. As many are lit as the player has won fights.</summary>
    [FromLayout] private readonly List<SceneObject> m_wins = [];

    private PvPTournamentLeagueInfo? m_info;

    /// <summary>Whether new cards cost the refresh price, because the player can't pay the entry fee. Only a few can be bought this way.</summary>
    private bool m_useRefreshCard;

    private static TournamentSettings Settings => Session.TournamentSettings;

    private static TournamentSaveData Tournaments => Session.TournamentSaveData;

    public static PvPTournamentsOpponentSelectionUI? OpenUI(PvPTournamentLeagueInfo info)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsOpponentSelectionUI>(MORVUISettings.Instance.PvPTournamentsOpponentSelectionUITID);
        screen?.Initialize(info);
        return screen;
    }

    public void Initialize(PvPTournamentLeagueInfo info)
    {
        m_info = info;
        m_hostPanel.Initialize(info.HostTID);
        m_groupNameText.SetMadlibArgs("LEAGUENAME", info.LeagueTemplate.Appearance?.Name);
        UpdateRefreshButton();
        RecreateFightCardEntries();

        // Players without a card get the first one automatically for the entry price. The dearer refresh is only ever bought with the button.
        if (!HasCard && !m_useRefreshCard)
            GetTournamentOpponents();
    }

    public void UpdateRefreshButton()
    {
        m_useRefreshCard = !Session.CanSpendAmount(Settings.EntryCost);
        m_refreshButton.SetInteractable(!m_useRefreshCard || RefreshesLeft > 0);
        m_refreshCosts.ForEach(cost => cost.Initialize(RefreshCost, showAmtOnly: true, colorize: true, BalanceDisplayType.On));
        m_refreshesLeftText.Owner.IsActive = m_useRefreshCard;
        m_refreshesLeftText.SetText(
            "TOURNAMENT_CARDS_LEFT", MadlibBlock.With("AMT", RefreshesLeft).AddArg("MAX", Settings.RefreshLimit));
    }

    public void RecreateFightCardEntries()
    {
        DestroyOpponentEntries();
        m_emptyAnchor.IsActive = !HasCard;
        CreateOpponentEntries(Tournaments.GetRequestedOpponents(m_info!.HostTID) ?? []);
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
        m_scoreText.SetNumber(Tournaments.GetTrophyCountForHost(m_info.HostTID));
        var entries = m_opponentEntryAnchor.GetEntryList<PvpTournamentOpponentSelectEntry>();
        entries.Find(entry => entry.IsOpen)?.Recommend();
        ShowBonuses(entries.Count(entry => entry.IsWon));
    }

    public void CreateOpponentEntries(IReadOnlyList<TournamentOpponentData?> opponents)
    {
        var trophies = Tournaments.GetTrophyCountForHost(m_info!.HostTID);
        foreach (var (index, opponent) in opponents.Index())
        {
            if (opponent?.IsValid() != true)
                continue;
            var gain = TournamentHelpers.ComputeTrophyCountChange(Settings, trophies, opponent.TrophyCount).Winner;
            m_opponentEntryAnchor.AddEntry<PvpTournamentOpponentSelectEntry>(m_opponentEntryTID)?.Initialize(m_info, index, opponent, gain);
        }
    }

    public void DestroyOpponentEntries() => m_opponentEntryAnchor.ClearEntries();

    public void GetTournamentOpponents()
    {
        if (m_info is not null)
            PlayerDataManager.Instance.GetTournamentOpponents(
                m_info.HostTID, m_useRefreshCard, OnNewOpponents, new OnCancelOnlyReloadNetworkErrorHandler(GetTournamentOpponents));
    }

    /// <summary>Shows the new card, which is already in the save data.</summary>
    public void OnNewOpponents(IReadOnlyList<TournamentOpponentData> opponents)
    {
        if (m_info is null || opponents.Count == 0)
            return;
        RecreateFightCardEntries();
        UpdateRefreshButton();
        UIManager.Instance.GetUI<PvPTournamentsUI>()?.OnCardDealt();
    }

    public void OnRefreshButtonClicked()
    {
        if (m_useRefreshCard && RefreshesLeft == 0)
            return;
        if (Session.CanSpendAmount(RefreshCost))
            GetTournamentOpponents();
        else
            NotEnoughCurrencyUI.OpenUI(RefreshCost);
    }

    protected override void OnCreated() => m_refreshButton.Initialize(interactable: OnRefreshButtonClicked);

    protected override void OnActivated()
    {
        base.OnActivated();
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), UpdateRefreshButton);
    }

    protected override void OnDeactivated() => m_info = null;

    private bool HasCard => Tournaments.GetRequestedOpponents(m_info!.HostTID) is { Count: > 0 };

    private CurrencyAmount? RefreshCost => m_useRefreshCard ? Settings.CardRefreshCost : Settings.EntryCost;

    private int RefreshesLeft => Math.Max(Settings.RefreshLimit - Tournaments.CardRefreshCount, 0);

    private void ShowBonuses(int winCount)
    {
        foreach (var (index, win) in m_wins.Index())
            win.IsActive = index < winCount;
        ShowBonus(0, m_winCountForTrophyBonus0, m_trophyBonus0, m_trophyBonus0CollectedAnchor);
        ShowBonus(1, m_winCountForTrophyBonus1, m_trophyBonus1, m_trophyBonus1CollectedAnchor);

        void ShowBonus(int index, Label wins, Label trophies, SceneObject collected)
        {
            var bonus = Settings.FightCardTrophyBonusList.ElementAtOrDefault(index);
            wins.SetMadlibArgs("AMT", bonus?.m_winCount ?? 0);
            trophies.SetMadlibArgs("AMT", bonus?.m_bonusTrophyCount ?? 0);
            collected.IsActive = bonus is not null && winCount >= bonus.m_winCount;
        }
    }
}

/// <summary>One opponent on the card, as a ticket that is stamped when they have been fought.</summary>
public sealed class PvpTournamentOpponentSelectEntry : Component
{
    [FromLayout] private readonly PvPTournamentPlayerEntry m_playerAvatarEntry = null!;
    [FromLayout] private readonly Label m_trophyAttckValue = null!, m_trophyWonValue = null!, m_trophyLostValue = null!;
    [FromLayout] private readonly SceneObject m_victoryAnchor = null!, m_defeatAnchor = null!;
    [FromLayout] private readonly ButtonObjects m_fightButton = null!;

    private PvPTournamentLeagueInfo? m_leagueInfo;
    private int m_opponentIndex;
    private TournamentOpponentData? m_opponent;

    public bool IsWon => m_opponent?.AttackState == State.AttackerWon;

    /// <summary>Whether this opponent hasn't been fought yet.</summary>
    public bool IsOpen => !IsWon && m_opponent?.AttackState != State.AttackerLost;

    /// <param name="opponentIndex">The opponent's place on the card, which may have gaps.</param>
    public void Initialize(PvPTournamentLeagueInfo league, int opponentIndex, TournamentOpponentData opponent, long trophyGainForWin)
    {
        m_leagueInfo = league;
        m_opponentIndex = opponentIndex;
        m_opponent = opponent;
        Owner.Name = $"opponent{opponentIndex + 1}";
        m_playerAvatarEntry.Initialize(league, opponent, league.TeamCount);
        m_trophyAttckValue.SetMadlibArgs("AMT", trophyGainForWin);
        m_trophyWonValue.SetMadlibArgs("AMT", opponent.AttackerPostAttackTrophyChange);
        m_trophyLostValue.SetMadlibArgs("AMT", Math.Abs(opponent.AttackerPostAttackTrophyChange));

        m_victoryAnchor.IsActive = m_trophyWonValue.Owner.IsActive = IsWon;
        m_defeatAnchor.IsActive = m_trophyLostValue.Owner.IsActive = opponent.AttackState == State.AttackerLost;
        m_fightButton.Owner.IsActive = m_trophyAttckValue.Owner.IsActive = IsOpen;
        m_fightButton.SetStyle("secondary");
        m_playerAvatarEntry.Owner.Box!.Alpha = IsOpen ? 1 : 0.55f;
    }

    /// <summary>Highlights the fight button, as this is the next opponent to fight.</summary>
    public void Recommend() => m_fightButton.SetStyle("primary");

    public void OnFightButtonClicked()
    {
        if (m_leagueInfo is not null)
            PvPTournamentsAttackFormationUI.OpenUI(m_leagueInfo, m_opponentIndex, m_opponent!);
    }

    protected override void OnCreated() => m_fightButton.Initialize(interactable: OnFightButtonClicked);

    protected override void OnDeactivated()
    {
        m_leagueInfo = null;
        m_opponent = null;
    }
}
