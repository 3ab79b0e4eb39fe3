namespace MORV.Tests;

/// <summary>Each folder in <c>fixtures</c> is the data folder of a released game. Add one with every release; never change one.</summary>
public sealed class OldSaveTests
{
    [Theory]
    [InlineData("first-release", PlayerDataResponseStatus.None)]
    [InlineData("second-release", PlayerDataResponseStatus.DungeonBlockedBySchedule)] // it noted the evening on which the candle goes out
    public void A_campaign_of_an_early_release_opens_with_all_that_was_won_and_can_be_played_on(
        string release, PlayerDataResponseStatus throwOnTheTower)
    {
        using var rig = ServiceRig.OnOldSave(release);
        rig.Clock.Advance(TimeSpan.FromDays(3.7));

        var player = new WirePlayer(rig, File.ReadAllText(Path.Combine(rig.Folder, "DeviceID")));
        player.Load();

        var session = player.Session;
        Assert.Equal(96_313, session.GetBalance(Roster.GOLD));
        Assert.Equal(TestContent.Id("boards/the-wandering-hills"), session.CurrentCampaignBoard);
        Assert.True(session.ItemSaveDatas.Count >= 104 && session.Combatants.Count(hero => hero.m_unlocked) >= 10);
        Assert.True(session.UserSaveData.PlayerProgression.Level >= 17 && session.BoardSaveData.TowerState.m_sessionActive);
        Assert.Equal(session.UserSaveData.PlayerProgression.Level, session.UserSaveData.DisplayedPlayerProgression.Level);
        Assert.True(session.TutorialSaveData.HasCompletedTutorial(TestContent.Id("tutorials/write-a-letter")));
        Assert.True(session.TutorialSaveData.HasCompletedTutorial(TestContent.Id("tutorials/whole-hub"))); // no button of the hub is taken away
        Assert.False(session.TutorialSaveData.IsToBeCompleted(TestContent.Id("tutorials/first-light")));
        Assert.True(session.TutorialSaveData.IsToBeCompleted(TestContent.Id("tutorials/signposts")));
        Assert.All(session.ItemSaveDatas, item => Assert.NotNull(item.GetTemplate(session.Loader)));
        Assert.All(session.Combatants, hero => Assert.NotNull(hero.GetTemplate(session.Loader)));
        Assert.All(session.BoardSettings.m_campaignBoardTIDs.Take(7), board => Assert.True(session.HasCompletedBoard(board)));

        var fullHouse = MORVGoalInstance.GetGoalIDFromTID(TestContent.Id("goals/lifetime/full-house"));
        Assert.Equal(session.Combatants.Count(hero => hero.m_unlocked), session.GoalSaveData.GetGoalSaveDataByID(fullHouse)!.Progress);

        foreach (var (board, status) in new[]
            { (session.CurrentTowerBoardTID, throwOnTheTower), (session.CurrentCampaignBoard, PlayerDataResponseStatus.None) })
        {
            // As a game does when it enters a board: a gate that the save doesn't know yet gets its record.
            session.GetBoardState(board)!.CreateBoardGameInstance(session, isSimulated: true);
            Assert.Equal(status, player.Ask<PlayerDataResponseMessage>(
                BOARD_SERVICE, "RollMovementDice", new RollMovementDiceRequestMessage { BoardTID = board }).Status);
        }
        player.AssertInStep();
    }

    [Fact]
    public void A_guild_that_was_founded_in_the_third_release_still_meets_and_its_founder_owns_everything()
    {
        using var rig = ServiceRig.OnOldSave("third-release");
        rig.Clock.Advance(TimeSpan.FromDays(3.7));

        var player = new WirePlayer(rig, File.ReadAllText(Path.Combine(rig.Folder, "DeviceID")));
        player.Load();

        var session = player.Session;
        Assert.Equal(TestContent.Id("boards/the-stopped-clock"), session.CurrentCampaignBoard);
        Assert.Equal((7000, 5), (session.GetBalance(Roster.GOLD), session.Combatants.Count(hero => hero.m_unlocked)));
        rig.Arrange(player, call =>
        {
            var guild = call.Transaction.Guilds.Of(call.PlayerID)!;
            Assert.Equal("The Last Teapot", guild.Row.Name);
            Assert.Single(call.Database.Table<ChatRow>().Where(line => line.Channel == guild.MemberChatChannel));
        });
        player.AssertInStep();
    }

