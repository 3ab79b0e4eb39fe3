using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

public sealed class AdventureMapTests : IDisposable
{
    private const string MAP = "HomeUI/m_map", JOURNEYS = "HomeUI/journeys", DIFFICULTY = "AdventureMapUI/m_difficultyRoot";
    private const string START = "m_startBtnGroup", SWEEP = "JourneyMapNodeInspectorUI/m_instantWinButton";

    private readonly GameRig m_game = new();

    private GameSession Session => m_game.Session;
    private static List<string> Texts =>
        [.. new[] { "AdventureMapUI", "AdventureMapNodeInspectorUI", "JourneyMapNodeInspectorUI" }.SelectMany(screen => UiDriver.Look().Texts(screen))];

    private static IEnumerable<int> LitPlaces => AdventureMapUI.Current!.MapDisplay!.MapAppearance!.Tokens.Index()
        .Where(place => UnitTestHelpers.GetVariable<EffectHelper>(place.Item, "m_highlightFX") is not null).Select(place => place.Index);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void In_the_story_only_the_current_board_can_be_entered_and_map_and_hub_are_never_shown_at_once()
    {
        _ = new Traveller(m_game, boardsDone: 2);
        m_game.Click(MAP, "place4/m_tag");
        Assert.Equal(Session.AdventureMapSettings.MapNodes.Count, AdventureMapUI.Current!.MapDisplay!.MapAppearance!.Tokens.Count);
        Assert.Contains("Opens after Standing Water (Story)", Texts);
        Assert.Null(UiDriver.Look().Control(START));
        Tap(0);
        Assert.Null(UiDriver.Look().Control(START));
        Assert.DoesNotContain("A street at dusk, with all its shutters closed.", Texts);
        m_game.Press(Key.Left);
        Assert.Contains("Board 10, still folded", Texts);
        Assert.Single(Scene.All<LitTable>());

        m_game.Press(Key.Back);
        m_game.Press(Key.Back);
        Assert.Single(Scene.All<LitTable>());
        Traveller.ReachTheHub(m_game);
        m_game.Click(MAP);
        Assert.False(UIManager.Instance.IsOpen<MapNodeInspectorUI>());
        m_game.Click("place3/m_tag");
        Assert.Contains("0 of 9", Texts);
        m_game.Click(START);
        Assert.Equal(TestContent.Id("boards/standing-water"), Session.BoardGame?.BoardTID);
    }

    [Fact]
    public void A_place_without_a_board_yet_has_a_number_but_no_name()
    {
        _ = new Traveller(m_game, boardsDone: 0);
        m_game.Click(MAP);
        var place = UiDriver.Find<AdventureMapNodeUI>("place10");

        place.UpdateMode(node: null, predecessor: null, MapMode.Campaign);

        Assert.Equal(["10", ""], place.Owner.All<Label>().Select(label => label.Text));
    }

    [Theory]
    [InlineData("heroes/pip-cinderbrush", 0)]
    [InlineData("looks/models/pawn", 1)]
    public void The_player_appears_on_the_map_as_their_current_token(string look, int pieces)
    {
        _ = new Traveller(m_game, boardsDone: 1);
        m_game.Click(MAP);
        m_game.Press(Key.Back);
        Traveller.ReachTheHub(m_game);
        var id = TestContent.Id(look);
        m_game.Arrange(call =>
        {
            call.Changes.Apply(new UserSaveModification_OverrideTokenModelSet(pieces == 0 ? id : tid.NULL, default));
            if (pieces > 0)
                call.Changes.Apply(new UserSaveModification_CustomizationOptionSet(TestContent.Id("looks/slots/model"), id));
        });

        m_game.Click(MAP);

        var player = AdventureMapUI.Current!.MapDisplay!.MapAppearance!.Owner.Find("m_player")!;
        Assert.Equal((1 - pieces, pieces), (player.All<PaperFigure>().Count, player.All<LatheModel>().Count));
        if (pieces == 0)
            Assert.Equal("art/heroes/pip-cinderbrush", UnitTestHelpers.GetVariable<string>(player.All<PaperFigure>()[0], "m_figure"));
    }

