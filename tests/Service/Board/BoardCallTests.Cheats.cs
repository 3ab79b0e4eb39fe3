using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

// Tests with a game that sends calls at the wrong time, or nonsense.
public sealed partial class BoardCallTests
{
    [Theory]
    [InlineData("between turns", "RollMovementDice", "UseInventoryCard")]
    [InlineData("walking", "FinalizePlayerMovement")]
    [InlineData("meeting", "ResolveAdventureCard")]
    [InlineData("wager", "ResolveCasinoCard", "SkipCasinoCard")]
    [InlineData("stall", "PurchaseMerchantWare", "ResolveMerchantCard")]
    [InlineData("trial", "ResolveSkillCheckCard")]
    [InlineData("fight", "ResolveEncounterCard")]
    [InlineData("stash", "QueueStashRewardRollOutcome")]
    [InlineData("wake", "ResurrectCombatant")]
    public void A_turn_accepts_only_the_expected_calls_and_only_with_valid_data(string scene, params string[] awaited)
    {
        m_rig.Arrange(m_player, call =>
        {
            call.Changes.Give(GOLD, 100_000);
            call.Changes.AddCards(TestContent.Id("cards/hand/good-step"), 1, Roster.SOURCE);
        });
        Reach(scene);
        m_player.Load();
        var before = State;

        foreach (var (call, honest) in HonestRequests())
        {
            honest.BoardTID = m_board;
            (honest as BoardTurnRequestMessage)?.TurnID = before.CurrentTurn?.ID;
            if (!awaited.Contains(call))
            {
                Assert.True(Ask(call, honest).Status.IsRefusal(), call);
                continue;
            }

            foreach (var spoiled in InvalidRequests.Variants(honest))
                Assert.True(m_player.Ask<PlayerDataResponseMessage>(BOARD_SERVICE, call, spoiled).Status.IsRefusal(), $"{call} {spoiled}");
            m_player.AssertInStep();

            Assert.Equal(None, Ask(call, honest).Status);
            m_rig.Arrange(m_player, again => again.Session.AddBoardState(SerializerBridge.Copy(before)));
        }
    }

    [Fact]
    public void A_client_cannot_force_its_own_roll()
    {
        Stand("candle-row", 0, 0);
        var before = State;

        int Thrown(string? forced)
        {
            m_rig.Arrange(m_player, call => call.Session.AddBoardState(SerializerBridge.Copy(before)));
            Ask("RollMovementDice", new RollMovementDiceRequestMessage { ForcedDieRoll = forced });
            return ((DieRollMoveRequest)State.CurrentTurn!.MoveRequest!).DieRollTotal;
        }

        Assert.Single(new[] { null, "1", "6" }.Select(Thrown).Distinct());
    }

    [Fact]
    public void A_tower_run_cannot_be_continued_after_closing_time_by_skipping_the_poll()
    {
        var run = EnterTower();

        m_board = run.NewBoardStates[1].BoardTID;
        Assert.Equal(TowerNotInSession, Ask("RollMovementDice", new RollMovementDiceRequestMessage()).Status);

        m_board = run.NewBoardStates[0].BoardTID;
        m_rig.Clock.Advance(TimeSpan.FromDays(4));
        Assert.Equal(DungeonBlockedBySchedule, Ask("RollMovementDice", new RollMovementDiceRequestMessage()).Status);
    }

    [Fact]
    public void Only_fallen_heroes_can_be_resurrected()
    {
        Reach("wake");
        Assert.Equal(CombatantStillAlive, Ask("ResurrectCombatant",
            new ResurrectCombatantRequestMessage { CombatantInvID = m_player.Session.Hero("maud-lanternhand").InventoryID }).Status);
    }

    /// <summary>Enters the first floor of the tower.</summary>
    private GenericTowerResponseMessage EnterTower()
    {
        Stand("the-stopped-clock", 24, 0);
        m_rig.Clock.Advance(TimeSpan.FromDays(3));
        var run = m_player.Ask<GenericTowerResponseMessage>(BOARD_SERVICE, "EnterTowerSection", new GenericTowerRequestMessage());
        m_board = run.NewBoardStates[0].BoardTID;
        return run;
    }

    private void Reach(string scene)
    {
        switch (scene)
        {
            case "between turns":
                Stand("candle-row", 0, 1);
                break;
            case "walking":
                Stand("candle-row", 0, 1);
                Throw(1);
                break;
            case "stash":
                LandOn("candle-row", 0, 1, call => call.Session.BoardSaveData.SetStashXP(99));
                break;
            case "wake":
                EnterTower();
                var wake = m_player.Session.Loader.Require<BoardTemplate>(m_board).BoardStorySteps[0]!.Tiles.IndexOf(TestContent.Id("tiles/wake"));
                m_rig.Arrange(m_player, call =>
                {
                    call.Session.GetBoardState(m_board)!.m_playerTileIndex = wake - 1;
                    call.Session.Hero("pip-cinderbrush").m_remainingHealthPerc = 0;
                });
                Step(wake);
                break;
            default:
                var (board, step, tile) = scene switch
                {
                    "meeting" => ("candle-row", 2, 10),
                    "wager" => ("the-post-road", 0, 4),
                    "stall" => ("the-post-road", 0, 10),
                    "trial" => ("low-tide", 0, 8),
                    _ => ("candle-row", 0, 3),
                };
                LandOn(board, step, tile);
                break;
        }
    }

    /// <summary>Returns each call of a turn, with a request that would be accepted at the right time.</summary>
    private Dictionary<string, BoardRequestMessage> HonestRequests()
    {
        var maud = m_player.Session.Hero("maud-lanternhand").InventoryID;
        var pip = m_player.Session.Hero("pip-cinderbrush").InventoryID;
        var step = new MoveInfo { LandedOnTiles = [2] };
        step.PassTile(2, TileLocalDirection.NextTile);
        return new()
        {
            ["RollMovementDice"] = new RollMovementDiceRequestMessage(),
            ["UseInventoryCard"] = new UseInventoryCardRequestMessage { CardTID = TestContent.Id("cards/hand/good-step") },
            ["FinalizePlayerMovement"] = new FinalizePlayerMovementRequestMessage { MoveInfo = step },
            ["ResolveAdventureCard"] = new ResolveAdventureCardRequestMessage { ChoiceIndex = 1 },
            ["ResolveCasinoCard"] = new ResolveCasinoCardRequestMessage(),
            ["SkipCasinoCard"] = new SkipCasinoCardRequestMessage(),
            ["PurchaseMerchantWare"] = new PurchaseMerchantWareRequestMessage { WareIndex = 1 },
            ["ResolveMerchantCard"] = new ResolveMerchantCardRequestMessage(),
            ["ResolveSkillCheckCard"] = new ResolveSkillCheckCardRequestMessage { CombatantSelected = maud },
            ["ResolveEncounterCard"] = new ResolveEncounterCardRequestMessage { Team = [maud] },
            ["QueueStashRewardRollOutcome"] = new QueueStashRewardRollOutcomeRequestMessage(),
            ["StashRewardRollsComplete"] = new StashRewardRollsCompleteRequestMessage(),
            ["CollectStash"] = new CollectStashRequestMessage(),
            ["ResurrectCombatant"] = new ResurrectCombatantRequestMessage { CombatantInvID = pip },
            ["ConcludeStoryQuest"] = new ConcludeStoryQuestRequestMessage(),
            ["PerformRelicSweep"] = new PerformRelicSweepRequestMessage(),
        };
    }
}
