using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

public sealed class BoardConsoleCallsTests : Wire
{
    private const int FIRST_STEP = 0, AS_IT_STANDS = -1;

    public static TheoryData<string> Boards =>
        [.. TestContent.Library.Index.TemplatePaths.Where(path => path.StartsWith("boards/") && TestContent.Library.Get<TemplateObject>(path) is BoardTemplate)];

    [Theory]
    [MemberData(nameof(Boards))]
    public void A_developer_can_play_any_board_at_once(string path)
    {
        var template = TestContent.Library.Get<BoardTemplate>(path);
        var boardTID = template.TID;
        var lastStep = template.StoryStepCount - 1;
        foreach (var step in (int[])[FIRST_STEP, lastStep, AS_IT_STANDS])
        {
            Ask<CSRLoadBoardResponseMessage>(new CSRLoadBoardRequestMessage { BoardTID = boardTID, StoryStepIndex = step, PlayerTileIndex = 999 });
            Ask<CSRMovePlayerTokenResponseMessage>(new CSRMovePlayerTokenRequestMessage { BoardTID = boardTID, TileCount = 1 });
            Session.GetBoardState(boardTID)!.m_currentTurn = null;
            Rig.Arrange(Player, call => call.Session.GetBoardState(boardTID)!.m_currentTurn = null);
        }

        if (template.GetStoryQuest(lastStep, 0) is null)
            return;
        Session.GetBoardState(boardTID)!.CreateBoardGameInstance(Session, isSimulated: false);
        Ask(new CSRCompleteStoryQuestRequestMessage { BoardTID = boardTID });
        Ask<ConcludeStoryQuestResponseMessage>(new ConcludeStoryQuestRequestMessage { BoardTID = boardTID, StoryStepIndex = lastStep });
        Assert.True(Session.HasCompletedBoard(boardTID));
    }

    [Fact]
    public void Invalid_console_requests_are_rejected()
    {
        var boardTID = Session.CurrentCampaignBoard;
        Ask<CSRLoadBoardResponseMessage>(new CSRLoadBoardRequestMessage { BoardTID = boardTID, StoryStepIndex = 99 }, InvalidStoryStep);
        Ask<CSRLoadBoardResponseMessage>(new CSRLoadBoardRequestMessage { BoardTID = 7 }, InvalidBoard);
        Ask<CSRLoadBoardResponseMessage>(new CSRLoadBoardRequestMessage { BoardTID = boardTID });
        Ask<CSRMovePlayerTokenResponseMessage>(new CSRMovePlayerTokenRequestMessage { BoardTID = boardTID, TileCount = int.MinValue }, InvalidRequest);
        Ask<CSRAddStashXPResponseMessage>(new CSRAddStashXPRequestMessage { BoardTID = boardTID, Amount = int.MaxValue }, InvalidRequest);
        Ask<CSRSetStartupBoardResponseMessage>(
            new CSRSetStartupBoardRequestMessage { BoardTID = TestContent.Id("boards/bounties/well") }, InvalidBoard);
        Ask(new CSROverrideDrawnCardRequestMessage(boardTID), InvalidRequest);
        Ask(new CSRCompleteStoryQuestRequestMessage { BoardTID = boardTID, QuestIndex = 9 }, InvalidGoal);
        Ask<CSRLoadBoardResponseMessage>(new CSRLoadBoardRequestMessage
        {
            BoardTID = boardTID, StoryStepIndex = Session.Loader.Require<BoardTemplate>(boardTID).StoryStepCount,
        });
        Ask(new CSRCompleteStoryQuestRequestMessage { BoardTID = boardTID }, InvalidStoryStep);
        Ask(new CSRInvalidateTurnRequestMessage { BoardTID = boardTID }, InvalidTurnState);
        Ask<CSRSetProxyTileDataResponseMessage>(new CSRSetProxyTileDataRequestMessage { BoardTID = boardTID, TileIndex = 999 }, InvalidTileIndex);
        Ask<CSRSetProxyTileDataResponseMessage>(new CSRSetProxyTileDataRequestMessage { BoardTID = boardTID, TileTID = boardTID }, InvalidTile);
        var journey = new CSRCompleteBoardRequestMessage { BoardTID = TestContent.Id("boards/journeys/candle-row-normal") };
        Ask<CSRCompleteBoardResponseMessage>(journey, InvalidBoard, "CSRCompleteCampaignBoardAndPrecedingBoards");
        Ask<CSRCompleteBoardResponseMessage>(
            new CSRCompleteBoardRequestMessage { BoardTID = boardTID }, InvalidBoard, "CSRCompleteRelicBoardAndPrecedingBoards");
        Ask(new CSRSetCombatantHealthPercRequestMessage(InventoryHelpers.BAD_INVENTORY_GUID_STR, float.NaN), InvalidRequest);
        Ask<PlayerDataResponseMessage>(new CSRForceNextDiceRollRequest("a name", [1]), InvalidRequest);
        Ask<PlayerDataResponseMessage>(new CSRForceNextDiceRollRequest($"{Guid.NewGuid()}", [-1]), InvalidRequest);
    }

