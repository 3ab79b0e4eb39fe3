using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

/// <summary>What the service allows players to do on a board, and what it refuses. The campaign's bot tests honest play from start to end.</summary>
public sealed partial class BoardCallTests : IDisposable
{
    private const string GOLD = AccountingHelpers.GOLD_CURRENCY;
    private const string THROWS = AccountingHelpers.DICEROLLS_CURRENCY;

    private readonly ServiceRig m_rig = new(developer: false);
    private readonly WirePlayer m_player;
    private int m_board = TestContent.Id("boards/candle-row");

    public BoardCallTests() => m_player = m_rig.NewPlayer();

    private GameBoardStateSaveData State =>
        m_rig.Look(m_player.ContactID, session => SerializerBridge.Copy(session.GetBoardState(m_board)!));

    public void Dispose() => m_rig.Dispose();

    [Theory]
    [InlineData("boards/the-post-road", InvalidBoard)]
    [InlineData("boards/journeys/candle-row-normal", InvalidBoard)]
    [InlineData("boards/tall-candle/the-foot", TowerNotInSession)]
    [InlineData("boards/bounties/well", InvalidBountyState)]
    [InlineData("tiles/home", InvalidBoard)]
    public void A_new_player_can_enter_only_the_first_board(string path, PlayerDataResponseStatus refusal)
    {
        m_board = TestContent.Id(path);

        Assert.Equal(refusal, Ask("LoadNewBoard", new LoadNewBoardRequestMessage()).Status);
    }

    [Fact]
    public void A_roll_is_paid_for_once_and_earns_its_player_XP_once_and_starts_one_turn()
    {
        Stand("candle-row", 0, 0);
        var throws = m_player.Session.GetBalance(THROWS);

        var turn = ((RollMovementDiceResponseMessage)Ask("RollMovementDice", new RollMovementDiceRequestMessage())).NewTurn!;
        m_player.SendAgain();

        Assert.Equal(TurnNotComplete, Ask("RollMovementDice", new RollMovementDiceRequestMessage()).Status);
        Assert.Equal(OutOfOrderTurn, Ask("FinalizePlayerMovement", new FinalizePlayerMovementRequestMessage { TurnID = "other" }).Status);
        Assert.Equal(NoMoveRecord, Ask("FinalizePlayerMovement", new FinalizePlayerMovementRequestMessage()).Status);
        Assert.Equal(InvalidTurnState, Ask("SkipCasinoCard", new SkipCasinoCardRequestMessage()).Status);
        Assert.Equal(turn.ID, State.CurrentTurn!.ID);
        Assert.Equal(throws - 1, m_rig.Look(m_player.ContactID, session => session.GetBalance(THROWS)));
        Assert.Equal(10, m_rig.Look(m_player.ContactID, session => session.UserSaveData.PlayerProgression.XP));
    }

