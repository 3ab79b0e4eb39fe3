namespace MORV.Tests;

public sealed class AdventureMapTests : IDisposable
{
    private const string MAP = "HomeUI/m_map/m_button", START = "AdventureMapUI/m_start", SWEEP = "AdventureMapUI/m_instantWinButton";

    private readonly GameRig m_game = new();

    private GameSession Session => m_game.Session;
    private static List<string> Texts => Hand.Look().Texts("AdventureMapUI");

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Only_the_board_in_play_can_be_entered_in_the_story_and_map_and_hub_each_clear_their_table()
    {
        _ = new Traveller(m_game, boardsDone: 2);
        m_game.Click(MAP, "AdventureMapUI/place4/m_tag");
        Assert.Contains("Opens after Standing Water (Story)", Texts);
        Assert.Null(Hand.Look().Control(START));
        m_game.Click("AdventureMapUI/place1/m_reach");
        Assert.Null(Hand.Look().Control(START));
        m_game.Press(Key.Left);
        Assert.Contains("Board 10, still folded", Texts);
        Assert.Single(Scene.All<LitTable>());

        m_game.Press(Key.Back);
        Assert.Single(Scene.All<LitTable>());
        m_game.Click(MAP, START);
        Assert.Equal(TestContent.Id("boards/standing-water"), Session.BoardGame?.BoardTID);
    }

    [Fact]
    public void A_finished_board_gets_its_star_and_unfolds_the_next_on_which_the_story_goes_on()
    {
        new Traveller(m_game, boardsDone: 0).PlayUntil<AdventureMapUI>();
        Assert.Contains("0 of 10", Texts);

        Hand.Press(Key.Back);
        m_game.RunUntil(() => Texts.Contains("1 of 10") && Texts.Contains("Board 2, step 1 of 8"));
        m_game.RunUntil(() => Session.BoardGame?.BoardTID == TestContent.Id("boards/the-post-road"));
    }

    [Fact]
    public void A_journey_is_walked_swept_and_begun_anew_from_the_map()
    {
        var journey = TestContent.Id("boards/journeys/candle-row-normal");
        var player = new Traveller(m_game, boardsDone: 1);
        m_game.Click(MAP, "AdventureMapUI/hard");
        Assert.Contains("Opens after Candle Row (Normal)", Texts);
        m_game.Click("AdventureMapUI/normal");
        Assert.Null(Hand.Look().Control(SWEEP));

        m_game.Click(START);
        player.PlayUntil<AdventureMapUI>();
        m_game.RunUntil(() => !UIManager.Instance.GetUI<AdventureMapUI>()!.IsAnimationRunning);
        Assert.Contains("1 of 10", Texts);

        var before = (Throws: Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY), Gold: Session.GetBalance(Roster.GOLD));
        m_game.Click(SWEEP, "SweepInspectorUI/m_sweep", "RewardsUI/m_back");
        Assert.Equal(before.Throws - 10, Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY));
        Assert.True(Session.GetBalance(Roster.GOLD) >= before.Gold + 600);

        m_game.Click(START);
        Assert.Equal((journey, false), (Session.BoardGame?.BoardTID, Session.HasCompletedBoard(journey)));
        player.TakeSeat();
        m_game.Click("ResourcesUI/m_home", MAP, "AdventureMapUI/hard", START);
        Assert.Contains("Candle Row (Normal)", TextOf("MessageBox/m_messageText"));
        m_game.Press(Key.Enter);
        Assert.Equal(TestContent.Id("boards/journeys/candle-row-hard"), Session.BoardGame?.BoardTID);
        m_game.AssertInStep();
    }
}
