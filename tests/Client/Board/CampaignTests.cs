using Platform.Login;
using Xunit.Abstractions;
using static MORV.Shared.TileTypeMovementCounter;

namespace MORV.Tests;

public sealed class CampaignTests(ITestOutputHelper output)
{
    [Fact]
    public void A_move_answered_after_the_player_left_keeps_its_gains_and_has_the_board_fetched_again()
    {
        using var game = new GameRig();
        var data = PlayerDataManager.Instance;
        var session = game.Session;
        var errors = new FailingErrorHandler();
        data.LoadNewBoard(session.CurrentCampaignBoard, _ => { }, errors);
        game.Arrange(call => call.Session.GetBoardState(session.CurrentCampaignBoard)!.m_currentTurn = CSRMoveRequest.CreateTurnRecord(2));
        var board = session.GetBoardState(session.CurrentCampaignBoard)!.CreateBoardGameInstance(session, isSimulated: false)!;
        var gold = session.GetBalance(Roster.GOLD);

        InstantMove.Play(board, new BoardMoveAction(2, RollType.CSR), new FixedChoices());
        data.FinalizePlayerMovement(board, _ => Assert.Fail("nobody is waiting any more"), errors);
        board.ResetGameBoard();
        game.Settle();

        Assert.Equal(gold + 60, session.GetBalance(Roster.GOLD));
        Assert.True(data.BoardNeedsResync(board.BoardTID));
        data.LoadNewBoard(board.BoardTID, _ => { }, errors);
        game.AssertInStep();
        Assert.False(data.BoardNeedsResync(board.BoardTID));
    }

    [Fact]
    public void A_campaign_of_the_first_release_is_played_to_its_end_on_todays_boards()
    {
        using var service = ServiceRig.OnOldSave("first-release");
        using var game = new GameRig(service: service);
        var bot = new BoardBot(game);

        // An old save may lack a gate, which game and service each add when they first set the board up. Let the service do that now,
        // because the bot compares them before its first call.
        service.Arrange(LoginIDs.CID, call => call.Session.GetBoardState(call.Session.CurrentCampaignBoard)!
            .CreateBoardGameInstance(call.Session, isSimulated: true));
        foreach (var boardTID in game.Session.BoardSettings.CampaignBoardTIDs.SkipWhile(game.Session.HasCompletedBoard))
            bot.Play(boardTID);

        Assert.True(game.Session.IsCampaignComplete());
        Assert.InRange(bot.Throws, 50, 500);
    }

    [Fact]
    public void A_bot_plays_all_ten_boards_in_step_with_the_service_however_often_it_is_killed()
    {
        using var game = new GameRig();
        var bot = new BoardBot(game) { CrashRate = 0.01 };
        var campaign = game.Session.BoardSettings.CampaignBoardTIDs;

        foreach (var boardTID in campaign)
        {
            Assert.Equal(boardTID, game.Session.CurrentCampaignBoard);
            bot.Play(boardTID);
            output.WriteLine($"{game.Session.Loader.Require<BoardTemplate>(boardTID).name}: {bot.Throws} throws, {bot.Fights} fights, "
                + $"{bot.Defeats} defeats, {bot.Crashes} crashes so far; level {bot.Team[0].Progress.LevelDisplay}");
        }

        Assert.True(game.Session.IsCampaignComplete());
        Assert.True(game.Session.Hero("ysk-of-the-long-grass").m_unlocked);
        Assert.InRange(bot.Crashes, 10, 100);
        Assert.Superset(new HashSet<Type> { typeof(FollowPathAction), typeof(PresentStashAction), typeof(BoardSideQuest) }, bot.Seen);

        // Only side quests ask for a failure, and the bot completes those only by chance.
        Assert.Empty(Enum.GetValues<TileMoveType>().Except([.. bot.QuestKinds, TileMoveType.Fail]));

        // The kinds that the dice have skipped so far must be on the last board, which stays open. Some can't be expected there: encounters
        // of dungeons and arenas are on no board, skill checks of the Twilight Halls only there, wanted posters only on bounty boards and
        // in the Court of Hedges, and tiles that heal only in the tower, where wounds last.
        var kinds = typeof(TileFunction).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && (type.IsSubclassOf(typeof(TileFunction)) || type.IsSubclassOf(typeof(CardTemplate)))
                && type.BaseType != typeof(EncounterCardTemplate) && type != typeof(TwilightHallsSkillCheckCardTemplate)
                && type != typeof(ProxyTileFunction) && type != typeof(CampTileFunction) && type != typeof(ResurrectTileFunction))
            .ToList();
        var lastThrow = bot.Throws + 500;
        bot.Play(campaign[^1], until: () => bot.Seen.IsSupersetOf(kinds) || bot.Throws > lastThrow);
        Assert.Empty(kinds.Except(bot.Seen));
    }
}
