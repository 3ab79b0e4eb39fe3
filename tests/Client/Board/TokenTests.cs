using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

/// <summary>Where the token moves on screen, and what stops it or asks the player on the way.</summary>
public sealed class TokenTests : IDisposable
{
    private const string THROWS = "ZL-MORV2-BASIC-3";

    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData(20)]
    [InlineData(79)] // more than regenerate by themselves
    public void The_home_tile_returns_the_roll_and_shows_its_flight_once(int throws)
    {
        m_game.Arrange(call => call.Changes.Apply(new CurrencyModification_LoadFromStorage { ID = THROWS, Balance = throws }));
        var player = new BoardPlayer(m_game, board => board.m_playerTileIndex = 19);
        player.Continue();
        var flown = 0;
        m_game.Session.OnAmountTravels += (sku, _, amount) => flown += sku == THROWS ? amount : 0;

        player.Throw(1);
        player.Continue();

        player.AssertOn(0);
        Assert.Equal((throws, 1), (m_game.Session.GetBalance(THROWS), flown));
    }

    [Fact]
    public void A_gate_ends_the_walk_and_its_fight_leads_back_to_the_next_quest()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(6);
        player.Continue();
        player.AssertOn(3);
        Assert.DoesNotContain(UiDriver.Look(), sight => sight.Is("m_cost/m_costText"));

        // A player who backs out finds the fight still on offer, with the team unchanged.
        var events = new List<bool>();
        BoardHUDUI.OnHasPendingUI += events.Add;
        UiDriver.Click("BoardHUDUI/m_rollButton");
        player.Await<CharacterSelectionUI>();
        m_game.Click("CharacterSelectionUI/maud-lanternhand", "CharacterSelectionUI/place-4");
        UiDriver.Press(Key.Back);
        m_game.App.Run(1);
        Assert.Equal(BaseCamera.CameraState.Free, player.Game.Visual!.Camera.State);
        UiDriver.Click("BoardHUDUI/m_rollButton");
        player.Await<CharacterSelectionUI>();
        Assert.Equal([false, true, false], events);
        Assert.NotNull(UiDriver.Look().Control("CharacterSelectionUI/place-0"));
        UiDriver.Click("CharacterSelectionUI/m_fight");
        m_game.RunUntil(() => GameManager.Instance is { CurrentGamePhase: CombatPhase, PhaseIsUpdating: true });
        ((CombatPhase)GameManager.Instance.CurrentGamePhase!).Combat!.SetAutoPlay(true);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>(), 300);
        m_game.App.Run(3);
        m_game.Click("CombatSummaryUI/m_back");
        UiDriver.Click("RewardsUI/m_back");
        player.Await<StoryGoalInfoUI>();

        // The XP is shown after the next quest was offered.
        UiDriver.Press(Key.Space);
        m_game.App.Run(1);
        player.Await<StoryGoalInfoUI>();
        Assert.False(PlayerPanel.Animating);
        player.Continue();

        player.AssertOn(3);
        Assert.False(player.HUD.HasPendingUI);
        Assert.Equal("Who Shut the Doors?", TextOf("m_storyGoal/m_titleText"));
        Assert.Equal(7, Assert.Single(Scene.All<TileAppearanceVisual>(), tile => tile.FaceOffOpponent is not null).Tile.TileIndex);
        Assert.Equal(20, Scene.All<TileAppearanceVisual>().Count);
        Assert.Equal(2, Scene.All<PaperFigure>().Count);
    }

    [Theory]
    [InlineData(Key.W, 25)]
    [InlineData(Key.A, 22)]
    public void A_turnstile_asks_for_the_way_and_the_rest_of_the_move_follows_it(Key way, int tile)
    {
        var player = new BoardPlayer(m_game, board => board.m_playerTileIndex = 19, "standing-water");
        player.Throw(3);
        player.Await<TurnstileArrowsUI>();
        Assert.Equal(BaseCamera.CameraState.Free, player.Game.Visual!.Camera.State);

        UiDriver.Press(way);
        player.Continue();

        player.AssertOn(tile);
        Assert.Equal(BaseCamera.CameraState.Free, player.Game.Visual!.Camera.State);
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(3, false)]
    [InlineData(1, false)] // the throw ends on the ferry, so declining must not move the token
    public void A_ferry_is_taken_only_when_the_player_agrees(int pips, bool crosses)
    {
        var player = new BoardPlayer(m_game, board => board.m_playerTileIndex = 9, "low-tide");
        player.Throw(pips);
        m_game.RunUntil(() => player.Game.Visual!.Token!.IsMoving);
        Assert.Equal(pips == 1, player.Game.Visual!.Goal is not null); // otherwise the answer decides where the move ends
        player.Await<TeleportConfirmationUI>();
        var farShore = ((TeleportTileFunction)player.Game.PlayerToken.CurrentTile!.Function!).m_destinationTileIndex;

        UiDriver.Press(crosses ? Key.Enter : Key.Back);
        player.Continue();

        player.AssertOn(crosses ? farShore : 9 + pips);
    }

    [Theory]
    [InlineData(1280, 720, false)]
    [InlineData(1280, 720, true)]
    [InlineData(1024, 768, false)]
    public void The_total_of_a_throw_floats_up_from_the_dice_without_covering_them(int width, int height, bool isClose)
    {
        m_game.App.Resize(new(width, height));
        m_game.App.Run(0.1f);
        var player = new BoardPlayer(m_game);
        player.Continue();
        var camera = player.Game.Visual!.Camera;
        if (isClose)
            camera.CurrentFOVLevel = camera.FOVMin;

        player.Throw(4);
        m_game.RunUntil(() => Scene.All<FloatTextUI>().Exists(static text => text.Owner.GetBelow<Label>()!.Text == "4"));

        var total = UiDriver.Look().Last(static sight => sight.Text == "4").Middle;
        var die = DiceVisualizationManager.Instance.PrimaryVisualization!.Dice[0].Owner;
        var farEdge = camera.WorldToScreen(die.Position + die.LocalScale.X / 2 * new Vector3(0, 1, 1));
        var halfNumber = 40 * Math.Min(width / 1280f, height / 720f);
        Assert.True(total.Y - halfNumber > farEdge.Y);
    }

    [Fact]
    public void The_name_of_the_destination_does_not_cover_the_total()
    {
        var player = new BoardPlayer(m_game, state => state.m_playerTileIndex = 3, "the-post-road");
        player.Continue();
        var camera = player.Game.Visual!.Camera;
        camera.CurrentFOVLevel = camera.FOVMin;

        player.Throw(1);
        m_game.RunUntil(() => Scene.All<FloatTextUI>().Exists(static text => text.Owner.GetBelow<Label>()!.Text == "1"));
        m_game.App.Run(0.3f);

        var total = Scene.All<FloatTextUI>().Find(static text => text.Owner.GetBelow<Label>()!.Text == "1")!;
        Assert.False(Overlap(UiDriver.Find<Label>("m_tileTag/m_nameText").Owner.Box!, total.Owner.GetBelow<Label>()!.Owner.Box!));
    }

    [Theory]
    [InlineData("standing-water", 19)] // a turnstile
    [InlineData("low-tide", 9)] // a ferry
    public void A_question_during_a_move_hides_no_buttons(string board, int tile)
    {
        var player = new BoardPlayer(m_game, state => state.m_playerTileIndex = tile, board);
        player.Throw(3);
        m_game.RunUntil(() => UIManager.Instance.IsOpen<TurnstileArrowsUI>() || UIManager.Instance.IsOpen<TeleportConfirmationUI>());
        m_game.App.Run(1);

        var question = UIManager.Instance.GetUI<TurnstileArrowsUI>()?.Owner ?? UIManager.Instance.GetUI<TeleportConfirmationUI>()!.Owner;
        var hud = player.HUD.Owner;
        Assert.All(question.All<Label>(), label => Assert.DoesNotContain(
            hud.All<CoreButton>(), button => button.Owner.IsActiveInScene && Overlap(button.Owner.Box!, label.Owner.Box!)));
    }

    [Theory]
    [InlineData("low-tide", 10, "Carries you across, if you like.")]
    [InlineData("the-toy-cupboard", 28, "Carries you off without asking. The rest of the throw stays behind.")]
    [InlineData("candle-row", 3, "Every walk ends here until the fight is won.")] // the first gate, which the text calls a foe
    public void A_tile_says_what_happens_to_a_move_that_reaches_it(string board, int tile, string words)
    {
        var player = new BoardPlayer(m_game, state => state.m_playerTileIndex = tile - 1, board);
        player.Continue();
        var visual = player.Game.Visual!;
        var place = visual.Of(player.Game.CurrentBoardInstance.FindTileByIndex(tile))!.Owner.Position;

        Input.Feed(new InputEvent(Key.None, false, visual.Camera.WorldToScreen(place).AsVector2()));
        m_game.App.Run(0.1f);

        Assert.Equal(words, TextOf("m_tileTag/m_descriptionText"));
    }

    [Fact]
    public void A_stretch_of_the_board_can_have_its_own_token()
    {
        var slate = TestContent.Id("visuals/tokens/slate");
        var player = new BoardPlayer(m_game);
        player.Continue();
        var board = player.Game.Visual!;
        var usual = board.TokenLook;
        UnitTestHelpers.GetVariable<List<BoardTokenOverride>>(player.Game.CurrentBoardInstance.Template, "m_playerTokenOverrideSettings")
            .Add(new() { m_overrideTokenTID = slate, m_overrideFromTileIndex = 1, m_overrideToTileIndex = 1 });

        player.Throw(1);
        player.Continue();
        player.AssertOn(1);
        Assert.Equal(slate, board.TokenLook.TokenTID);

        player.Throw(1);
        player.Continue();
        player.AssertOn(2);
        Assert.Equal(usual, board.TokenLook);
    }

    [Fact]
    public void A_move_that_is_interrupted_by_quitting_is_repeated_at_no_extra_cost()
    {
        var player = new BoardPlayer(m_game);
        var throws = m_game.Session.GetBalance(THROWS);
        player.Throw(2);
        m_game.RunUntil(() => player.Tile == 1);

        m_game.Restart();
        player.Enter();
        player.Continue();

        player.AssertOn(2);
        Assert.Equal(throws - 1, m_game.Session.GetBalance(THROWS));
    }

    [Fact]
    public void The_token_moves_to_the_middle_of_its_tile_when_the_enemy_beside_it_has_fallen()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(6);
        player.Continue();
        var tile = player.Game.PlayerToken.CurrentTile!;
        var token = player.Game.Visual!.Token!;
        Assert.InRange(Aside(), 0.3f, 0.4f);

        player.Game.ResolveTile(tile.TileIndex, isSuccess: true);
        m_game.App.Run(1);

        Assert.InRange(Aside(), 0, 0.01f);

        float Aside() => MathF.Abs(token.Owner.Position.X - player.Game.Visual!.Of(tile)!.Owner.Position.X);
    }

    [Fact]
    public void The_token_faces_the_way_it_moves_and_never_turns_edge_on()
    {
        var player = new BoardPlayer(m_game, board =>
        {
            board.m_storyStepIndex = 5;
            board.m_playerTileIndex = 4;
        });
        player.Throw(6);
        var token = player.Game.Visual!.Token!;
        var leastSeen = 1f;

        m_game.RunUntil(() =>
        {
            leastSeen = Math.Min(leastSeen, -Print().Z);
            return player.Tile == 7 && !token.IsMoving;
        });

        Assert.True(leastSeen > 0.95f);
        Assert.Equal(
            Math.Sign(player.Game.Visual!.NextOf(player.Game.PlayerToken.CurrentTile)!.Owner.Position.X - token.Owner.Position.X), Math.Sign(Print().X));

        Vector3 Print() => Vector3.Transform(-Vector3.UnitZ, token.Owner.Rotation);
    }

    private static bool Overlap(Box one, Box other)
    {
        Span<Vector3> a = stackalloc Vector3[4];
        Span<Vector3> b = stackalloc Vector3[4];
        one.WorldCorners(a);
        other.WorldCorners(b);
        return a[0].X < b[2].X && b[0].X < a[2].X && a[0].Y < b[2].Y && b[0].Y < a[2].Y;
    }
}