    [Theory]
    [InlineData("candle-row", 0, 2, "1 2", "2", "", None)]
    [InlineData("candle-row", 0, 2, "1", "1", "", InvalidMoveRequest_MoveTooShort)]
    [InlineData("candle-row", 0, 2, "1 6", "6", "", InvalidMoveRequest_MovedToWrongTile)]
    [InlineData("candle-row", 0, 2, "1 2", "13", "", InvalidMoveRequest_LandedOnTileWithoutPassing)]
    [InlineData("candle-row", 0, 2, "1 2", "2 2", "", InvalidMoveRequest_TooManyTileLandEvents)]
    [InlineData("candle-row", 0, 2, "1 2", "2", "13", InvalidMoveRequest_TeleportWithoutTeleportTile)]
    [InlineData("candle-row", 0, 4, "1 2 3 4", "4", "", InvalidMoveRequest_MovePreventedByBlockade)]
    [InlineData("candle-row", 3, 1, "4", "4", "", InvalidMoveRequest_BrokenMoveInPlace)]
    [InlineData("standing-water", 19, 2, "20 21", "21", "", None)]
    [InlineData("standing-water", 19, 2, "20 19", "19", "", InvalidMoveRequest_MovedToWrongTile)] // not an exit
    [InlineData("low-tide", 9, 3, "10", "10", "18", None)]
    [InlineData("low-tide", 9, 3, "10", "10", "28", InvalidMoveRequest_TeleportToWrongTile)]
    [InlineData("the-toy-cupboard", 27, 1, "28", "28", "", InvalidMoveRequest_TooFewTeleports)]
    [InlineData("the-stopped-clock", 3, 1, "4", "4", "", InvalidMoveRequest_MissingPushDestination)]
    public void The_service_repeats_each_move(
        string board, int from, int thrown, string passed, string landed, string crossed, PlayerDataResponseStatus status)
    {
        static List<int> Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        Stand(board, 0, from);
        Throw(thrown);
        var move = new MoveInfo { LandedOnTiles = Numbers(landed), TeleportTiles = Numbers(crossed) };
        Numbers(passed).ForEach(tile => move.PassTile(tile, TileLocalDirection.NextTile));

        Assert.Equal(status, Ask("FinalizePlayerMovement", new FinalizePlayerMovementRequestMessage { MoveInfo = move }).Status);
        Assert.Equal(status != None ? from : move.TeleportTiles.LastOrDefault(move.FinalTile), State.PlayerTileIndex);
    }

    [Fact]
    public void Only_the_right_answer_pays_and_only_once()
    {
        LandOn("candle-row", 2, 10);
        var gold = m_player.Session.GetBalance(GOLD);

        Assert.Equal(InvalidRequest, Ask("ResolveAdventureCard", new ResolveAdventureCardRequestMessage { ChoiceIndex = 3 }).Status);
        Assert.Equal(InvalidMerchantCard, Ask("ResolveMerchantCard", new ResolveMerchantCardRequestMessage()).Status);
        Assert.Equal(None, Ask("ResolveAdventureCard", new ResolveAdventureCardRequestMessage { ChoiceIndex = 1 }).Status);
        Assert.Equal(OutOfOrderTurn, Ask("ResolveAdventureCard", new ResolveAdventureCardRequestMessage { ChoiceIndex = 1 }).Status);
        Assert.Equal(gold + 36, m_player.Session.GetBalance(GOLD));
    }

    [Theory]
    [InlineData(99, 2, 4, CantAfford, 99)]
    [InlineData(100, 2, 4, None, 200)]
    [InlineData(100, 5, 1, None, 0)]
    public void A_wager_is_won_or_lost_completely(int gold, int gambler, int player, PlayerDataResponseStatus status, int after)
    {
        LandOn("the-post-road", 0, 4);
        m_rig.Arrange(m_player, call => call.Changes.Apply(new CurrencyModification_LoadFromStorage { ID = GOLD, Balance = gold }));

        var asked = new ResolveCasinoCardRequestMessage { GamblerForcedRollID = Force(gambler), PlayerForcedRollID = Force(player) };

        Assert.Equal(status, Ask("ResolveCasinoCard", asked).Status);
        Assert.Equal(after, m_player.Session.GetBalance(GOLD));
    }

    [Fact]
    public void One_forced_roll_for_both_sides_of_a_wager_ties_them()
    {
        LandOn("the-post-road", 0, 4);
        m_rig.Arrange(m_player, call => call.Changes.Grant([new(GOLD, 100)], "test"));
        var three = Force(3);
        var asked = new ResolveCasinoCardRequestMessage
        {
            BoardTID = m_board,
            TurnID = State.CurrentTurn!.ID,
            GamblerForcedRollID = three,
            PlayerForcedRollID = three,
        };

        var answer = m_player.Ask<ResolveCasinoCardResponseMessage>(BOARD_SERVICE, "ResolveCasinoCard", asked);

        Assert.Equal([[2], [2]], [answer.GamblerRolls[0], answer.PlayerRolls[0]]);
    }

