using static MORV.Shared.ActivityErrorCode;

namespace MORV.Tests;

/// <summary>A player who has unlocked the lagoon in the campaign, on the Thursday on which it opens.</summary>
public sealed class LootLagoonCallsTests : EventBoardWire
{
    private const string TALES = "ZL-MORV2-BASIC-4";

    /// <summary>The goblins' tiles, in the order of the lagoon's list.</summary>
    private static readonly int[] sm_gates = [6, 12, 18, 24];

    private static readonly int sm_lagoon = TestContent.Id("activities/pincher-lagoon"), sm_board = TestContent.Id("boards/pincher-lagoon");

    public LootLagoonCallsTests() : base(new(content: CreateContent()))
    {
        Rig.Clock.Advance(Lagoon.GetNextStartTime(Session.UtcNow) - Session.UtcNow + TimeSpan.FromMinutes(1));
        Rig.Arrange(Player, call =>
        {
            call.Session.FinishBoards(4);
            foreach (var hero in call.Session.Combatants)
                hero.m_unlocked = true;
            call.Changes.Give(AccountingHelpers.DICEROLLS_CURRENCY, 100);
        });
        Player.Load();
    }

    protected override IGameMode Event => Lagoon;
    protected override int BoardTID => sm_board;

    private LootLagoonActivityTemplate Lagoon => Session.Loader.Require<LootLagoonActivityTemplate>(sm_lagoon);

    /// <summary>One hero for each demand, and one empty place.</summary>
    private List<string> Party =>
    [
        InventoryHelpers.BAD_INVENTORY_GUID_STR,
        .. Data.LootLagoonRequirements.Select(demand => Session.Combatants
            .First(hero => hero.GetTemplate(Session.Loader)!.DescriptorTIDs.Contains(demand)).InventoryID).Distinct(),
    ];

    [Fact]
    public void After_a_wrong_clock_the_requirements_change_with_each_period_again()
    {
        long Drawn()
        {
            Ask<GetLootLagoonDetailsResponse>(new GetLootLagoonDetailsRequest(sm_lagoon));
            return Data.m_lootLagoonLastDetailsUpdateTime;
        }

        Rig.Clock.Advance(TimeSpan.FromDays(364));
        Drawn();
        Rig.Clock.Advance(TimeSpan.FromDays(-364));
        var now = Drawn();
        Rig.Clock.Advance(Lagoon.GetNextStartTime(Session.UtcNow) - Session.UtcNow);

        Assert.InRange(Drawn(), now + 1, (long)Session.UtcNow.ToUnixSeconds());
    }

