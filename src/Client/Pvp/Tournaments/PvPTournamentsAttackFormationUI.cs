namespace MORV.Client;

/// <summary>The last screen before a fight: the player's teams, the opponent's, and the host's runes for both.</summary>
public sealed class PvPTournamentsAttackFormationUI : TournamentFormationScreen
{
    [FromLayout] private readonly PvPTournamentPlayerEntry m_enemyEntry = null!;
    [FromLayout] private readonly List<RuneEntry> m_runes = [];

    private int m_opponentIndex;
    private TournamentOpponentData? m_opponent;

    /// <param name="opponentIndex">The opponent's place on the fight card.</param>
    public static PvPTournamentsAttackFormationUI? OpenUI(PvPTournamentLeagueInfo league, int opponentIndex, TournamentOpponentData opponent)
    {
        var screen = UIManager.OpenTracked<PvPTournamentsAttackFormationUI>(MORVUISettings.Instance.PvPTournamentsAttackFormationUITID);
        screen?.Initialize(league, opponentIndex, opponent, overrideAttackIDs: null);
        return screen;
    }

    /// <param name="overrideAttackIDs">The members of all teams in order, for this fight only. Null for the teams as they were last saved.</param>
    public void Initialize(
        PvPTournamentLeagueInfo league, int opponentIndex, TournamentOpponentData opponent, IReadOnlyList<string>? overrideAttackIDs)
    {
        m_opponentIndex = opponentIndex;
        m_opponent = opponent;
        if (ShowLeague(league) is not { } host)
            return;

        var initInfo = CombatPhaseInitInfo.CreateTournamentInitInfo(
            Session, host, opponent.Team, opponentIndex, overrideAttackIDs ?? Session.TeamsSaveData.GetTournamentAttackTeam(host.TID),
            league.TeamCount);
        (initInfo.Owner as TournamentEncounterOwner)?.LeagueInfo = league;
        SetInitInfo(initInfo);
        ShowOwnTeams();
        m_enemyEntry.Initialize(league, opponent, initInfo: initInfo);
        UpdateWaveRunes();
    }

    /// <summary>Shows the host's runes: first those for the player's teams, then those for the opponent's.</summary>
    public void UpdateWaveRunes()
    {
        var runes = Session.Loader.LoadAsset<TournamentHostTemplate>(LeagueInfo!.HostTID)?.HostRunes ?? [];
        foreach (var (rune, widget) in runes.Zip(m_runes))
            widget.Initialize(rune.m_runeTID, isInactive: false, displayDifficulty: false);
    }

    public override void OnEditTeamsButtonClicked(int teamIndex) => OpenTeamSelection(
        teamIndex, isAttack: true, MORVUISettings.Instance.PvPTournamentsCharacterSelectionUITID);

    public override void OnTeamUpdated() => Initialize(LeagueInfo!, m_opponentIndex, m_opponent!, overrideAttackIDs: null);

    /// <summary>Checks the host first, so that a player who is too late is told that, and not that their team can't fight.</summary>
    [FromLayout]
    public void OnFightButtonClicked()
    {
        if (InitInfo is not { } initInfo)
            return;
        var tournaments = Session.TournamentSaveData;
        if (!tournaments.IsTournamentActive || !tournaments.IsHostInPhase(LeagueInfo!.HostTID, TournamentHostPhase.Available))
            CloseWithTimedOutMessage();
        else if (initInfo.CanFightCombat())
            initInfo.EnterEncounter();
    }

    [FromLayout]
    public void OnRunesClicked() => PvPTournamentRuneSetInfoUI.OpenUI(LeagueInfo!.HostTID, showTimer: false);

    [FromLayout]
    public void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.PvPTournamentsAttackFormationHowItWorksUITID);

    /// <summary>Sends nothing to the service, because the new order is sent with the attack.</summary>
    protected override void OnTeamsSwapped(List<string> combatants) => Initialize(LeagueInfo!, m_opponentIndex, m_opponent!, combatants);
}
