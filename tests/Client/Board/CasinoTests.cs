using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

[Trait("Category", "Casino")]
public sealed class CasinoTests() : MORVPlayModeTestFixture(TIME_SCALE)
{
    private const float TIME_SCALE = 2;

    /// <summary>A board with a casino card four tiles from the start.</summary>
    private const int BOARD = 1439148162;

    private const int TILES = 4;
    private const int BALANCE = 50_000;
    private const int MOST_ROUNDS = 3;

    private (int Gold, int Gems) Balances => (Game.Session.GetBalance(Roster.GOLD), Game.Session.GetBalance(Roster.GEMS));

    [Fact(DisplayName = "Verifies that the CasinoCardUI presents only the option to exit if the player cannot afford to gamble.")]
    public void TestCasinoCardCannotAfford()
    {
        ResetAndLoadBoard(BOARD);
        SetAllCurrencyBalances(0);
        MovePlayerToken(TILES);
        Await<CasinoCardUI>();
        Assert.Null(UiDriver.Look().Control("CasinoCardUI/m_antePuchaseButton"));

        Game.Click("CasinoCardUI/m_upgradeDisabledButton");
        Assert.True(UIManager.Instance.IsOpen<NotEnoughCurrencyUI>());
        Game.Press(Key.Back);
        Game.Press(Key.Back);
        AssertThatTheTurnIsOver();
    }

    [Fact]
    public void A_player_who_gets_the_missing_gold_can_gamble()
    {
        ResetAndLoadBoard(BOARD);
        SetAllCurrencyBalances(0);
        MovePlayerToken(TILES);
        Await<CasinoCardUI>();
        SetAllCurrencyBalances(BALANCE);
        Gamble();
    }

    [Fact(DisplayName = "Verifies that gold and gems remain constant after landing on casino tile and declining to gamble.")]
    public void TestCasinoCardCanAffordButDeclineToPlay()
    {
        ResetAndLoadBoard(BOARD);
        SetAllCurrencyBalances(BALANCE);
        MovePlayerToken(TILES);
        Await<CasinoCardUI>();
        Assert.Null(UiDriver.Look().Control("CasinoCardUI/m_upgradeDisabledButton"));

        Game.Click("CasinoCardUI/m_exitButton");
        Assert.Equal((BALANCE, BALANCE), Balances);
        AssertThatTheTurnIsOver();
    }

    /// <param name="gain">Null for a tie, after which the dice are thrown again.</param>
    [Theory(DisplayName = "Verifies the player can land on a casino tile and gamble either for a loss or a reward.")]
    [InlineData(2, 4, 100)]
    [InlineData(5, 1, -100)]
    [InlineData(3, 3, null)]
    public void TestCasinoCardCanAffordAndPlay(int theirs, int ours, int? gain)
    {
        ResetAndLoadBoard(BOARD);
        SetAllCurrencyBalances(BALANCE);
        MovePlayerToken(TILES);
        BoardPlayer.Fix(Game, theirs, ours);
        Gamble();
        Assert.Equal(gain ?? Balances.Gold - BALANCE, Balances.Gold - BALANCE);
        AssertThatTheTurnIsOver();
    }

    [Fact]
    public void A_wager_that_ends_in_a_tie_says_that_it_is_over_and_that_the_stake_is_returned()
    {
        ResetAndLoadBoard(BOARD);
        SetAllCurrencyBalances(BALANCE);
        MovePlayerToken(TILES);
        Await<CasinoCardUI>();
        BoardPlayer.Fix(Game, 3, 3);
        Game.Click("CasinoCardUI/m_antePuchaseButton");

        // Only the first of several rounds can be fixed in advance.
        var answer = UnitTestHelpers.GetVariable<ResolveCasinoCardResponseMessage>(UIManager.Instance.GetUI<CasinoCardUI>(), "m_answer");
        answer.PlayerRolls.RemoveRange(1, answer.PlayerRolls.Count - 1);
        Game.Click("CasinoCardUI/m_diceButton");
        Game.RunUntil(() => UiDriver.Look().Control("CasinoCardUI/m_exitButton") is not null, 20);

        Assert.Contains(
            "The same. Both dice look at you. They decide nothing more today: your stake is yours again.", UiDriver.Look().Texts("CasinoCardUI"));
    }

    [Trait("Category", "Overnight")]
    [OvernightTheory(DisplayName = "Overnight: playing the casino game leads to either a currency loss or gain.")]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9)]
    public void TestCasinoCardCanAffordAndPlayMultipleTimes(int seed)
    {
        Seed = seed;
        ResetAndLoadBoard(BOARD);
        for (var iteration = 0; iteration < 100; iteration++)
        {
            SetAllCurrencyBalances(BALANCE);
            MovePlayerToken(iteration == 0 ? TILES : 0);
            Gamble();
            AssertThatTheTurnIsOver();
        }
    }

    /// <summary>Plays the open casino card to its end. The balance must match the dice, and must not change before they have been seen.</summary>
    private void Gamble()
    {
        var screen = Await<CasinoCardUI>();
        var ante = UnitTestHelpers.GetVariable<List<CurrencyAmount>>(screen, "m_card.m_ante");
        int Staked(string currency) => ante.Where(amount => amount.ID == currency).Sum(amount => amount.Amount);

        Game.Click("CasinoCardUI/m_antePuchaseButton");
        var theirs = 0;
        var ours = 0;
        var round = 0;
        do
        {
            Assert.Null(UiDriver.Look().Control("CasinoCardUI/m_exitButton"));
            Assert.Equal((BALANCE, BALANCE), Balances);
            UiDriver.Click("CasinoCardUI/m_diceButton");
            Game.RunUntil(() => UiDriver.Look().Control("CasinoCardUI/m_diceButton") is not null
                || UiDriver.Look().Control("CasinoCardUI/m_exitButton") is not null, 20);

            // The other gambler's dice are on the left.
            var dice = GetAllComponentsByType<DieAppearanceVisual>().OrderBy(die => die.Owner.Position.X).ToList();
            Assert.Equal(2, dice.Count);
            theirs = dice[0].RollOutcome!.FaceIndex;
            ours = dice[1].RollOutcome!.FaceIndex;
        }
        while (++round < MOST_ROUNDS && theirs == ours);

        // A tie in the last round costs nothing.
        Assert.True(UiDriver.Look().Control("CasinoCardUI/m_diceButton") is null, "Casino round continued into an unexpected fourth round");
        var sign = ours.CompareTo(theirs);
        Assert.Equal((BALANCE + sign * Staked(Roster.GOLD), BALANCE + sign * Staked(Roster.GEMS)), Balances);
        Assert.Equal(Key.Space, UiDriver.Find<CoreButton>("CasinoCardUI/m_exitButton").Shortcut);
        Game.Click("CasinoCardUI/m_exitButton");
    }

    private void AssertThatTheTurnIsOver()
    {
        Game.RunUntil(() =>
        {
            // After a few landings the stash is full, and is opened first.
            if (UIManager.Instance.IsOpen<StashUI>())
                BoardPlayer.PressToContinue();
            return !BoardPhase.BoardGame!.IsTurnActive;
        }, 30);
        Game.AssertInStep();
    }

    private void SetAllCurrencyBalances(int balance)
    {
        PlayerDataManager.Instance.CSRSetAllCurrencyBalances(
            balance, new SilentNetworkErrorHandler { EndPointName = "CSRSetAllCurrencyBalances" });
        Game.Settle();
    }
}
