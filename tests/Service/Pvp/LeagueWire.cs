namespace MORV.Tests;

/// <summary>The base class of league tests. The player has enough progress for the leagues, a team, and gloves for many fights.</summary>
public abstract class LeagueWire : Wire
{
    protected const string GLOVES = "ZL-MORV2-BASIC-93", CARDS = "ZL-MORV2-BASIC-99";

    protected LeagueWire(ServiceRig? rig = null) : base(rig) => OpenLeagues(Player);

    protected PvPSaveData Pvp => Session.PvPSaveData;

    protected List<string> Team => Player.Team;

    protected void OpenLeagues(WirePlayer player) => Rig.Arrange(player, call =>
    {
        call.Session.FinishBoard("low-tide");
        call.Changes.CompleteTeam();
        call.Changes.Give(GLOVES, 100);
        call.Changes.Give(Roster.GEMS, 1000);
    });

    protected void AskForOpponents(PvPErrorCode expected = PvPErrorCode.None) =>
        Ask<GetNewPvpOpponentsResponseMessage>(new GetNewPvPOpponentsRequestMessage(null), expected);

    protected AttackPvPOpponentResponseMessage Attack(int opponent, PvPErrorCode expected = PvPErrorCode.None, List<string>? team = null) =>
        Ask<AttackPvPOpponentResponseMessage>(new AttackPvPOpponentRequestMessage(opponent, team ?? Team), expected);

    /// <summary>Simulates the attack that is in progress.</summary>
    protected ProcessEncounterResultsRequestMessage Fight() => Player.Fight(SetUp());

    /// <summary>Reports the attack's result as a developer can, without a fight that the service could check.</summary>
    protected void Decide(bool won)
    {
        var setUp = SetUp();
        Player.Ask<ProcessEncounterResultsResponseMessage>(PLAYER_DATA_SERVICE, "ProcessEncounterResults", new ProcessEncounterResultsRequestMessage
        {
            EncounterTID = setUp.EncounterCard!.TID,
            Owner = setUp.Owner,
            Result = won ? EncounterResultType.Victory : EncounterResultType.Loss,
            Summary = new() { Seed = Session.GetCombatSeed(), PlayerTeam = new(Session, Session.PvPTeam, omitInventory: true), CSRAdjusted = true },
        });
    }

    protected ProcessEncounterResultsResponseMessage Report(
        ProcessEncounterResultsRequestMessage report, PlayerDataResponseStatus expected = PlayerDataResponseStatus.None) =>
        Ask<ProcessEncounterResultsResponseMessage>(report, expected);

    protected CheckForSeasonUpdateResponseMessage Poll()
    {
        var answer = Player.Poll<CheckForSeasonUpdateResponseMessage>("CheckForSeasonUpdate");
        Player.AssertInStep();
        return answer;
    }

    private CombatPhaseInitInfo SetUp()
    {
        var index = Pvp.RequestedOpponents.FindIndex(opponent => opponent.IsUnderAttack);
        var opponent = Pvp.GetPvPOpponent(index)!;
        var setUp = CombatPhaseInitInfo.CreatePvPInitInfo(Session, Session.LoadLeagueTemplate(), opponent.Team, index, Session.PvPTeam);
        ((PvPEncounterOwner)setUp.Owner!).SetAttackID(opponent.AttackID);
        return setUp;
    }
}