    [Fact]
    public void A_product_is_sold_once_and_the_others_keep_their_places()
    {
        LandOn("the-post-road", 0, 10);
        PlayerDataResponseStatus Buy(int index) =>
            Ask("PurchaseMerchantWare", new PurchaseMerchantWareRequestMessage { WareIndex = index }).Status;

        Assert.Equal([CantAfford, None, MerchantWareAlreadyPurchased, InvalidMerchantWareIndex],
            new[] { 0, 1, 1, 3 }.Select(Buy).ToArray());
        Assert.Equal([true, false, true], State.CurrentTurn!.GetState<PlayCardState>()!.PreRolledItems!.Select(ware => ware is not null));
        Assert.Single(m_player.Session.CardMappings);

        // An update may have removed a ware from the stall.
        void Put(params List<RolledSKUSaveData?> wares) => m_rig.Arrange(
            m_player, call => call.Session.GetBoardState(m_board)!.CurrentTurn!.GetState<PlayCardState>()!.SetPreRolledItems(wares));
        Put(new RolledSKUSaveData(new("nothing", 1)));
        Assert.Equal(InvalidMerchantWare, Buy(0));
        Put();
        Assert.Equal(NoMerchantWaresAvailable, Buy(0));
    }

    [Theory]
    [InlineData("pip-cinderbrush", 3, 0)]
    [InlineData("sel-threewater", 2, 0)]
    [InlineData("sel-threewater", 3, 1)] // Tide adds 2
    public void A_skill_check_counts_the_bonuses_of_the_hero_and_affects_the_next_fight(string hero, int thrown, int outcome)
    {
        LandOn("low-tide", 0, 8);

        var answer = (OutcomeTableRollResponseMessage)Ask("ResolveSkillCheckCard",
            new ResolveSkillCheckCardRequestMessage { CombatantSelected = m_player.Session.Hero(hero).InventoryID,
                ForcedDieRoll = Force(thrown) });

        Assert.Equal(outcome, answer.OutcomeIndex);
        Assert.Equal(TestContent.Id(outcome == 1 ? "augments/bold" : "augments/thin"), State.EncounterModifier!.AugmentTID);
    }

    [Fact]
    public void The_stash_gives_one_free_roll_and_sells_three_and_halves_damaged_rewards()
    {
        LandOn("candle-row", 0, 1, call =>
        {
            call.Session.BoardSaveData.SetStashXP(94);
            call.Session.GetBoardState(m_board)!.m_forgeSKUs = [new(GOLD, 101)];
            call.Session.GetBoardState(m_board)!.m_sabotagedForgeIndexes = [0];
            call.Changes.Give(AccountingHelpers.GEMS_CURRENCY, 70 - call.Session.GetBalance(AccountingHelpers.GEMS_CURRENCY));
        });
        var gold = m_player.Session.GetBalance(GOLD);
        PlayerDataResponseStatus Roll(bool pays) =>
            Ask("QueueStashRewardRollOutcome", new QueueStashRewardRollOutcomeRequestMessage { Purchase = pays }).Status;

        Assert.Equal(TurnNotComplete, Ask("StashRewardRollsComplete", new StashRewardRollsCompleteRequestMessage()).Status);
        Assert.Equal([OutOfTurnStashRollPurchase, None, FreeStashRollsExhausted, None, None, None, PaidStashRollsExhausted],
            new[] { true, false, false, true, true, true, true }.Select(Roll).ToArray());
        Assert.Equal(None, Ask("StashRewardRollsComplete", new StashRewardRollsCompleteRequestMessage()).Status);

        Assert.Equal((gold + 4 * 50, 0), (m_player.Session.GetBalance(GOLD), m_player.Session.GetBalance(AccountingHelpers.GEMS_CURRENCY)));
        Assert.Equal((null, 6), (State.CurrentTurn, State.m_forgeSKUs.Count));
        var goal = MORVGoalInstance.GetGoalIDFromTID(TestContent.Id("goals/lifetime/to-the-bottom"));
        Assert.Equal(4, m_player.Session.GoalSaveData.GetGoalSaveDataByID(goal)!.Progress);
    }

