using static MORV.Shared.BountyBoardSaveData;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

/// <summary>The boards outside the campaign, played by a player who has finished it.</summary>
public sealed class ActivityBoardTests : IDisposable
{
    private static readonly TimeSpan sm_untilFriday = TimeSpan.FromDays(3);

    private readonly GameRig m_game = new();

    public ActivityBoardTests() => m_game.Arrange(call =>
    {
        foreach (var boardTID in call.Session.BoardSettings.CampaignBoardTIDs)
            call.Session.AddBoardState(new()
            {
                m_boardTID = boardTID,
                m_storyStepIndex = call.Session.Loader.Require<BoardTemplate>(boardTID).StoryStepCount,
            });
        call.Changes.CompleteTeam();
        call.Changes.Give(Roster.GOLD, 20_000);
        call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY, 1000);
        BoardBot.Train(call.Session, 30);
    });

    private static PlayerDataManager Data => PlayerDataManager.Instance;
    private static NetworkErrorHandler Errors => new FailingErrorHandler();
    private GameSession Session => m_game.Session;
    private TowerStateSaveData Tower => Session.BoardSaveData.TowerState;
    private BountyBoardSaveData Bounties => Session.BoardSaveData.BountyBoardData;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_tower_section_can_be_played_and_claimed_and_then_swept()
    {
        Assert.Equal(DungeonBlockedBySchedule, StatusOf("EnterTowerSection", new GenericTowerRequestMessage()));
        Wait(sm_untilFriday);
        Assert.True(Session.TowerSettings.IsReachable(Session));
        Assert.Equal(DifficultyLevelLocked, StatusOf("EnterTowerSection", new GenericTowerRequestMessage { TowerFloor = 5 }));
        Assert.Equal(InvalidTowerFloor, StatusOf("EnterTowerSection", new GenericTowerRequestMessage { TowerFloor = 1 }));

        var bot = new BoardBot(m_game) { CrashRate = 0.03 };
        Do(() => Data.EnterTowerSection(0, null, Errors));
        for (var floor = 0; floor < 5; floor++)
        {
            Do(() => Data.RestoreActiveTowerSession(boards => Assert.Equal(5 - floor, boards.Count), Errors));
            bot.Play(Session.CurrentTowerBoardTID);
            Assert.Equal(
                floor < 4, Session.Combatants.Any(hero => hero.m_remainingHealthPerc != CombatantSaveData.FULL_HEALTH || hero.IsMercenary));
        }

        Assert.Equal((false, 4), (Tower.SessionActive, Tower.GetFirstClearUnclaimedFloorIndex()));
        var amber = Session.GetBalance(Roster.GEMS);
        Do(() => Data.ClaimFirstClearReward(4, null, Errors));
        Assert.Equal(amber + Session.TowerSettings.GetFirstClearReward(4)!.Amount, Session.GetBalance(Roster.GEMS));
        Assert.Equal(TowerFloorFirstRewardsAlreadyClaimed,
            StatusOf("ClaimFirstClearReward", new GenericTowerRequestMessage { TowerFloor = 4 }));

        var team = bot.Team.ConvertAll(hero => hero.InventoryID);
        Assert.Equal(FailedVIPLevelRequirement, StatusOf("ProcessTowerAutoWinResults", new TowerAutoWinReqestMessage(), PLAYER_DATA_SERVICE));
        m_game.Arrange(call => Traveller.MakePatron(call.Session));
        Do(() => Data.ProcessTowerAutoWinResults(team, 0, (rewards, _) => Assert.NotEmpty(rewards), Errors));
        Assert.Equal(AutoWinForbidden, StatusOf("ProcessTowerAutoWinResults",
            new TowerAutoWinReqestMessage { TowerFloor = 5, CombatTeam = team }, PLAYER_DATA_SERVICE));
    }

    [Fact]
    public void A_fallen_hero_can_be_revived_in_the_tower_and_a_run_ends_when_the_tower_closes()
    {
        Wait(sm_untilFriday);
        var bot = new BoardBot(m_game);
        var runs = 0;
        do
        {
            Assert.True(++runs < 20, "no run stood the hero up");
            Do(() => Data.EnterTowerSection(0, null, Errors));
            m_game.Arrange(call => call.Session.Hero("pip-cinderbrush").m_remainingHealthPerc = 0);
            bot.Play(Session.CurrentTowerBoardTID);
        }
        while (Session.Hero("pip-cinderbrush").m_remainingHealthPerc == 0);

        Wait(TimeSpan.FromDays(4));

        Assert.Equal((false, false), (Tower.TowerOpen, Tower.SessionActive));
        Assert.All(Session.Combatants,
            hero => Assert.True(hero is { m_remainingHealthPerc: CombatantSaveData.FULL_HEALTH, IsMercenary: false }));
    }

    [Fact]
    public void The_enemies_at_a_tower_gate_keep_their_wounds_after_they_have_won()
    {
        Wait(sm_untilFriday);
        Do(() => Data.EnterTowerSection(0, null, Errors));
        m_game.Arrange(call =>
        {
            BoardBot.Train(call.Session, 2);
            call.Session.GetBoardState(call.Session.CurrentTowerBoardTID)!.m_playerTileIndex = 14;
        });
        var floor = Session.CurrentTowerBoardTID;
        var bot = new BoardBot(m_game);

        bot.Play(floor, until: () => bot.Defeats > 0);
        Assert.Contains(Tower.m_enemyHealthPerc.Values, health => health < 1);
        Assert.Empty(bot.Team);

        m_game.Arrange(call =>
        {
            BoardBot.Train(call.Session, 45);
            foreach (var hero in call.Session.Combatants)
                hero.m_remainingHealthPerc = 0.9f;
            call.Session.BoardSaveData.TowerState.m_enemyHealthPerc[0] = 0;
        });
        bot.Play(floor);
        Assert.Empty(Tower.m_enemyHealthPerc);
    }

    [Fact]
    public void Three_bounties_a_day_can_be_hunted_and_new_notices_come_on_schedule()
    {
        var bot = new BoardBot(m_game) { CrashRate = 0.03 };
        Do(() => Data.CheckForBountyBoardUpdates(null, Errors));
        var notices = Bounties.m_bounties.ConvertAll(bounty => (ID: bounty.ID, Board: bounty.BoardTID));
        m_game.Arrange(call => call.Changes.AddMercenary(call.Session.MercenarySettings.CreateMercenary(
            call.Session.Hero("maud-lanternhand").GetTemplate(call.Session.Loader)!, 0, call.Session.BountyBoardSettings.TID, call.Session), Roster.SOURCE));

        foreach (var (id, boardTID) in notices.Take(3))
        {
            Do(() => BoardBot.EnterBounty(id));
            Do(() => BoardBot.EnterBounty(id));
            bot.Play(boardTID);
            Assert.Equal(BountyState.Completed, Bounties.FindBountyByID(id)!.State);
            Assert.DoesNotContain(Session.Combatants, hero => hero.IsMercenary);
        }

        Assert.Equal(BountyAlreadyCompleted, StatusOf("EnterBountyBoard", new EnterBountyBoardRequest { BountyID = notices[0].ID }));
        Assert.Equal(AttemptsExhausted, StatusOf("EnterBountyBoard", new EnterBountyBoardRequest { BountyID = notices[3].ID }));

        Session.SetCurrentGameMode(null);
        Wait(TimeSpan.FromHours(5));
        Assert.Equal((0, 4), (Bounties.AttemptsRemaining, Bounties.Bounties.Count(bounty => bounty.State == BountyState.NotStarted)));
        Wait(TimeSpan.FromHours(8));
        Assert.Equal(3, Bounties.AttemptsRemaining);

        // The bounty that is being played stays open after its notice has gone, and its board starts afresh.
        var played = Bounties.Bounties[0].ID;
        Do(() => BoardBot.EnterBounty(played));
        Wait(TimeSpan.FromHours(8));
        Assert.Equal(4, Bounties.Bounties.Count);
        bot.Play(Bounties.FindBountyByID(played)!.BoardTID);
    }

    [Fact]
    public void A_journey_can_be_played_again_and_swept_once_it_has_been_finished()
    {
        var journey = TestContent.Id("boards/journeys/candle-row-normal");
        var bot = new BoardBot(m_game);
        Assert.Equal(BoardNeverCompleted, StatusOf("PerformRelicSweep", new PerformRelicSweepRequestMessage { BoardTID = journey }));
        Assert.Equal(InvalidBoard,
            StatusOf("ResetBoardJourney", new ResetBoardJourneyRequestMessage { BoardTIDs = [TestContent.Id("boards/candle-row")] }));

        for (var time = 0; time < 2; time++)
        {
            Do(() => Data.ResetBoardJourney([journey], null, Errors));
            Do(() => Data.EnterBoardJourney(journey, null, Errors));
            var fights = bot.Fights;
            bot.Play(journey);
            Assert.True(bot.Fights > fights);
        }

        var throws = Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);
        Do(() => Data.PerformRelicSweep(journey, null, Errors));
        Assert.Equal(throws - 10, Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY));
    }

    private void Do(Action call)
    {
        call();
        m_game.AssertInStep();
    }

    /// <summary>Waits long enough for the slowest poll.</summary>
    private void Wait(TimeSpan time)
    {
        m_game.Advance(time);
        m_game.App.Run(21, step: 0.25f); // a poll that is late has skipped one turn
        m_game.AssertInStep();
    }

    private PlayerDataResponseStatus StatusOf(string call, object message, string api = BOARD_SERVICE)
    {
        var status = None;
        Data.SendCGSRequest(api, call, message,
            response => PlayerDataManager.GetResponseOrError<PlayerDataResponseMessage>(response, out status), true);
        m_game.Settle();
        return status;
    }
}
