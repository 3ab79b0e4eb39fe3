using static MORV.Shared.ActivityErrorCode;

namespace MORV.Tests;

/// <summary>A player who has unlocked the Twilight Halls in the campaign, on the Thursday on which they open.</summary>
public sealed class TwilightHallsCallsTests : EventBoardWire
{
    private const int TRIAL = 1, BOSS = 17;

    private static readonly int sm_halls = TestContent.Id("activities/twilight-halls");

    public TwilightHallsCallsTests() : base(new())
    {
        Rig.Clock.Advance(Halls.GetNextStartTime(Session.UtcNow) - Session.UtcNow + TimeSpan.FromMinutes(1));
        Rig.Arrange(Player, call =>
        {
            call.Session.FinishBoards(7);
            foreach (var hero in call.Session.Combatants)
            {
                hero.m_unlocked = true;
                hero.Progress.m_level = 45;
            }
            call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY, 100);
        });
        Player.Load();
    }

    protected override IGameMode Event => Halls;
    protected override int BoardTID => Halls.GetDifficultyLevel(Data.CurrentTwilightHallsDifficulty)!.BoardTID;

    private TwilightHallsActivityTemplate Halls => Session.Loader.Require<TwilightHallsActivityTemplate>(sm_halls);

    private List<string> Party => [.. Session.Combatants.Where(hero => hero.m_unlocked).Take(5).Select(hero => hero.InventoryID)];

    [Fact]
    public void A_session_is_paid_for_once_and_starts_with_all_rolls()
    {
        var asked = Ask<GetTwilightHallsDetailsResponse>(new GetTwilightHallsDetailsRequest(sm_halls)).Heroes;
        Assert.Equal(5, asked.Distinct().Count());
        Assert.Equal(asked, Ask<GetTwilightHallsDetailsResponse>(new GetTwilightHallsDetailsRequest(sm_halls)).Heroes);

        var before = Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);
        Start();
        Assert.Equal((before - 20, 10), (Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY), Halls.GetRollCurrencyBalance(Session)));
        Assert.Equal(Party, Session.GetTeamByType(sm_halls));
        Start(expected: ActivitySessionAlreadyOpen);

        Throw();
        Ask<ActivityResponse>(new EndTwilightHallsSessionRequest(sm_halls));
        Throw(PlayerDataResponseStatus.TowerNotInSession);
        Start();
        Assert.Equal(10, Halls.GetRollCurrencyBalance(Session));
        Assert.Null(Board.CurrentTurn);
    }

    [Fact]
    public void Only_unlocked_difficulties_can_be_entered()
    {
        Start(difficulty: 1, expected: ActivityFailedRequirements);
        Start(difficulty: 5, expected: InvalidCreateParams);
        Start(difficulty: -1, expected: InvalidCreateParams);
        Start(party: ["somebody"], expected: GameError);
        Rig.Arrange(Player, call => call.Changes.Charge(
            [new(AccountingHelpers.DICEROLLS_CURRENCY, call.Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY) - 19)], "test"));
        Start(expected: CantAfford);
        Forget("the-court-of-hedges");
        Start(expected: ActivityFailedRequirements);
        Rig.Clock.Advance(TimeSpan.FromDays(5)); // and the game doesn't poll meanwhile
        Start(expected: ActivityNotActive);
        Assert.False(Data.TwilightHallsSessionActive);
    }

    [Fact]
    public void Defeating_the_boss_pays_once_and_unlocks_the_next_difficulty()
    {
        Start();
        Settle(Fight());
        Assert.Equal((false, true), (Data.TwilightHallsSessionActive, Data.TwilightHallsSuccess));

        var gold = Session.GetBalance(Roster.GOLD);
        Ask<ClaimActivityRewardsResponse>(new ClaimActivityRewardsRequest(sm_halls));
        Ask<ClaimActivityRewardsResponse>(new ClaimActivityRewardsRequest(sm_halls));
        Assert.Equal(gold + GoldOf(Halls.DifficultyLevels[0].m_successRewards), Session.GetBalance(Roster.GOLD));
        Start(difficulty: 2, expected: ActivityFailedRequirements);
        Start(difficulty: 1);
    }

    [Fact]
    public void A_stash_that_was_full_before_the_last_fight_is_still_opened()
    {
        Start();
        var fought = Fight();
        FillStash();
        var turn = Board.CurrentTurn!.ID;
        Player.Ask<PlayerDataResponseMessage>(PLAYER_DATA_SERVICE, "ProcessEncounterResults", fought);
        SendOnBoard(BOARD_SERVICE, "QueueStashRewardRollOutcome", new QueueStashRewardRollOutcomeRequestMessage { BoardTID = BoardTID, TurnID = turn });
        Assert.False(Data.TwilightHallsSessionActive);
    }

    [Fact]
    public void A_full_stash_is_mailed_once_when_the_player_leaves()
    {
        Start();
        Throw();
        FillStash();
        Ask<ClaimActivityRewardsResponse>(new ClaimActivityRewardsRequest(sm_halls));
        Assert.Equal(1, UnclaimedRewardLetters);
        Ask<ActivityResponse>(new EndTwilightHallsSessionRequest(sm_halls));
        Start();
        Assert.Equal(1, UnclaimedRewardLetters);
    }

    [Theory]
    [InlineData(0, 1)] // the rewards are still offered in the hub
    [InlineData(21, 2)] // the next period has begun
    public void A_stash_that_was_not_opened_after_the_last_fight_comes_by_mail_with_the_rewards(int daysAway, int letters)
    {
        Start();
        var fought = Fight();
        FillStash();
        Settle(fought);
        Rig.Clock.Advance(TimeSpan.FromDays(daysAway));
        Player.Load();
        Assert.Equal(letters, UnclaimedRewardLetters);
        Start(difficulty: 1);
        Assert.Equal(2, UnclaimedRewardLetters);
    }

    [Fact]
    public void A_lost_fight_ends_the_session_and_pays_a_little()
    {
        Start();
        Settle(Fight(quits: true));
        Assert.Equal((false, false), (Data.TwilightHallsSessionActive, Data.TwilightHallsSuccess));
        var gold = Session.GetBalance(Roster.GOLD);
        Ask<ClaimActivityRewardsResponse>(new ClaimActivityRewardsRequest(sm_halls));
        Assert.Equal(gold + GoldOf(Halls.DifficultyLevels[0].m_failRewards), Session.GetBalance(Roster.GOLD));
        Start(difficulty: 1, expected: ActivityFailedRequirements);
    }

    [Fact]
    public void Each_hero_can_take_one_skill_check()
    {
        Start();
        Land(TRIAL);
        Session.SetCurrentGameMode(Halls);
        var card = Session.Loader.Require<CardTemplate>(Board.CurrentTurn!.GetState<PlayCardState>()!.CardTID) as TwilightHallsSkillCheckCardTemplate;
        var hero = Session.Combatants.First(hero => Party.Contains(hero.InventoryID) && card!.IsAskedFor(hero, Session));
        Answer(hero, PlayerDataResponseStatus.None);
        Assert.True(Data.HeroAlreadyUsedInTwilightHallsSkillCheck(hero.CombatantTID));

        // Draw the same card again, because another one might refuse the hero for a different reason.
        Rig.Arrange(Player, call => call.Session.ForcedDieRollSaveData.m_nextCardTID = card!.TID);
        Land(4);
        Answer(hero, PlayerDataResponseStatus.InvalidRequest);
    }

    [Fact]
    public void The_last_roll_ends_the_session()
    {
        Start();
        Rig.Arrange(Player, call => call.Changes.Charge([call.Session.Loader.Require<BoardTemplate>(BoardTID).RollCost], "test", times: 9));
        Player.Load();
        Land(2, check: () => Assert.True(Data.TwilightHallsSessionActive));
        Assert.False(Data.TwilightHallsSessionActive);
    }

    [Fact]
    public void A_turn_in_progress_when_the_event_ends_is_the_last_one()
    {
        Start();
        Land(2, check: () =>
        {
            Rig.Clock.Advance(Session.ActivityState.GetActivity(sm_halls)!.EndTime - Rig.Clock.UtcNow + TimeSpan.FromMinutes(1));
            Player.PollActivities();
            Assert.True(Data.TwilightHallsSessionActive);
        });
        Assert.False(Data.TwilightHallsSessionActive);
    }

    private static int GoldOf(List<SKUAmount> rewards) => rewards.Find(reward => reward.ID == Roster.GOLD)!.Amount;

    private void Start(int difficulty = 0, List<string>? party = null, ActivityErrorCode expected = None) =>
        Ask<ActivityResponse>(new StartTwilightHallsSessionRequest(sm_halls, party ?? Party, difficulty), expected);

    private void Answer(CombatantSaveData hero, PlayerDataResponseStatus expected) => Ask(
        new ResolveSkillCheckCardRequestMessage { BoardTID = BoardTID, TurnID = Board.CurrentTurn!.ID, CombatantSelected = hero.InventoryID }, expected);

    private ProcessEncounterResultsRequestMessage Fight(bool quits = false) =>
        Fight(BOSS, Halls.GetDifficultyLevel(0)!.BossEncounterTID, quits);
}