    [Fact]
    public void A_stash_that_is_filled_at_the_home_tile_is_repaired_before_it_opens()
    {
        LandOn("candle-row", 0, 0, call =>
        {
            call.Session.BoardSaveData.SetStashXP(99);
            call.Session.GetBoardState(m_board)!.m_playerTileIndex = 19;
            call.Session.GetBoardState(m_board)!.m_forgeSKUs = [new(GOLD, 100)];
            call.Session.GetBoardState(m_board)!.m_sabotagedForgeIndexes = [0];
        });

        Assert.Equal(100, State.CurrentTurn!.StashRewardOutcomes![0].Amount);
    }

    [Fact]
    public void A_side_quest_for_a_failure_pays_for_the_first_one_only()
    {
        int Fail()
        {
            LandOn("standing-water", 4, 4);
            var answer = (OutcomeTableRollResponseMessage)Ask("ResolveSkillCheckCard", new ResolveSkillCheckCardRequestMessage
            {
                CombatantSelected = m_player.Session.Hero("maud-lanternhand").InventoryID,
                ForcedDieRoll = Force(1),
            });
            return answer.GoalMods!.GoalMods!.Modifications.OfType<GoalModification_Collect>().Count();
        }

        Assert.Equal([1, 0], [Fail(), Fail()]);
    }

    [Fact]
    public void A_fight_needs_a_team_of_heroes_owned_by_the_player()
    {
        LandOn("candle-row", 0, 3);
        string maud = m_player.Session.Hero("maud-lanternhand").InventoryID, locked = m_player.Session.Hero("thirteen").InventoryID;
        PlayerDataResponseStatus Enter(params List<string> team) =>
            Ask("ResolveEncounterCard", new ResolveEncounterCardRequestMessage { Team = team }).Status;
        var seed = m_player.Session.GetCombatSeed();

        Assert.Equal([EmptyTeam, InvalidTeam, InvalidTeam, InvalidTeam, None],
            [Enter(), Enter(maud, maud), Enter(locked), Enter("nobody"), Enter(maud)]);
        Assert.NotEqual(seed, m_player.Session.GetCombatSeed());
    }

    [Fact]
    public void A_fallen_hero_cannot_enter_a_fight_in_the_tower()
    {
        EnterTower();
        m_rig.Arrange(m_player, call =>
        {
            call.Session.GetBoardState(m_board)!.m_playerTileIndex = 14;
            call.Session.Hero("pip-cinderbrush").m_remainingHealthPerc = 0;
        });
        Step(15);
        PlayerDataResponseStatus Enter(params string[] heroes) => Ask("ResolveEncounterCard", new ResolveEncounterCardRequestMessage
        {
            GameModeTID = m_player.Session.TowerSettings.TowerModeDescriptor,
            Team = [.. heroes.Select(hero => m_player.Session.Hero(hero).InventoryID)],
        }).Status;

        Assert.Equal([InvalidTeam, None], [Enter("maud-lanternhand", "pip-cinderbrush"), Enter("maud-lanternhand")]);
    }

    [Theory]
    [InlineData(13, false)]
    [InlineData(15, true)]
    public void In_the_tower_only_enemies_at_a_gate_keep_their_wounds(int tile, bool areMetAgain)
    {
        EnterTower();
        m_rig.Arrange(m_player, call =>
        {
            call.Session.GetBoardState(m_board)!.m_playerTileIndex = tile - 1;
            call.Session.BoardSaveData.TowerState.m_enemyHealthPerc[0] = 0.5f;
        });
        Step(tile);
        Ask("ResolveEncounterCard", new ResolveEncounterCardRequestMessage
        {
            GameModeTID = m_player.Session.TowerSettings.TowerModeDescriptor, Team = [m_player.Session.Hero("maud-lanternhand").InventoryID],
        });
        m_player.Load();
        m_player.Session.SetCurrentGameMode(m_player.Session.GetGameModeOfBoard(m_board));
        var card = m_player.Session.Loader.Require<EncounterCardTemplate>(((IEncounterCardState)State.CurrentTurn!.State!).EncounterCardTID);

        m_player.Ask<PlayerDataResponseMessage>(
            PLAYER_DATA_SERVICE, "ProcessEncounterResults", CardFight.Play(m_player.Session, State, card, quits: true));

        Assert.Equal(areMetAgain, m_rig.Look(m_player.ContactID, session => session.BoardSaveData.TowerState.m_enemyHealthPerc.Count > 0));
    }

