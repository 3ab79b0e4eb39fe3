namespace MORV.Client;

/// <summary>
/// The teams that defend a player at a host. The player's own can be edited, and swapped by dragging. Those of others are only shown.
/// </summary>
public sealed class PvPTournamentsDefenseFormationUI : TournamentFormationScreen
{
    [FromLayout] private readonly List<SceneObject> m_editTeamButtonRoots = [];

    /// <summary>Explains who defends a player who hasn't set up a team. Null in the layout that shows another player's teams.</summary>
    [FromLayout] private readonly SceneObject? m_standInText;

    private bool IsHostOpen => Session.TournamentSaveData.IsHostInPhase(LeagueInfo!.HostTID, TournamentHostPhase.Available);

    public static PvPTournamentsDefenseFormationUI? OpenUI(PvPTournamentLeagueInfo league)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsDefenseFormationUI>(MORVUISettings.Instance.PvPTournamentsDefenseFormationUITID);
        screen?.Initialize(league);
        return screen;
    }

    /// <param name="league">The other player's league.</param>
    /// <param name="team">Null if they have none.</param>
    public static PvPTournamentsDefenseFormationUI? OpenUI(PvPTournamentLeagueInfo league, TournamentPlayerInfo otherPlayer, CombatTeam? team)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsDefenseFormationUI>(MORVUISettings.Instance.PvPTournamentsOtherPlayerDefenseUITID);
        screen?.Initialize(league, otherPlayer, team);
        return screen;
    }

    public void Initialize(PvPTournamentLeagueInfo league)
    {
        if (ShowLeague(league) is not { } host)
            return;
        m_editTeamButtonRoots.ForEach(root => root.IsActive = IsHostOpen);

        var initInfo = CombatPhaseInitInfo.CreateTournamentInitInfo(
            Session, host, defenseTeam: null, opponentIndex: -1,
            Session.TeamsSaveData.GetTournamentDefenseTeam(host.TID, teamIndex: -1), league.TeamCount);
        var standIn = initInfo.PlayerTeam!.CombatantIDs.TrueForAll(InventoryHelpers.IsBadInventoryID)
            ? Session.GetTournamentDefense(host.TID, league.TeamCount)
            : null;
        m_standInText?.IsActive = standIn is not null;
        SetInitInfo(initInfo);
        ShowOwnTeams();
        if (standIn is not null)
            PlayerEntry.TeamDisplay!.ShowPower(standIn.Power);
    }

    public void Initialize(PvPTournamentLeagueInfo league, TournamentPlayerInfo otherPlayer, CombatTeam? team)
    {
        if (ShowLeague(league) is { } host)
            PlayerEntry.Initialize(league, otherPlayer, team, initInfo: CombatPhaseInitInfo.CreateTournamentInitInfo(
                Session, host, defenseTeam: null, opponentIndex: -1, team?.CombatantIDs, league.TeamCount));
    }

    /// <summary>The leaderboards lead here even after the host has closed. The teams can then only be swapped.</summary>
    public override void OnEditTeamsButtonClicked(int teamIndex)
    {
        if (IsHostOpen)
            OpenTeamSelection(teamIndex, isAttack: false, MORVUISettings.Instance.DefenseTeamCharacterSelectionUITID);
        else
            MessageBox.OK(Session.LocSettings.TournamentHasClosed);
    }

    public override void OnTeamUpdated() => Initialize(LeagueInfo!);

    /// <summary>Does nothing, because the screen shows the new order as soon as it is saved.</summary>
    [PublicAPI]
    public void OnTeamUpdatedViaSwap()
    {
    }

    /// <summary>Closes the screen. Nothing is lost, because every change is saved at once.</summary>
    [PublicAPI]
    public void FinallyCloseUI() => CloseUI();

    [FromLayout]
    public void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.PvPTournamentsDefenseFormationHowItWorksUITID);

    /// <summary>Saves the new order with the service at once.</summary>
    protected override void OnTeamsSwapped(List<string> combatants) => PlayerDataManager.Instance.SetTournamentDefenseTeam(
        LeagueInfo!.HostTID, 0, combatants, OnSwapSaved, new OnCancelOnlyReloadNetworkErrorHandler(() => OnTeamsSwapped(combatants)));

    private void OnSwapSaved()
    {
        InitInfo?.OnTeamEditSaved();
        if (IsLive)
            Initialize(LeagueInfo!);
    }
}