    [Theory]
    [InlineData(99, 0, 0, InvalidBoard)]
    [InlineData(0, 99, 0, NoBountyTiles)]
    [InlineData(0, 0, 99, InvalidRequest)]
    [InlineData(0, 0, 0, None)]
    public void A_developer_can_create_only_bounties_that_can_be_played(int board, int tile, int sideQuest, PlayerDataResponseStatus expected)
    {
        Rig.Arrange(Player, call => call.Session.FinishBoards());
        Ask<UpdateBountyBoardStateResponse>(new BountyBoardUpdatePollRequest(), call: "CSRForceBountyRefresh");
        Ask<UpdateBountyBoardStateResponse>(new CSRConfigureBountyRequest(0, 0, board, tile, 0, sideQuest, 0), expected);
    }

    [Fact]
    public void Only_a_mercenary_can_be_added_to_a_merchant_and_only_in_one_of_its_slots()
    {
        var boardTID = TestContent.Id("boards/the-post-road");
        Ask<CSRLoadBoardResponseMessage>(new CSRLoadBoardRequestMessage { BoardTID = boardTID, PlayerTileIndex = 9 });
        Ask<CSRMovePlayerTokenResponseMessage>(new CSRMovePlayerTokenRequestMessage { BoardTID = boardTID, TileCount = 1 });
        var turnID = Session.GetBoardState(boardTID)!.CurrentTurn!.ID;
        var move = new MoveInfo { LandedOnTiles = [10] };
        move.PassTile(10, TileLocalDirection.NextTile);
        Player.Ask<PlayerDataResponseMessage>(BOARD_SERVICE, "FinalizePlayerMovement",
            new FinalizePlayerMovementRequestMessage { BoardTID = boardTID, TurnID = turnID, MoveInfo = move });
        Player.Load();

        Replace(slot: 3, InvalidMerchantWareIndex);
        Replace(slot: 0, InvalidMerchantWare);

        void Replace(int slot, PlayerDataResponseStatus expected) => Ask<CSRReplaceMercenaryInMerchantSlotResponseMessage>(
            new CSRReplaceMercenaryInMerchantSlotRequestMessage
            {
                BoardTID = boardTID, TurnID = turnID, SlotIndex = slot, NewMercenaryID = AccountingHelpers.GOLD_CURRENCY,
            }, expected);
    }

    [Fact]
    public void A_full_stash_opens_at_once_and_pays()
    {
        var boardTID = TestContent.Id("boards/low-tide");
        Ask<CSRLoadBoardResponseMessage>(new CSRLoadBoardRequestMessage { BoardTID = boardTID });
        Rig.Arrange(Player, call => call.Session.GetBoardState(boardTID)!.m_forgeSKUs = [new(AccountingHelpers.GOLD_CURRENCY, 70)]);
        var gold = Session.GetBalance(AccountingHelpers.GOLD_CURRENCY);

        Ask<CSRAddStashXPResponseMessage>(new CSRAddStashXPRequestMessage { BoardTID = boardTID, Amount = 10_000 });
        var turn = Session.GetBoardState(boardTID)!.CurrentTurn!;
        Ask<OutcomeTableRollResponseMessage>(new QueueStashRewardRollOutcomeRequestMessage { BoardTID = boardTID, TurnID = turn.ID });

        Assert.Equal(gold + 70, Session.GetBalance(AccountingHelpers.GOLD_CURRENCY));
    }

    [Fact]
    public void A_player_who_is_stuck_because_of_the_clock_is_released_at_the_next_start()
    {
        Ask(null, call: "CSRInvalidateBoard5StoryStep23");
        Player.Load();
        Assert.Equal(0, Session.GetBoardState(TestContent.Id("boards/the-stopped-clock"))!.GetTieredTileHitCount(8));
        Player.AssertInStep();
    }
}