    [Fact]
    public void A_mercenary_hired_for_another_mode_can_neither_fight_nor_take_a_skill_check_here()
    {
        string Hire(string board, int tile)
        {
            LandOn(board, 0, tile, call => Refusal.IfError(call.Changes.AddMercenary(
                call.Session.MercenarySettings.CreateMercenary(
                    call.Session.Hero("maud-lanternhand").GetTemplate(call.Session.Loader)!, 0, call.Session.TowerSettings.TowerModeDescriptor, call.Session),
                Roster.SOURCE)));
            return m_player.Session.Combatants.Last(hero => hero.IsMercenary).InventoryID;
        }

        Assert.Equal(MercenaryNotAllowed,
            Ask("ResolveEncounterCard", new ResolveEncounterCardRequestMessage { Team = [Hire("candle-row", 3)] }).Status);
        Assert.Equal(MercenaryNotAllowed,
            Ask("ResolveSkillCheckCard", new ResolveSkillCheckCardRequestMessage { CombatantSelected = Hire("low-tide", 8) }).Status);
    }

    [Theory]
    [InlineData("EnterBoardJourney", "candle-row", InvalidBoard)]
    [InlineData("ResetBoardJourney", "candle-row", InvalidBoard)] // that would restart the campaign
    [InlineData("PerformRelicSweep", "candle-row", InvalidBoard)]
    [InlineData("PerformRelicSweep", "journeys/candle-row-normal", BoardNeverCompleted)]
    [InlineData("SetLastAcceptedStoryGoalIndex", "candle-row", InvalidStoryStep)]
    public void A_finished_campaign_board_cannot_be_swept_and_a_journey_must_be_played_once_before_it_is_swept(
        string call, string board, PlayerDataResponseStatus expected)
    {
        m_rig.Arrange(m_player, call => call.Session.FinishBoards());
        m_board = TestContent.Id($"boards/{board}");
        BoardRequestMessage asked = call switch
        {
            "EnterBoardJourney" => new EnterBoardRequestMessage(),
            "PerformRelicSweep" => new PerformRelicSweepRequestMessage(),
            _ => new SetLastAcceptedStoryGoalIndexRequestMessage { Index = 99 },
        };

        Assert.Equal(expected, call == "ResetBoardJourney"
            ? m_player.Ask<PlayerDataResponseMessage>(BOARD_SERVICE, call, new ResetBoardJourneyRequestMessage { BoardTIDs = [m_board] }).Status
            : Ask(call, asked).Status);
    }

    [Fact]
    public void A_journey_without_a_price_cannot_be_swept()
    {
        using var rig = new ServiceRig(content: new(TestContent.Library.Index, template => (template as BoardTemplate)?.With("m_sweepCost", null)));
        var player = rig.NewPlayer();
        rig.Arrange(player, call => call.Session.FinishBoards());

        Assert.Equal(AutoWinForbidden, player.Ask<PlayerDataResponseMessage>(BOARD_SERVICE, "PerformRelicSweep",
            new PerformRelicSweepRequestMessage { BoardTID = TestContent.Id("boards/journeys/candle-row-normal") }).Status);
    }

