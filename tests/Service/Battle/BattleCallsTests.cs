namespace MORV.Tests;

/// <summary>A player before the first gate of the campaign, whose reports about the battle are honest or not.</summary>
public sealed class BattleCallsTests : IDisposable
{
    private const int GATE = 3;

    private readonly ServiceRig m_rig = new(developer: false);
    private readonly WirePlayer m_player;
    private readonly int m_board = TestContent.Id("boards/candle-row");

    public BattleCallsTests() => m_player = m_rig.NewPlayer();

    private int Gold => m_rig.Look(m_player.ContactID, session => session.GetBalance(AccountingHelpers.GOLD_CURRENCY));

    private GameBoardStateSaveData State => m_player.Session.GetBoardState(m_board)!;

    public void Dispose() => m_rig.Dispose();

    [Fact]
    public void A_victory_is_paid_once_and_uses_up_its_seed()
    {
        var report = Fight();
        var gold = Gold;

        var answer = Send(report);
        var paid = Gold;

        Assert.Equal((PlayerDataResponseStatus.None, true), (answer.Status, answer.Result.IsVictory()));
        Assert.True(paid > gold);
        Assert.NotEqual(report.Summary!.Seed, m_player.Session.GetCombatSeed());
        Assert.True(Send(report).Status.IsRefusal());
        Assert.Equal(paid, Gold);
    }

    [Fact]
    public void A_defeat_claimed_as_a_victory_is_settled_as_a_defeat()
    {
        var report = Fight(quits: true);
        var gold = Gold;
        Assert.Equal(EncounterResultType.Loss, report.Result);
        report.Result = EncounterResultType.Victory;

        var answer = Send(report);

        Assert.Equal((PlayerDataResponseStatus.CombatValidationFailed, EncounterResultType.Loss), (answer.Status, answer.Result));
        Assert.Equal(gold, Gold);
    }

    [Theory]
    [InlineData(EncounterResultType.Loss)]
    [InlineData(EncounterResultType.AutoWin)]
    [InlineData((EncounterResultType)7)]
    public void The_replay_decides_whatever_the_client_claims(EncounterResultType claimed)
    {
        var report = Fight();
        var truth = report.Result;
        report.Result = claimed;
        report.Summary!.IsPractice = true;

        var answer = Send(report);

        Assert.Equal((PlayerDataResponseStatus.CombatValidationFailed, truth), (answer.Status, answer.Result));
    }

    [Fact]
    public void A_battle_can_be_given_up_without_a_report()
    {
        var report = Fight();
        var gold = Gold;
        report.Result = EncounterResultType.Loss;
        report.Summary = null;

        var answer = Send(report);

        Assert.Equal((PlayerDataResponseStatus.None, EncounterResultType.Loss, gold), (answer.Status, answer.Result, Gold));
    }

    [Fact]
    public void A_report_that_cannot_be_verified_is_rejected_and_leaves_the_battle_open()
    {
        var honest = Fight();
        Action<ProcessEncounterResultsRequestMessage>[] lies =
        [
            report => report.Summary = null,
            report => report.Summary!.Seed++,
            report => report.Summary!.CSRAdjusted = true,
            report => report.Summary!.PlayerTeam = null,
            report => report.Summary!.PlayerTeam = new CombatTeam(m_player.Session, m_player.Session.BoardTeam.Prepend("")),
            report => report.Summary!.ActionRecords = new string(CombatActionRecord.ENTRY_DIVIDER, 3000),
            report => report.Summary!.ActionRecords = new string('0', 70_000),
            report => report.Owner = null,
            report => report.Owner = DebugEncounterOwner.Instance,
            report => report.Owner = new BoardEncounterOwner(TestContent.Id("boards/low-tide"), State.CurrentTurn!.ID),
            report => report.Owner = new BoardEncounterOwner(m_board, "another turn"),
            report => report.EncounterTID = TestContent.Id("encounters/candle-row/the-paperweight"),
        ];

        Assert.All(lies, lie =>
        {
            var report = SerializerBridge.Copy(honest);
            lie(report);
            Assert.True(Send(report).Status.IsRefusal());
        });
        Assert.Equal(PlayerDataResponseStatus.None, Send(honest).Status);
    }

