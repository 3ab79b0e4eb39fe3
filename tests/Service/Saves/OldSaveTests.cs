namespace MORV.Tests;

/// <summary>Each folder in <c>fixtures</c> is the data folder of a released game. Add one with every release; never change one.</summary>
public sealed class OldSaveTests
{
    [Theory]
    [InlineData("first-release", PlayerDataResponseStatus.None)]
    [InlineData("second-release", PlayerDataResponseStatus.DungeonBlockedBySchedule)] // this save knows the evening on which the tower closes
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
        Assert.True(session.UserSaveData.PlayerProgression.Level >= 17 && session.BoardSaveData.TowerState.SessionActive);
        Assert.Equal(session.UserSaveData.PlayerProgression.Level, session.UserSaveData.DisplayedPlayerProgression.Level);
        Assert.True(session.TutorialSaveData.HasCompletedTutorial(TestContent.Id("tutorials/write-a-letter")));
        Assert.True(session.TutorialSaveData.HasCompletedTutorial(TestContent.Id("tutorials/whole-hub"))); // the player keeps all buttons of the hub
        Assert.False(session.TutorialSaveData.IsToBeCompleted(TestContent.Id("tutorials/first-light")));
        Assert.True(session.TutorialSaveData.IsToBeCompleted(TestContent.Id("tutorials/signposts")));
        Assert.All(session.ItemSaveDatas, item => Assert.NotNull(item.GetTemplate(session.Loader)));
        Assert.All(session.Combatants, hero => Assert.NotNull(hero.GetTemplate(session.Loader)));
        Assert.All(session.BoardSettings.CampaignBoardTIDs.Take(7), board => Assert.True(session.HasCompletedBoard(board)));

        var fullHouse = MORVGoalInstance.GetGoalIDFromTID(TestContent.Id("goals/lifetime/full-house"));
        Assert.Equal(session.Combatants.Count(hero => hero.m_unlocked), session.GoalSaveData.GetGoalSaveDataByID(fullHouse)!.Progress);

        foreach (var (board, status) in new[]
            { (session.CurrentTowerBoardTID, throwOnTheTower), (session.CurrentCampaignBoard, PlayerDataResponseStatus.None) })
        {
            // Create the board, as a game does when it enters it, because that adds records for gates that the save doesn't know yet.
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
    public void A_die_stays_active_in_a_slot_that_is_now_unlocked_by_a_level(string name)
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

        // The fifth release didn't have such slots.
        rig.Query(database => database.Execute("PRAGMA user_version = 5"));
        rig.Restart();
        player.Load();

        Assert.Equal([3, 3, 3], Dice());
        Assert.All(player.Session.Combatants.Where(hero => hero.InventoryID != player.Session.Hero(name).InventoryID), hero => Assert.Equal(0, hero.Progress.m_level));

        IEnumerable<int> Dice() => CombatantInstance.CreateUICombatant(player.Session, player.Session.Hero(name), inventory: player.Session.ItemSaveDatas)!
            .ActivatableSkills.Select(skill => skill.Dice!.Dice.Count);
    }

    [Fact]
    public void A_fight_interrupted_in_the_fourth_release_can_be_finished_and_the_next_roll_made()
    {
        using var rig = ServiceRig.OnOldSave("fourth-release");
        var player = new WirePlayer(rig, File.ReadAllText(Path.Combine(rig.Folder, "DeviceID")));
        player.Load();

        var session = player.Session;
        var board = TestContent.Id("boards/the-court-of-hedges");
        var state = session.GetBoardState(board)!;
        Assert.Equal((board, 3), (session.CurrentCampaignBoard, state.PlayerTileIndex));
        Assert.Equal((90_000, 2_000), (session.GetBalance(Roster.GOLD), session.GetBalance(Roster.GEMS)));
        var turn = state.CurrentTurn!;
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
    public void A_session_and_a_journey_and_spender_points_from_the_fifth_release_can_be_continued()
    {
        using var rig = ServiceRig.OnOldSave("fifth-release");
        rig.Clock.Advance(TimeSpan.FromMinutes(5));
        var player = new WirePlayer(rig, File.ReadAllText(Path.Combine(rig.Folder, "DeviceID")));
        player.Load();
        var session = player.Session;

        // In that release, there was a camp where the token was going.
        var board = TestContent.Id("boards/the-last-drawer");
        var journey = TestContent.Id("boards/journeys/the-post-road-hard");
        var state = session.GetBoardState(board)!;
        var move = InstantMove.Play(state.CreateBoardGameInstance(session, isSimulated: true)!, new BoardMoveAction(2, RollType.DieRoll), new FixedChoices());
        Ask("FinalizePlayerMovement", new FinalizePlayerMovementRequestMessage { BoardTID = board, TurnID = state.CurrentTurn!.ID, MoveInfo = move });
        player.Load();
        Assert.Equal(22, session.GetBoardState(board)!.PlayerTileIndex);
        Ask("RollMovementDice", new RollMovementDiceRequestMessage { BoardTID = board });

        // In that release, a hard journey required only the normal one of its own place.
        Ask("EnterBoardJourney", new EnterBoardRequestMessage { BoardTID = journey });
        Ask("RollMovementDice", new RollMovementDiceRequestMessage { BoardTID = journey });

        // Three tiers had been collected, and the fourth had been reached.
        var amber = session.GetBalance(TestSKUs.AMBER);
        for (var time = 0; time < 2; time++)
            player.Ask<MORVClaimActivityRewardsResponse>(ACTIVITY_API, "ClaimActivityRewards", new ClaimActivityRewardsRequest(TestContent.Id("activities/first-crumbs")));
        Assert.Equal(amber + 20, session.GetBalance(TestSKUs.AMBER));
        player.AssertInStep();

        void Ask(string call, object asked) =>
            Assert.Equal(PlayerDataResponseStatus.None, player.Ask<PlayerDataResponseMessage>(BOARD_SERVICE, call, asked).Status);
    }
}
