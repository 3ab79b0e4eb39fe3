namespace MORV.Tests;

internal sealed class TournamentLines : ConsoleLines
{
    private static TournamentSaveData Tournaments => Session.TournamentSaveData;

    public override void Arrange(GameRig game) => game.Arrange(call =>
    {
        new TournamentPlayer(call).Remember(new()
        {
            m_opponentID = "them",
            m_playerTeam = [new() { m_tid = 5, m_level = 3, m_rankFlags = (HeroRankFlags)0b11, m_damageDealt = 70 }, null],
        });
        call.Session.FinishBoard("the-wandering-hills");
        call.Changes.Give(AccountingHelpers.GEMS_CURRENCY, 1000);
    });

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        game.RunUntil(() => Tournaments.IsTournamentActive);
        var host = Tournaments.GetHostInPhase(TournamentHostPhase.Available)!.HostTID;
        yield return new("PrintActiveTournamentHosts", Says: $"Active Host : HostTID={host} Phase=Available PhaseEndTime=");
        yield return new($"PrintTournamentFightCard {host}", Says: "Opponent List is empty");
        yield return new($"GetTournamentOpponents {host} false", Says: "AttackState=ReadyToAttack");
        yield return new($"AttackTournamentOpponent {host} 99", Says: "Invalid opponentIndex. : HostTID=");
        yield return new($"AttackTournamentOpponent {host} 0", () => UIManager.Instance.IsOpen<PvPTournamentsAttackFormationUI>());
        yield return new($"SetTournamentDefenseTeam {host} 0 {Session.Combatants[0].GetTemplate(Session.Loader)!.name} None None None None",
            () => Session.TeamsSaveData.GetTournamentDefenseTeam(host, 0)![0] == Session.Combatants[0].InventoryID, "EquippedItemCount=");
        yield return new($"SetTournamentTrophyCount {host} -1", Says: "Cannot set trophy count less than 0.  : TrophyCount=-1");
        yield return new($"SetTournamentTrophyCount {host} 250", () => Tournaments.GetTrophyCountForHost(host) == 250);
        yield return new($"PrintTournamentDisplayInfo {host}", Says: "TrophyCount=250");
        yield return new($"PrintLeaderboardForTournamentHost {host}", Says: "PlayerTrophyCount=250");
        yield return new("PrintGlobalTournamentLeaderboard", Says: "<======== Top Players ========>");
        var player = MORVUserManager.LocalPlayerHandleID;
        yield return new($"PrintPlayerScoresForAllHosts {player}", Says: $"Score Info.  HostTID={host} Score=250");
        yield return new($"PrintOpponentDefenseTeamForHost {player} {host}", Says: "Combatant Info : TID=");
        yield return new("PrintOpponentDefenseTeamForHost somebody 1", Says: "Invalid PlayerID");
        yield return new("ListTournamentCombatRecords", Says: "Combat Record : Index=0 OpponentID=themTrophyCountChange=0Victory=False");
        yield return new("PrintCombatRecap 0", Says: "CombatantTID=5 Level=3 Rank=1 DamageDealt=70 DamageTaken=0 HealGiven=0");
        yield return new("PrintCombatRecap -1", Says: "Cannot print combat recap. Index is invalid.  Index=-1 RecordCount=1");
        yield return new($"VerifyTournamentPvPEnemyTeamGeneration {host}", Says: "League: ");
        yield return new("StopTournamentSeason", () => !Tournaments.IsTournamentActive, "Tournament season stopped");
        yield return new("PrintActiveTournamentHosts", Says: "No tournament status available");
        yield return new("StartTournamentSeason", Says: "New tournament season started.");
    }
}
