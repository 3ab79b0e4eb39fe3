namespace MORV.Tests;

public sealed class BoardSaveDataTests
{
    [Theory]
    [InlineData(100, 90, 25, 15)]
    [InlineData(100, 30, -50, 0)]
    [InlineData(0, 0, 5, 0)]
    public void The_stash_wraps_when_it_is_full(int max, int before, int change, int after)
    {
        var game = new TestBoard().Row("path").Play();
        game.GameSession.UseSettings(new BoardSettings().With("m_maxStashXP", max));
        game.GameSession.BoardSaveData.SetStashXP(before);

        game.SaveData.AddStashXP(change, game.GameSession);

        Assert.Equal(after, game.GameSession.BoardSaveData.StashXP);
    }

    [Fact]
    public void The_stash_is_initialised_once_and_never_full()
    {
        var session = new GameSession(new TestTemplates().Loader, new TestClock());
        session.UseSettings(new BoardSettings().With("m_startingStashXP", 250));

        Assert.True(session.BoardSaveData.InitStashXP());
        Assert.False(session.BoardSaveData.InitStashXP());
        Assert.Equal(99, session.BoardSaveData.StashXP);
    }

    [Theory]
    [InlineData("candle-row", "the-post-road")]
    [InlineData("the-last-drawer", "the-last-drawer")]
    public void A_completed_campaign_board_leads_to_the_next_one_if_there_is_one(string completed, string next)
    {
        var game = TestBoard.Real(completed);

        game.GameSession.ApplyConcludedStoryQuest(
            game.SaveData, new() { NewStoryStepIndex = game.CurrentBoardInstance.Template.StoryStepCount });

        Assert.Equal(TestContent.Id($"boards/{next}"), game.GameSession.CurrentCampaignBoard);
    }

    [Theory]
    [InlineData(0, true, null, null)]
    [InlineData(2, true, 20, 20)]
    [InlineData(3, false, null, 20)]
    public void Stash_rolls_are_free_at_first_and_then_increasingly_expensive(int rollsMade, bool offered, int? price, int? priceOrLast)
    {
        var settings = new BoardSettings().With("m_additonalStashOutcomeTableRollCosts", [new CurrencyAmount("gems", 10), new("gems", 20)]);

        Assert.Equal(offered, settings.HasCostOrFreeForStashRollCount(rollsMade));
        Assert.Equal(price, settings.GetCostForStashRollCount(rollsMade)?.Amount);
        Assert.Equal(priceOrLast, settings.GetCostForStashRollCountOrLast(rollsMade)?.Amount);
    }

    [Fact]
    public void Fields_missing_from_a_save_are_read_as_empty()
    {
        var json = SerializerBridge.ToJson(new GameBoardStateSaveData { m_boardTID = 7 });
        var read = SerializerBridge.FromJson<GameBoardStateSaveData>(json)!;

        Assert.DoesNotContain("m_towerSeed", json);
        Assert.Equal((-1, -1, -1), (read.TowerSeed, read.LastTeleportDestination, read.LastAcceptedStoryGoalIndex));
    }

    [Fact]
    public void Repairing_the_stash_remembers_the_damaged_slots_for_one_visit()
    {
        var state = new GameBoardStateSaveData { m_sabotagedForgeIndexes = [1, 3], m_prevSabotagedForgeIndexes = [2] };

        state.ClearForgeSabotage();
        Assert.Empty(state.SabotagedForgeIndices);
        Assert.Equal([1, 3], state.PrevSabotagedForgeIndices);

        state.ClearForgeSabotage();
        Assert.Empty(state.PrevSabotagedForgeIndices);
    }

    [Theory]
    [InlineData(0, 1, 2)]
    [InlineData(2, 1, 4)] // removals come after additions
    [InlineData(0, 3, null)]
    [InlineData(0, 5, null)]
    public void The_number_of_cards_in_hand_never_falls_below_zero(int added, int removed, int? left)
    {
        var hand = new CardSaveData();
        hand.AddCards(7, 3);
        var mods = new CardModifications();
        mods.Remove(7, removed);
        mods.Add(new AddCardMod { CardTID = 7, Count = added });

        hand.UpdateCards(SerializerBridge.Copy(mods));

        Assert.Equal(left, hand.CardMappings.TryGetValue(7, out var held) ? held : null);
    }

    [Fact]
    public void Game_and_service_find_the_cards_in_hand_in_the_same_order()
    {
        var hand = new CardSaveData();
        var played = new CardModifications();
        hand.AddCards(7, 1);
        hand.AddCards(9, 1);
        played.Remove(7, 1);
        hand.UpdateCards(played);
        var loaded = SerializerBridge.Copy(hand);

        hand.AddCards(11, 1);
        loaded.AddCards(11, 1);

        Assert.Equal(loaded.CardMappings.Keys, hand.CardMappings.Keys);
    }