    [Theory]
    [InlineData("captain-skerry")]
    [InlineData("sir-bristlecomb")]
    [InlineData("tam-greenglaze")]
    public void A_die_goes_on_counting_in_a_place_that_opens_only_with_a_level_now(string name)
    {
        using var rig = new ServiceRig();
        var player = rig.NewPlayer();
        rig.Arrange(player, call =>
        {
            var hero = call.Session.Hero(name);
            call.Changes.Unlock(hero, Roster.SOURCE);
            hero.Progress.SetHeroRank(HeroRankFlags_Extensions.RANK_COUNT - 1);
            hero.UpdateStars();
            call.Changes.EquipSlotDice(hero, Roster.SOURCE);
        });
        Assert.Equal([3, 3, 2], Dice());

        // The fifth release knew no such places.
        rig.Query(database => database.Execute("PRAGMA user_version = 5"));
        rig.Restart();
        player.Load();

        Assert.Equal([3, 3, 3], Dice());
        Assert.All(player.Session.Combatants.Where(hero => hero.InventoryID != player.Session.Hero(name).InventoryID), hero => Assert.Equal(0, hero.Progress.m_level));

        IEnumerable<int> Dice() => CombatantInstance.CreateUICombatant(player.Session, player.Session.Hero(name), inventory: player.Session.ItemSaveDatas)!
            .ActivatableSkills.Select(skill => skill.Dice!.Dice.Count);
    }

    [Fact]
    public void A_fight_in_which_the_fourth_release_was_closed_can_be_fought_and_the_next_throw_made()
    {
        using var rig = ServiceRig.OnOldSave("fourth-release");
        var player = new WirePlayer(rig, File.ReadAllText(Path.Combine(rig.Folder, "DeviceID")));
        player.Load();

        var session = player.Session;
        var board = TestContent.Id("boards/the-court-of-hedges");
        var state = session.GetBoardState(board)!;
        Assert.Equal((board, 3), (session.CurrentCampaignBoard, state.m_playerTileIndex));
        Assert.Equal((90_000, 2_000), (session.GetBalance(Roster.GOLD), session.GetBalance(Roster.GEMS)));
        var turn = state.m_currentTurn!;
        Assert.NotEqual(0, turn.CombatSeed);

        var card = session.Loader.Require<EncounterCardTemplate>(((IEncounterCardState)turn.State!).EncounterCardTID);
        List<string> team = [.. new[] { "maud-lanternhand", "oswin-nightletter", "pip-cinderbrush" }.Select(hero => session.Hero(hero).InventoryID)];
        Ask(BOARD_SERVICE, "ResolveEncounterCard", new ResolveEncounterCardRequestMessage { BoardTID = board, TurnID = turn.ID, Team = team });
        Ask(PLAYER_DATA_SERVICE, "ProcessEncounterResults", CardFight.Play(session, session.GetBoardState(board)!, card));
        Ask(BOARD_SERVICE, "QueueStashRewardRollOutcome", new QueueStashRewardRollOutcomeRequestMessage { BoardTID = board, TurnID = turn.ID });
        Ask(BOARD_SERVICE, "StashRewardRollsComplete", new StashRewardRollsCompleteRequestMessage { BoardTID = board, TurnID = turn.ID });
        Ask(BOARD_SERVICE, "RollMovementDice", new RollMovementDiceRequestMessage { BoardTID = board });
        player.AssertInStep();

        void Ask(string api, string call, object asked) =>
            Assert.Equal(PlayerDataResponseStatus.None, player.Ask<PlayerDataResponseMessage>(api, call, asked).Status);
    }

    [Fact]
    public void A_walk_a_journey_and_crumbs_that_the_fifth_release_left_halfway_go_on()
    {
        using var rig = ServiceRig.OnOldSave("fifth-release");
        rig.Clock.Advance(TimeSpan.FromMinutes(5));
        var player = new WirePlayer(rig, File.ReadAllText(Path.Combine(rig.Folder, "DeviceID")));
        player.Load();
        var session = player.Session;

        // Where it was walking to, there was a camp.
        var (board, journey) = (TestContent.Id("boards/the-last-drawer"), TestContent.Id("boards/journeys/the-post-road-hard"));
        var state = session.GetBoardState(board)!;
        var move = InstantMove.Play(state.CreateBoardGameInstance(session, isSimulated: true)!, new BoardMoveAction(2, RollType.DieRoll), new FixedChoices());
        Ask("FinalizePlayerMovement", new FinalizePlayerMovementRequestMessage { BoardTID = board, TurnID = state.m_currentTurn!.ID, MoveInfo = move });
        player.Load();
        Assert.Equal(22, session.GetBoardState(board)!.m_playerTileIndex);
        Ask("RollMovementDice", new RollMovementDiceRequestMessage { BoardTID = board });

        // Then a hard journey asked only for the normal one of its own place.
        Ask("EnterBoardJourney", new EnterBoardRequestMessage { BoardTID = journey });
        Ask("RollMovementDice", new RollMovementDiceRequestMessage { BoardTID = journey });

        // Three plates had been collected, and the fourth was full.
        var amber = session.GetBalance(TestSKUs.AMBER);
        for (var time = 0; time < 2; time++)
            player.Ask<MORVClaimActivityRewardsResponse>(ACTIVITY_API, "ClaimActivityRewards", new ClaimActivityRewardsRequest(TestContent.Id("activities/first-crumbs")));
        Assert.Equal(amber + 20, session.GetBalance(TestSKUs.AMBER));
        player.AssertInStep();

        void Ask(string call, object asked) =>
            Assert.Equal(PlayerDataResponseStatus.None, player.Ask<PlayerDataResponseMessage>(BOARD_SERVICE, call, asked).Status);
    }
}
