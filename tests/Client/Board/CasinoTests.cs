using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

[Trait("Category", "Casino")]
public sealed class CasinoTests() : MORVPlayModeTestFixture(TIME_SCALE)
{
    private const float TIME_SCALE = 2;

    /// <summary>Four tiles from its start lies a wager.</summary>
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
        Assert.Null(Hand.Look().Control("CasinoCardUI/m_antePuchaseButton"));

        Game.Click("CasinoCardUI/m_upgradeDisabledButton");
        Assert.True(UIManager.Instance.IsOpen<NotEnoughCurrencyUI>());
        Game.Press(Key.Back);
        Game.Press(Key.Back);
        AssertThatTheTurnIsOver();
    }

    [Fact(DisplayName = "Verifies that gold and gems remain constant after landing on casino tile and declining to gamble.")]
    public void TestCasinoCardCanAffordButDeclineToPlay()
    {
        ResetAndLoadBoard(BOARD);
        SetAllCurrencyBalances(BALANCE);
        MovePlayerToken(TILES);
        Await<CasinoCardUI>();
        Assert.Null(Hand.Look().Control("CasinoCardUI/m_upgradeDisabledButton"));

        Game.Click("CasinoCardUI/m_exitButton");
        Assert.Equal((BALANCE, BALANCE), Balances);
        AssertThatTheTurnIsOver();
    }

    /// <param name="gain">Null: a tie, so the dice are thrown again.</param>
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
    public void Who_ties_to_the_end_reads_that_it_is_over_and_whose_the_stake_is()
    {
        ResetAndLoadBoard(BOARD);
        SetAllCurrencyBalances(BALANCE);
        MovePlayerToken(TILES);
        Await<CasinoCardUI>();
        BoardPlayer.Fix(Game, 3, 3);
        Game.Click("CasinoCardUI/m_antePuchaseButton");

        // Of several rounds only the first can be decided beforehand.
        var answer = UnitTestHelpers.GetVariable<ResolveCasinoCardResponseMessage>(UIManager.Instance.GetUI<CasinoCardUI>(), "m_answer");
        answer.PlayerRolls.RemoveRange(1, answer.PlayerRolls.Count - 1);
        Game.Click("CasinoCardUI/m_diceButton");
        Game.RunUntil(() => Hand.Look().Control("CasinoCardUI/m_exitButton") is not null, 20);

        Assert.Contains(
            "The same. Both dice look at you. They decide nothing more today: your stake is yours again.", Hand.Look().Texts("CasinoCardUI"));
    }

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

    /// <summary>Plays the wager that is open to its end: the balance follows the dice, and not before they have been seen.</summary>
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
            Assert.Null(Hand.Look().Control("CasinoCardUI/m_exitButton"));
            Assert.Equal((BALANCE, BALANCE), Balances);
            Hand.Click("CasinoCardUI/m_diceButton");
            Game.RunUntil(() => Hand.Look().Control("CasinoCardUI/m_diceButton") is not null
                || Hand.Look().Control("CasinoCardUI/m_exitButton") is not null, 20);

            // The gambler throws on the left.
            var dice = GetAllComponentsByType<DieAppearanceVisual>().OrderBy(die => die.Owner.Position.X).ToList();
            Assert.Equal(2, dice.Count);
            (theirs, ours) = (dice[0].RollOutcome!.FaceIndex, dice[1].RollOutcome!.FaceIndex);
        }
        while (++round < MOST_ROUNDS && theirs == ours);

        // A tie in the last round costs nothing.
        Assert.True(Hand.Look().Control("CasinoCardUI/m_diceButton") is null, "Casino round continued into an unexpected fourth round");
        var sign = ours.CompareTo(theirs);
        Assert.Equal((BALANCE + sign * Staked(Roster.GOLD), BALANCE + sign * Staked(Roster.GEMS)), Balances);
        Assert.Equal("primary", Hand.The<CoreButton>("CasinoCardUI/m_exitButton").Style);
        Game.Click("CasinoCardUI/m_exitButton");
    }

    private void AssertThatTheTurnIsOver()
    {
        Game.RunUntil(() =>
        {
            // Every few landings fill the drawer, which is then opened first.
            if (UIManager.Instance.IsOpen<StashUI>())
                BoardPlayer.GetOn();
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