    [Fact]
    public void A_fight_counts_only_after_it_was_entered_and_each_attempt_must_be_entered_again()
    {
        WalkToTheGate();
        Assert.Equal(PlayerDataResponseStatus.EncounterInvalid_InvalidTurnState, Send(Play(quits: true)).Status);

        Enter();
        Assert.Equal(PlayerDataResponseStatus.None, Send(Play(quits: true)).Status);

        m_player.Load();
        Assert.Equal(PlayerDataResponseStatus.EncounterInvalid_InvalidTurnState, Send(Play()).Status);
    }

    [Fact]
    public void Entering_a_fight_again_does_not_change_its_seed()
    {
        WalkToTheGate();
        Enter();
        m_rig.DrawAnotherSeed(m_player);

        Assert.Equal(PlayerDataResponseStatus.EncounterInvalid_InvalidTurnState, Send(Play()).Status);
    }

    [Fact]
    public void No_fight_can_be_won_while_the_token_is_still_moving()
    {
        var report = Fight();
        m_rig.Arrange(m_player, call =>
        {
            var board = call.Session.GetBoardState(m_board)!;
            board.m_currentTurn = new(board.m_currentTurn!.ID, board.m_currentTurn.MoveRequest!);
        });

        Assert.Equal(PlayerDataResponseStatus.EncounterInvalid_InvalidTurnState, Send(report).Status);
    }

    [Fact]
    public void An_interrupted_fight_can_be_entered_again_and_only_the_new_one_counts()
    {
        var brokenOff = Fight();

        Enter();

        Assert.True(Send(brokenOff).Status.IsRefusal());
        Assert.Equal(PlayerDataResponseStatus.None, Send(Play()).Status);
    }

    [Fact]
    public void Runes_on_an_encounter_do_not_unlock_skills()
    {
        var session = m_player.Session;
        Ask("LoadNewBoard", new LoadNewBoardRequestMessage());
        var card = TestContent.Library.Get<EncounterCardTemplate>("encounters/low-tide/small-change");
        var setUp = CombatPhaseInitInfo.CreateBoardInitInfo(card, State.CreateBoardGameInstance(session, isSimulated: false)!);
        var battle = new CombatInstance(session, setUp);
        battle.Update();

        Assert.Single(battle.GetAllRunes(includeCombatantRunes: false));
        Assert.False(setUp.CSRCombat);
    }

    private ProcessEncounterResultsResponseMessage Send(ProcessEncounterResultsRequestMessage report) =>
        m_player.Ask<ProcessEncounterResultsResponseMessage>(PLAYER_DATA_SERVICE, "ProcessEncounterResults", report);

    /// <returns>The honest report.</returns>
    private ProcessEncounterResultsRequestMessage Fight(bool quits = false)
    {
        WalkToTheGate();
        Enter();
        return Play(quits);
    }

    private void WalkToTheGate()
    {
        Ask("LoadNewBoard", new LoadNewBoardRequestMessage());
        m_rig.Arrange(m_player, call =>
        {
            call.Session.GetBoardState(m_board)!.m_playerTileIndex = GATE - 1;
            call.Session.ForcedDieRollSaveData.SetForcedRoll("one", [new() { m_faceIndex = 0 }]);
        });
        Ask("RollMovementDice", new RollMovementDiceRequestMessage { ForcedDieRoll = "one" });
        var move = new MoveInfo { LandedOnTiles = [GATE] };
        move.PassTile(GATE, TileLocalDirection.NextTile);
        Ask("FinalizePlayerMovement", new FinalizePlayerMovementRequestMessage { MoveInfo = move });
    }

    private void Enter() => Ask("ResolveEncounterCard",
        new ResolveEncounterCardRequestMessage { Team = [m_player.Session.Hero("maud-lanternhand").InventoryID] });

    private ProcessEncounterResultsRequestMessage Play(bool quits = false)
    {
        var session = m_player.Session;
        var card = session.Loader.Require<EncounterCardTemplate>(((IEncounterCardState)State.CurrentTurn!.State!).EncounterCardTID);
        return CardFight.Play(session, State, card, quits);
    }

    private void Ask(string call, BoardRequestMessage asked)
    {
        asked.BoardTID = m_board;
        (asked as BoardTurnRequestMessage)?.TurnID = State.CurrentTurn?.ID;
        Assert.Equal(PlayerDataResponseStatus.None, m_player.Ask<PlayerDataResponseMessage>(BOARD_SERVICE, call, asked).Status);
        m_player.Load();
    }
}