    [Fact]
    public void A_visit_is_paid_for_once_and_begins_on_a_fresh_board_with_all_throws()
    {
        var details = Ask<GetLootLagoonDetailsResponse>(new GetLootLagoonDetailsRequest(sm_lagoon));
        Assert.Equal((3, 4), (details.Requirements.Count, details.Rewards.Count));
        Assert.Equal(details.Requirements, Ask<GetLootLagoonDetailsResponse>(new GetLootLagoonDetailsRequest(sm_lagoon)).Requirements);

        var before = Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY);
        Start(Party);
        Assert.Equal(before - 10, Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY));
        Assert.Equal(20, Lagoon.GetRollCurrencyBalance(Session));
        Assert.Equal(Party, Session.GetTeamByType(sm_lagoon));
        Assert.True(Data.LootLagoonSessionOpen);
        Start(Party, ActivitySessionAlreadyOpen);

        // What is left over from one visit isn't kept for the next, and neither are hired heroes.
        Throw();
        Rig.Arrange(Player, call => call.Changes.AddMercenary(call.Session.MercenarySettings.CreateMercenary(
            call.Session.Hero("maud-lanternhand").GetTemplate(call.Session.Loader)!, difficultyIndex: 0, sm_lagoon, call.Session), "test"));
        Player.Load();
        Ask<ActivityResponse>(new EndLootLagoonSessionRequest(sm_lagoon));
        Ask<ActivityResponse>(new EndLootLagoonSessionRequest(sm_lagoon));
        Assert.DoesNotContain(Session.Combatants, hero => hero.IsMercenary);
        Start(Party);
        Assert.Equal(20, Lagoon.GetRollCurrencyBalance(Session));
        Assert.Null(Board.CurrentTurn);
    }

    /// <param name="daysAway">How long the player is away in the middle of a turn. After 5 days the lagoon has closed, after 21 it opens again.</param>
    /// <param name="restarts">Whether the game was closed meanwhile. Otherwise it still shows the board.</param>
    /// <param name="letters">How many letters there are before the next visit.</param>
    [Theory]
    [InlineData(0, false, true, 1)]
    [InlineData(5, true, true, 1)]
    [InlineData(5, true, false, 1)]
    [InlineData(5, false, false, 0)] // the player can still finish the turn
    [InlineData(21, true, false, 1)]
    [InlineData(21, false, false, 0)] // the board is still on screen
    public void A_full_stash_is_mailed_once_when_the_visit_ends(int daysAway, bool restarts, bool leaves, int letters)
    {
        Start();
        Throw();
        FillStash();
        Rig.Clock.Advance(TimeSpan.FromDays(daysAway));
        if (restarts)
            Player.Load();
        else
            Player.PollActivities();
        if (leaves)
        {
            Ask<ClaimActivityRewardsResponse>(new ClaimActivityRewardsRequest(sm_lagoon));
            Ask<ActivityResponse>(new EndLootLagoonSessionRequest(sm_lagoon));
        }
        Assert.Equal(letters, UnclaimedRewardLetters);

        Rig.Clock.Advance(Lagoon.GetNextStartTime(Session.UtcNow) - Session.UtcNow);
        Start();
        Assert.Equal(1, UnclaimedRewardLetters);
    }

    [Fact]
    public void The_claimed_party_is_validated()
    {
        Ask<GetLootLagoonDetailsResponse>(new GetLootLagoonDetailsRequest(sm_lagoon));
        var party = Party;
        Start([InventoryHelpers.BAD_INVENTORY_GUID_STR], GameError);
        Start([party[1], party[1]], GameError);
        Start(["somebody"], GameError);
        Start([.. party.Take(1), FindSomebodyElse()], ActivityFailedRequirements);

        Rig.Arrange(Player, call => call.Changes.Charge(
            [new(AccountingHelpers.DICEROLLS_CURRENCY, call.Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY) - 9)], "test"));
        Player.Load();
        Start(party, CantAfford);
        Forget("low-tide");
        Start(party, ActivityFailedRequirements);

        Rig.Clock.Advance(TimeSpan.FromDays(5)); // and the game doesn't poll meanwhile
        Start(party, ActivityNotActive);
        Assert.Equal(0, Lagoon.GetRollCurrencyBalance(Session));
    }

    [Fact]
    public void Each_goblin_pays_more_than_the_one_before_and_the_last_ends_the_visit()
    {
        Start();
        int gold = Session.GetBalance(Roster.GOLD), amber = Session.GetBalance(AccountingHelpers.GEMS_CURRENCY);
        Settle(Fight(2));
        Assert.Equal(amber + 8, Session.GetBalance(AccountingHelpers.GEMS_CURRENCY));

        // There is no goblin any more.
        Land(sm_gates[2]);
        Assert.Null(Board.CurrentTurn);

        Settle(Fight(1));
        Settle(Fight(0));
        Assert.Equal(gold + 1600, Session.GetBalance(Roster.GOLD));
        Assert.Equal([2, 1, 0], Data.LootLagoonDefeatedGoblinIndexes);
        Assert.True(Data.LootLagoonSessionOpen);

        var items = Session.ItemSaveDatas.Count();
        Settle(Fight(3));
        Assert.Equal((items + 3, false), (Session.ItemSaveDatas.Count(), Data.LootLagoonSessionOpen));

        var tales = Session.GetBalance(TALES);
        Ask<ClaimActivityRewardsResponse>(new ClaimActivityRewardsRequest(sm_lagoon));
        Ask<ClaimActivityRewardsResponse>(new ClaimActivityRewardsRequest(sm_lagoon));
        Assert.Equal(tales + 300, Session.GetBalance(TALES));
    }

    [Fact]
    public void The_requirements_apply_to_each_fight()
    {
        Start();
        Land(sm_gates[0]);
        var fight = new ResolveEncounterCardRequestMessage
        {
            BoardTID = sm_board, TurnID = Board.CurrentTurn!.ID, GameModeTID = sm_lagoon, Team = [FindSomebodyElse()],
        };
        Ask(fight, PlayerDataResponseStatus.LootLagoonFailedRequirements);
        fight.Team = [.. Party.Reverse<string>()];
        Ask(fight);
    }

    [Fact]
    public void A_lost_fight_ends_the_visit()
    {
        Start();
        Settle(Fight(0, quits: true));
        Assert.False(Data.LootLagoonSessionOpen);
        Assert.Empty(Data.LootLagoonDefeatedGoblinIndexes);
        Throw(PlayerDataResponseStatus.TowerNotInSession);
    }

    [Fact]
    public void The_last_throw_ends_the_visit_but_not_before_its_turn_is_over()
    {
        Start();
        Rig.Arrange(Player, call => call.Changes.Charge([Session.Loader.Require<BoardTemplate>(sm_board).RollCost], "test", times: 19));
        Player.Load();
        Land(3, check: () => Assert.True(Data.LootLagoonSessionOpen));
        Assert.False(Data.LootLagoonSessionOpen);
    }

    [Fact]
    public void When_the_lagoon_closes_a_fight_in_progress_still_pays()
    {
        Start();
        var report = Fight(2);
        Rig.Clock.Advance(TimeSpan.FromDays(5));
        Player.PollActivities();
        Assert.False(Data.LootLagoonSessionOpen);
        var amber = Session.GetBalance(AccountingHelpers.GEMS_CURRENCY);
        Settle(report);
        Assert.Equal(amber + 8, Session.GetBalance(AccountingHelpers.GEMS_CURRENCY));
        Throw(PlayerDataResponseStatus.TowerNotInSession);
    }

    [Fact]
    public void A_developer_can_configure_and_complete_the_lagoon()
    {
        var fire = TestContent.Id("descriptors/elements/fire");
        Ask<ActivityResponse>(new CSRSetLootLagoonRequirementsRequest(sm_lagoon, [fire, fire]));
        Ask<ActivityResponse>(new CSRSetLootLagoonRewardsRequest(sm_lagoon, [new(Roster.GOLD, 1), new(Roster.GOLD, 2), new(Roster.GOLD, 3), new(Roster.GOLD, 4)]));
        Ask<ActivityResponse>(new CSRSetLootLagoonRewardsRequest(sm_lagoon, [new("nothing", 1)]), MessageCorrupted);
        Ask<ActivityResponse>(new CSRLootLagoonDefeatAllGoblinsRequest(sm_lagoon), NoOpenActivitySession_DEPRECATED);
        Assert.Equal([fire, fire], Data.LootLagoonRequirements);
        Ask<ActivityResponse>(new CSRRerollLootLagoonRequirementsRequest(sm_lagoon));
        Ask<ActivityResponse>(new CSRRerollLootLagoonRewardsRequest(sm_lagoon));
        Assert.Equal(3, Data.LootLagoonRequirements.Count);
        Assert.Equal(Lagoon.GoblinLootTypes.Select(loot => loot.ID).Order(), Data.LootLagoonRewards.Select(loot => loot.ID).Order());

        Start(Party);
        Ask<ActivityResponse>(new CSRLootLagoonDefeatAllGoblinsRequest(sm_lagoon));
        Assert.Equal((4, false), (Data.LootLagoonDefeatedGoblinCount, Data.LootLagoonSessionOpen));
    }

    /// <summary>Returns content in which no goblin can beat the heroes.</summary>
    private static ContentLibrary CreateContent() => new(TestContent.Library.Index, template =>
    {
        if (template is LootLagoonActivityTemplate lagoon)
            lagoon.m_partyProgression = new() { m_level = 39, m_heroRank = 9 };
    });

    private void Start()
    {
        Ask<GetLootLagoonDetailsResponse>(new GetLootLagoonDetailsRequest(sm_lagoon));
        Start(Party);
    }

    private void Start(List<string> party, ActivityErrorCode expected = None) =>
        Ask<ActivityResponse>(new StartLootLagoonSessionRequest(sm_lagoon, party), expected);

    private ProcessEncounterResultsRequestMessage Fight(int goblin, bool quits = false) =>
        Fight(sm_gates[goblin], Lagoon.GoblinEncounters[goblin], quits);

    private string FindSomebodyElse() => Session.Combatants.First(hero =>
        !Data.LootLagoonRequirements.All(hero.GetTemplate(Session.Loader)!.DescriptorTIDs.Contains)).InventoryID;
}