    [Fact]
    public void A_finished_board_gets_its_star_and_unfolds_the_next_one_where_the_story_continues()
    {
        new Traveller(m_game, boardsDone: 0).PlayUntil<AdventureMapUI>();
        Assert.Contains("0 of 10", Texts);
        Assert.DoesNotContain(Scene.All<AdventureMapNodeUI>(), place => place.Owner.Find("m_chosen")!.IsActive);

        // A player who tries to leave now can only watch, and no request waits for an answer.
        var hasSeenStar = false;
        while (Session.BoardGame is null)
        {
            UiDriver.Press(Key.Back);
            hasSeenStar |= Texts.Contains("1 of 10");
            Assert.Equal((true, false), (UIManager.Instance.GetUI<HomeUI>() is null, UIManager.Instance.IsOpen<MapNodeInspectorUI>()));
        }
        Assert.Equal((true, TestContent.Id("boards/the-post-road")), (hasSeenStar, Session.BoardGame.BoardTID));
    }

    [Fact]
    public void A_star_that_was_not_shown_yet_waits_for_the_next_visit_to_the_map_and_the_hub_stays_usable()
    {
        _ = new Traveller(m_game, boardsDone: 1);
        AdventureMapUI.AdventureMapCompletedBoardTID = TestContent.Id("boards/candle-row");
        m_game.Enter(new HomePhase());

        UiDriver.Click(MAP);
        m_game.RunUntil(() => Texts.Contains("0 of 10"));
        m_game.RunUntil(() => Texts.Contains("1 of 10"));
    }

    [Fact]
    public void Pressing_back_while_the_star_of_a_journey_flies_leads_home_once_it_has_arrived()
    {
        var journey = Session.AdventureMapSettings.MapNodes[0].Levels[(int)MapMode.Normal].BoardTID;
        _ = new Traveller(m_game, boardsDone: 1, session => session.AddBoardState(new() { m_boardTID = journey, m_storyStepIndex = 99 }));
        AdventureMapUI.AdventureMapCompletedBoardTID = journey;
        HomePhase.GoToAdventureMapBoard(journey);
        m_game.RunUntil(() => !UiDriver.Find<CoreButton>("AdventureMapUI/m_back").IsInteractable && !UIManager.Instance.IsInTransition);

        UiDriver.Press(Key.Back);
        Assert.True(AdventureMapUI.Current!.MapDisplay!.IsAnimationRunning);

        m_game.RunUntil(UIManager.Instance.IsOpen<HomeUI>);
        Assert.Equal((true, tid.NULL), (AdventureMapUI.Current is null, AdventureMapUI.AdventureMapCompletedBoardTID));
    }

    [Fact]
    public void A_journey_can_be_played_and_then_swept_or_restarted_from_the_map()
    {
        var journey = TestContent.Id("boards/journeys/candle-row-normal");
        var player = new Traveller(m_game, boardsDone: 1);
        m_game.Click(JOURNEYS, DIFFICULTY, "AdventureMapUI/hard", "place1/m_tag");
        Assert.Contains("Opens after The Last Drawer (Normal)", Texts);
        m_game.Click(DIFFICULTY, "AdventureMapUI/normal", "place1/m_tag");
        Assert.Null(UiDriver.Look().Control(SWEEP));

        m_game.Click(START);
        player.PlayUntil<AdventureMapUI>();
        m_game.RunUntil(() => !AdventureMapUI.Current!.MapDisplay!.IsAnimationRunning);
        Assert.Contains("1 of 10", Texts);
        m_game.Click("place1/m_tag");
        m_game.Press(Key.Space); // the key that was pressed for all screens before must not restart the journey
        Assert.True(Session.HasCompletedBoard(journey));
        m_game.Click(DIFFICULTY, "AdventureMapUI/normal");
        Assert.Equal([1], LitPlaces);
        m_game.Click("place1/m_tag");

        var before = (Throws: Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY), Gold: Session.GetBalance(Roster.GOLD));
        m_game.Click(SWEEP, "SweepInspectorUI/m_sweep");
        Assert.Equal("With what lay in the Wooden Box", TextOf("RewardsUI/m_description"));
        m_game.Click("RewardsUI/m_back");
        Assert.Equal(before.Throws - 10, Session.GetBalance(AccountingHelpers.DICEROLLS_CURRENCY));
        Assert.True(Session.GetBalance(Roster.GOLD) >= before.Gold + 150);