    [Fact]
    public void Goal_ids_contain_board_and_step_and_quest()
    {
        Assert.Equal("1234_2", BoardStoryQuestGoalInstance.GenerateID(1234, 2, 0));
        Assert.Equal("1234_2_1", BoardStoryQuestGoalInstance.GenerateID(1234, 2, 1));
        Assert.Equal("1234_2_3_SIDEQUEST", BoardSideQuestGoalInstance.GenerateID(1234, 2, 3));
    }

    [Theory]
    [InlineData("1234_2_3_SIDEQUEST", 1234, 2, true, true)]
    [InlineData("-5_2", -5, 2, true, false)]
    [InlineData("1234_x", 1234, -1, false, false)]
    [InlineData("1234", 0, -1, false, false)]
    public void Goal_ids_can_be_parsed(string id, int board, int step, bool story, bool side)
    {
        Assert.Equal((board, step),
            (BoardQuestGoalInstance.GetBoardTIDFromGoalID(id), BoardQuestGoalInstance.GetStoryStepIndexFromGoalID(id)));
        Assert.Equal((story, side),
            (BoardQuestGoalInstance.DoesIDMatchStoryQuestFormat(id), BoardQuestGoalInstance.DoesIDMatchSideQuestFormat(id)));
    }

    [Fact]
    public void A_set_of_rewards_is_found_by_its_name_after_an_empty_one()
    {
        var step = new BoardStoryStep().With(
            "m_boardRewardSets", [null!, new BoardRewardSet { m_rewardSetName = "fight", m_rewardSetSKUs = [new("gold", 5)] }]);

        Assert.Equal(5, Assert.Single(step.GetRewardsByName("fight")!).Amount);
        Assert.Null(step.GetRewardsByName("wager"));
    }

    [Fact]
    public void Empty_entries_in_the_lists_of_quests_are_skipped_and_the_other_quests_keep_their_ids()
    {
        var board = new TestBoard().Row("path").Quest("path");
        var step = board.Template.BoardStorySteps[0];
        step.QuestList.Insert(0, null!);
        step.With("m_sideQuestProvider", new SerializedBoardSideQuestProvider { m_sideQuests = [null!, new() { m_progressCounter = new() }] });

        var boardTID = board.Template.TID;
        Assert.Equal([$"{boardTID}_0_1", $"{boardTID}_0_1_SIDEQUEST"], board.Play().CurrentBoardInstance.Quests.Select(quest => quest.ID));
    }

    [Theory]
    [InlineData(1, 1, 1, true)]
    [InlineData(1, 0, 1, false)]
    [InlineData(1, 1, 2, false)] // the quest is done
    [InlineData(1, 1, null, false)] // it has not begun
    public void A_quest_whose_two_target_tiles_are_used_up_before_it_is_complete_starts_over(int first, int second, int? progress, bool repaired)
    {
        var board = new TestBoard().Quest("path");
        var step = board.Template.BoardStorySteps[0];
        step.QuestList[0].m_target = 2;
        board.Template.BoardStorySteps.AddRange(Enumerable.Repeat(step, 23));
        var goalID = BoardStoryQuestGoalInstance.GenerateID(board.Template.TID, 23, 0);
        if (progress is not null)
            board.Session.GoalSaveData.UpdateGoal(new(goalID, GoalSettings.GoalType.BoardStory, progress.Value));
        var state = new GameBoardStateSaveData { m_boardTID = board.Template.TID, m_dynamicStates = [new() { m_tid = 614982626, m_index = 2 }] };
        state.UpdateTileData(
            [new TieredTileSaveData { m_tileIndex = 8, m_hitCount = first }, new TieredTileSaveData { m_tileIndex = 14, m_hitCount = second }]);

        Assert.Equal(repaired, GameBoardSaveData.FixupBoard5StoryStep23(board.Session, state));

        Assert.Equal(
            repaired ? (0, 0, 0) : (first, progress, 2),
            (state.GetTieredTileHitCount(8), board.Session.GoalSaveData.GetGoalSaveDataByID(goalID)?.Progress, state.m_dynamicStates[0].m_index));
    }

    [Fact]
    public void A_board_that_the_console_completes_keeps_only_its_last_step_and_its_star()
    {
        var board = new TestBoard();
        var state = new GameBoardStateSaveData(board.Template.TID, new RNGContainer(1)) { m_playerTileIndex = 5, TowerSeed = 9 };

        state.CSRMarkComplete(board.Session);

        Assert.True(state.IsStoryComplete(board.Session.Loader) && state.IsAdventureComplete());
        Assert.Equal((0, -1, 0, null), (state.PlayerTileIndex, state.TowerSeed, state.TileAppearanceSeed, state.m_RNG));
    }
}
