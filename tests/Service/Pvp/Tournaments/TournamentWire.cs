namespace MORV.Tests;

/// <summary>
/// The base class of tournament tests. The player has enough progress for the tournaments, and the host Old Heron opens as the test begins.
/// </summary>
public abstract class TournamentWire : Wire
{
    protected const string PENNANTS = "ZL-MORV2-BASIC-94";

    protected static readonly int Wick = TestContent.Id("tournaments/hosts/alderman-wick"), Heron = TestContent.Id("tournaments/hosts/old-heron");

    protected TournamentWire(ServiceRig? rig = null) : base(rig) => OpenTournaments(Player);

    protected TournamentSaveData Tournaments => Session.TournamentSaveData;

    protected List<string> Team => Player.Team;

    protected void OpenTournaments(WirePlayer player, int heroLevel = 12) => Rig.Arrange(player, call =>
    {
        call.Session.FinishBoard("the-wandering-hills");
        call.Changes.CompleteTeam();
        call.Changes.Give(Roster.GEMS, 1000);
        foreach (var hero in call.Session.Combatants)
            hero.Progress.m_level = heroLevel;
    });

    protected GetTournamentOpponentsResponse Deal(PlayerDataResponseStatus expected = PlayerDataResponseStatus.None, bool forAmber = false, int? host = null) =>
        Ask<GetTournamentOpponentsResponse>(new GetTournamentOpponentsRequest(host ?? Heron, forAmber), expected, "GetOpponents");

    protected SetTournamentDefenseTeamResponse Attack(int opponent, PlayerDataResponseStatus expected = PlayerDataResponseStatus.None, List<string>? team = null) =>
        Ask<SetTournamentDefenseTeamResponse>(new AttackTournamentOpponentRequest(Heron, opponent, team ?? Team), expected, "AttackTournamentOpponent");

    protected GetTournamentDisplayInfoResponse Look(int? host = null) =>
        Ask<GetTournamentDisplayInfoResponse>(new GetTournamentDisplayInfoRequest(host ?? Heron), call: "GetTournamentDisplayInfo");

    /// <summary>Simulates the attack that is in progress.</summary>
    protected ProcessEncounterResultsRequestMessage Fight() => Player.Fight(SetUp());

    /// <summary>Reports the attack's result as a developer can, without a fight that the service could check.</summary>
    protected void Decide(EncounterResultType result)
    {
        var setUp = SetUp();
        Report(new()
        {
            EncounterTID = setUp.EncounterCard!.TID,
            Owner = setUp.Owner,
            Result = result,
            Summary = new()
            {
                Seed = Session.GetCombatSeed(), PlayerTeam = new(Session, setUp.PlayerTeam!.CombatantIDs, omitInventory: true), CSRAdjusted = true,
            },
        });
    }

    protected TournamentProcessEncounterResultsResponse Report(
        ProcessEncounterResultsRequestMessage report, PlayerDataResponseStatus expected = PlayerDataResponseStatus.None) =>
        Ask<ProcessEncounterResultsResponseMessage>(report, expected) as TournamentProcessEncounterResultsResponse ?? new();

    protected TournamentStatus Poll(TimeSpan later = default)
    {
        Rig.Clock.Advance(later);
        var answer = Player.Poll<TournamentStatusUpdatePollResponse>("CheckForTournamentStatusUpdatePoll");
        Player.AssertInStep();
        return answer.NewStatus!;
    }

    private CombatPhaseInitInfo SetUp()
    {
        var index = Tournaments.GetRequestedOpponents(Heron)!.ToList().FindIndex(opponent => opponent.AttackState == TournamentOpponentData.State.AttackInProgress);
        return CombatPhaseInitInfo.CreateTournamentInitInfo(
            Session, Session.Loader.Require<TournamentHostTemplate>(Heron), Tournaments.GetOpponentDefenseTeam(Heron, index), index,
            Session.TeamsSaveData.GetTournamentAttackTeam(Heron), Session.GetDivisionForHost(Heron)!.MaxTeamCount);
    }
}