        m_game.Click(START);
        Assert.Equal((journey, false), (Session.BoardGame?.BoardTID, Session.HasCompletedBoard(journey)));
        player.GetReadyToRoll();
        m_game.Click("ResourcesUI/m_home");
        Traveller.ReachTheHub(m_game);
        Assert.Equal(journey, Session.AdventureMapSettings.GetNextJourney(Session));
        m_game.Arrange(call => call.Session.FinishBoards(2));
        m_game.Click(JOURNEYS, "place2/m_tag", START);
        Assert.Contains("Candle Row (Normal)", TextOf("MessageBox/m_messageText"));
        m_game.Press(Key.Enter);
        Assert.Equal(TestContent.Id("boards/journeys/the-post-road-normal"), Session.BoardGame?.BoardTID);

        player.GetReadyToRoll();
        m_game.Click("ResourcesUI/m_home");
        Traveller.ReachTheHub(m_game);
        m_game.Click(JOURNEYS, "place1/m_tag", START);
        Assert.Equal((journey, journey), (Session.BoardGame?.BoardTID, Session.AdventureMapSettings.GetNextJourney(Session)));
        m_game.AssertInStep();
    }

    [Fact]
    public void A_hard_journey_that_was_begun_can_be_continued_even_if_its_requirements_are_no_longer_met()
    {
        var journey = TestContent.Id("boards/journeys/the-post-road-hard");
        _ = new Traveller(m_game, boardsDone: 2);
        m_game.Arrange(call =>
        {
            BoardSetUp.LayOut(call.Changes, journey);
            call.Session.BoardSaveData.m_currentJourneyBoard = journey;
        });

        m_game.Click(JOURNEYS, DIFFICULTY, "AdventureMapUI/hard");
        Assert.Empty(LitPlaces);

        m_game.Click("place2/m_tag", START);
        Assert.Equal(journey, Session.BoardGame?.BoardTID);
    }

    [Fact]
    public void The_note_about_the_journeys_is_visible_only_beside_the_normal_ones()
    {
        _ = new Traveller(m_game, boardsDone: 1);
        m_game.Teach("journeys");

        m_game.Click(JOURNEYS);
        Assert.True(IsTaught());
        m_game.Click(DIFFICULTY, "AdventureMapUI/hard");
        Assert.False(IsTaught());

        static bool IsTaught() => Scene.All<DialogPopup>().Count > 0;
    }

    [Fact]
    public void The_menu_of_difficulties_belongs_to_the_journeys_and_closes_with_any_click_or_the_back_key()
    {
        _ = new Traveller(m_game, boardsDone: 1);
        m_game.Click(JOURNEYS);
        AssertMenuCloses(() => Tap(0));
        m_game.Click("JourneyMapNodeInspectorUI/m_back");
        AssertMenuCloses(() => m_game.Click(DIFFICULTY));
        AssertMenuCloses(() => m_game.Click("AdventureMapUI/info", "AdventureMapInfoUI/m_back"));
        AssertMenuCloses(() => m_game.Press(Key.Back));

        m_game.Click("AdventureMapUI/m_back", MAP);
        Assert.Equal(MapMode.Campaign, AdventureMapUI.Current!.MapMode);
        Assert.Null(UiDriver.Look().Control(DIFFICULTY));

        void AssertMenuCloses(Action act)
        {
            m_game.Click(DIFFICULTY);
            Assert.NotNull(UiDriver.Look().Control("AdventureMapUI/hard"));
            act();
            Assert.Null(UiDriver.Look().Control("AdventureMapUI/hard"));
        }
    }

    /// <summary>Clicks on the place itself, not on its label.</summary>
    private void Tap(int place)
    {
        var map = AdventureMapUI.Current!.MapDisplay!.MapAppearance!;
        var point = map.Camera.WorldToScreen(map.Tokens[place].Owner.Position + new Vector3(-1, 0.5f, 1)).AsVector2();
        UiDriver.Click(new VisibleElement("", point, "", IsControl: false));
        m_game.Rest();
    }
}