    [Fact]
    public void A_quest_can_be_concluded_when_it_is_complete_and_counts_only_its_own_board()
    {
        PlayerDataResponseStatus Conclude(int step, int quest = 0) =>
            Ask("ConcludeStoryQuest", new ConcludeStoryQuestRequestMessage { StoryStepIndex = step, QuestIndex = quest }).Status;
        LandOn("candle-row", 3, 2);
        LandOn("low-tide", 1, 6);
        m_board = TestContent.Id("boards/candle-row");
        Assert.Equal(BoardCompleteForbidden, Conclude(3));

        LandOn("candle-row", 3, 16);
        Ask("ResolveAdventureCard", new ResolveAdventureCardRequestMessage());

        Assert.Equal(
            [InvalidGoal, InvalidStoryStep, None, InvalidStoryStep], [Conclude(3, quest: 9), Conclude(4), Conclude(3), Conclude(3)]);
        Assert.Equal(4, State.StoryStepIndex);
    }

    [Fact]
    public void A_card_can_be_played_only_if_it_is_in_the_hand_and_leads_somewhere()
    {
        Stand("candle-row", 0, 0);
        int card = TestContent.Id("cards/hand/good-step"), toTheStall = TestContent.Id("cards/hand/follow-the-smell");
        m_rig.Arrange(m_player, call =>
        {
            call.Changes.Give(AccountingHelpers.GEMS_CURRENCY, 10);
            call.Changes.AddCards(toTheStall, 1, Roster.SOURCE);
        });
        PlayerDataResponseStatus Play(int cardTID) => Ask("UseInventoryCard", new UseInventoryCardRequestMessage { CardTID = cardTID }).Status;

        Assert.Equal(CantUseInventoryCard, Play(toTheStall)); // this board has none
        Assert.Equal(NoInventoryCard, Play(card));
        Assert.Equal(None,
            m_player.Ask<PlayerDataResponseMessage>(PLAYER_DATA_SERVICE, "BuyCard", new BuyCardRequestMessage { CardTID = card }).Status);
        Assert.Equal(None, Play(card));
        Assert.Equal((0, 1), (m_player.Session.GetCardCount(card), m_player.Session.GetCardCount(toTheStall)));
    }

    /// <summary>Fills in the board and, unless one is given, the open turn.</summary>
    private PlayerDataResponseMessage Ask(string call, BoardRequestMessage asked)
    {
        asked.BoardTID = m_board;
        if (asked is BoardTurnRequestMessage ofTurn)
            ofTurn.TurnID ??= State.CurrentTurn?.ID;
        return m_player.Ask<PlayerDataResponseMessage>(BOARD_SERVICE, call, asked);
    }

    /// <summary>Puts the token on a tile of a campaign board, in a story step counted from 0, with an empty stash.</summary>
    private void Stand(string board, int step, int tile)
    {
        m_board = TestContent.Id($"boards/{board}");
        m_rig.Arrange(m_player, call => call.Session.BoardSaveData.m_currentBoard = call.Session.BoardSettings.CampaignBoardTIDs[^1]);
        Ask("LoadNewBoard", new LoadNewBoardRequestMessage());
        m_rig.Arrange(m_player, call =>
        {
            var state = call.Session.GetBoardState(m_board)!;
            state.m_storyStepIndex = step;
            state.m_playerTileIndex = tile;
            call.Session.BoardSaveData.SetStashXP(0);
        });
    }

    private void LandOn(string board, int step, int tile, Action<Call>? before = null)
    {
        Stand(board, step, tile - 1);
        if (before is not null)
            m_rig.Arrange(m_player, before);
        Step(tile);
    }

    /// <summary>Moves the token to the next tile.</summary>
    private void Step(int tile)
    {
        Throw(1);
        var move = new MoveInfo { LandedOnTiles = [tile] };
        move.PassTile(tile, TileLocalDirection.NextTile);
        Assert.Equal(None, Ask("FinalizePlayerMovement", new FinalizePlayerMovementRequestMessage { MoveInfo = move }).Status);
    }

    private void Throw(int pips) =>
        Assert.Equal(None, Ask("RollMovementDice", new RollMovementDiceRequestMessage { ForcedDieRoll = Force(pips) }).Status);

    private string Force(int pips)
    {
        m_rig.Arrange(m_player, call => call.Session.ForcedDieRollSaveData.SetForcedRoll($"{pips}", [new() { m_faceIndex = pips - 1 }]));
        return $"{pips}";
    }
}
