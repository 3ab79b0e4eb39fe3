namespace MORV.Tests;

/// <summary>The camera of each board of the campaign, as a player moves it.</summary>
public sealed class BoardCameraTests : IDisposable
{
    private const int MOUSE = 0, FINGER = 1, THUMB = 2;

    private static readonly Vector2 sm_middle = new(640, 380);

    private readonly GameRig m_game = new();

    private BaseCamera m_camera = null!;
    private Rect m_whole;

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("candle-row")]
    [InlineData("the-post-road")]
    [InlineData("standing-water")]
    [InlineData("low-tide")]
    [InlineData("the-kiln-hills")]
    [InlineData("the-toy-cupboard")]
    [InlineData("the-court-of-hedges")]
    [InlineData("the-wandering-hills")]
    [InlineData("the-stopped-clock")]
    [InlineData("the-last-drawer")]
    public void Mouse_wheel_and_fingers_move_the_view_and_never_lose_the_board(string board)
    {
        var player = new BoardPlayer(m_game, board: board);
        player.Continue();
        m_camera = player.Game.Visual!.Camera;
        m_whole = m_camera.VisibleArea();
        Assert.Equal(BaseCamera.CameraState.Free, m_camera.State);

        Input.Feed(new InputEvent(Key.None, false, sm_middle));
        Input.Feed(new InputEvent(Key.None, false, sm_middle, Wheel: 20));
        AssertRestsAt(m_camera.FOVMin);
        foreach (var (pointer, way) in new (int, Vector2)[] { (MOUSE, new(600, 0)), (FINGER, new(-600, 0)), (FINGER, new(0, -300)) })
        {
            var before = m_camera.GetCameraCenterPosition();
            Drag((pointer, sm_middle, way));
            AssertRestsAt(m_camera.FOVMin);
            var moved = m_camera.GetCameraCenterPosition() - before;
            Assert.True(Vector2.Dot(new(moved.X, moved.Z), Vector2.Normalize(way)) < -1, $"{way} moved it by {moved}");
        }

        Drag((FINGER, sm_middle - new Vector2(220, 0), new(200, 0)), (THUMB, sm_middle + new Vector2(220, 0), new(-200, 0)));
        AssertRestsAt(m_camera.FOVMax);
        Drag((FINGER, sm_middle - new Vector2(20, 0), new(-220, 0)), (THUMB, sm_middle + new Vector2(20, 0), new(220, 0)));
        AssertRestsAt(m_camera.FOVMin);

        // A throw brings the camera back to the token, and keeps it there.
        var token = player.Game.Visual!.Token!;
        BoardPlayer.Fix(m_game, 1);
        UiDriver.Press(Key.Space);
        m_game.RunUntil(() => token.IsMoving);
        m_game.App.Run(0.2f);
        var centred = m_camera.CalculateCameraPositionCenteredOnScrollTarget(token.Owner.Position);
        Assert.Equal(0, Vector3.Distance(centred, m_camera.GetCameraMoveAnchorPosition()), 0.3f);
        Assert.True(m_camera.IsPointVisible(token.Owner.Position));
        AssertWithin(0.01f);
    }

    [Theory]
    [InlineData("candle-row", 0, 1280, 720)]
    [InlineData("the-post-road", 0, 1280, 720)]
    [InlineData("standing-water", 0, 1280, 720)]
    [InlineData("low-tide", 0, 1280, 720)]
    [InlineData("the-kiln-hills", 0, 1280, 720)]
    [InlineData("the-stopped-clock", 0, 1280, 720)]
    [InlineData("the-court-of-hedges", 0, 1280, 720)]
    [InlineData("the-wandering-hills", 1, 1280, 720)]
    [InlineData("the-toy-cupboard", 3, 1024, 768)]
    [InlineData("the-last-drawer", 0, 1680, 720)]
    public void Quests_and_buttons_hide_neither_tiles_nor_the_token_nor_the_dice(string board, int step, int width, int height)
    {
        m_game.App.Resize(new(width, height));
        m_game.App.Run(0.1f);
        var player = new BoardPlayer(m_game, state => state.m_storyStepIndex = step, board);
        player.Continue();

        var visual = player.Game.Visual!;
        List<Box> covers = [.. player.HUD.Owner.All<QuestPanel>().Select(panel => panel.Owner.Box!),
            .. player.HUD.Owner.All<CoreButton>().Select(button => button.Owner.Box!)];
        Assert.All(player.Game.CurrentBoardInstance.Tiles, tile =>
        {
            var place = visual.Of(tile)!.Owner.Position;
            Assert.DoesNotContain(covers, cover => cover.Owner.IsActiveInScene
                && (cover.Contains(visual.Camera.WorldToScreen(place).AsVector2())
                    || cover.Contains(visual.Camera.WorldToScreen(place + Vector3.UnitY).AsVector2())));
        });
        Assert.DoesNotContain(covers, cover => cover.Owner.IsActiveInScene
            && cover.Contains(visual.Camera.WorldToScreen(visual.DicePosition).AsVector2()));
    }

    [Theory]
    [InlineData(1024, 768, false)]
    [InlineData(1024, 768, true)]
    [InlineData(1280, 720, false)]
    [InlineData(1280, 720, true)]
    public void A_close_view_of_a_gate_leaves_no_gate_behind_the_buttons(int width, int height, bool isLagoon)
    {
        m_game.App.Resize(new(width, height));
        (isLagoon ? (IShot)new LagoonBoardShot() : new TwilightBoardShot()).Show(m_game);
        var visual = m_game.Session.BoardGame!.Visual!;
        var gates = m_game.Session.BoardGame!.CurrentBoardInstance.Tiles.Where(tile => tile.HasActiveBlockade).Select(tile => visual.Of(tile)!).ToList();
        Assert.True(gates.Count > 2);

        foreach (var gate in gates)
        {
            var (place, zoom) = visual.FindViewOfGate(gate, 34);
            visual.Camera.SetCameraMoveAnchorPosition(place, resetPan: true);
            visual.Camera.CurrentFOVLevel = zoom;
            Assert.True(zoom < visual.Camera.FOVMax);
            Assert.True(visual.Camera.IsPointVisible(gate.Owner.Position + Vector3.UnitY));
            foreach (var point in (ReadOnlySpan<Vector3>)[new(0, 0.7f, 0), new(-0.5f, 1.36f, 0.4f), new(0, 1.36f, 0.4f), new(0.5f, 1.36f, 0.4f)])
                Assert.All(gates, other => Assert.False(IsBehindButtons(visual.Camera.WorldToScreen(other.Owner.Position + point).AsVector2())));
        }
    }

    [Fact]
    public void The_camera_zooms_in_on_a_gate_when_the_token_has_reached_it()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(6);
        player.Continue();
        m_camera = player.Game.Visual!.Camera;
        Assert.True(player.HUD.HasPendingUI);
        Assert.Equal(m_game.Session.BoardSettings.EncounterBlockadeZoomFOV, m_camera.CurrentFOVLevel, 0.1f);
        Assert.True(m_camera.IsPointVisible(player.Game.Visual!.Token!.Top.Position));
    }

    [Theory]
    [InlineData("candle-row", 1, 3, 4)] // to a gate
    [InlineData("candle-row", 3, 12, 4)] // to the marked tile, from the right
    [InlineData("candle-row", 2, 8, 2)] // to a tile in the corner, with room only below it
    [InlineData("low-tide", 0, 13, 1)] // one step up the road, with no room between it and the quests
    public void The_tag_of_the_goal_never_covers_the_moving_token(string board, int step, int tile, int pips)
    {
        var player = new BoardPlayer(m_game, state =>
        {
            state.m_storyStepIndex = step;
            state.m_playerTileIndex = tile;
        }, board);
        player.Throw(pips);
        var token = player.Game.Visual!.Token!;
        var tag = Scene.All<TileTag>().Single().Owner.Find("m_attached")!;
        m_camera = player.Game.Visual!.Camera;
        var seen = 0;

        m_game.RunUntil(() =>
        {
            if (tag is { IsActiveInScene: true, Box.Alpha: > 0 })
            {
                seen++;
                Assert.False(tag.Box!.Contains(m_camera.WorldToScreen(token.Owner.Position + Vector3.UnitY).AsVector2()));
            }
            return player.Tile == tile + pips && !token.IsMoving;
        });

        Assert.True(seen > 0);
    }

    [Theory]
    [InlineData("candle-row", 4)]
    [InlineData("candle-row", 12)]
    [InlineData("low-tide", 12)]
    [InlineData("low-tide", 14)]
    public void The_tag_of_a_tile_is_attached_to_it_and_never_covers_the_token(string board, int tile)
    {
        var player = new BoardPlayer(m_game, state => state.m_playerTileIndex = tile, board);
        player.Continue();
        var visual = player.Game.Visual!;
        var tag = Scene.All<TileTag>().Single().Owner.Find("m_attached")!;

        for (var hovered = tile - 2; hovered <= tile + 2; hovered++)
        {
            var place = visual.Of(player.Game.CurrentBoardInstance.FindTileByIndex(hovered))!.Owner.Position;
            Input.Feed(new InputEvent(Key.None, false, visual.Camera.WorldToScreen(place).AsVector2()));
            m_game.App.Run(0.1f);
            Assert.True(tag is { IsActiveInScene: true, Box.Alpha: > 0 }, $"{hovered}");
            var corners = new Vector3[4];
            tag.Box!.WorldCorners(corners);
            var sides = Array.ConvertAll(corners, corner => CameraHelpers.CameraOf(tag)!.ToScreen(corner).X);
            // If the tile is behind the token, the tag is beside the token.
            Assert.InRange(Input.MousePosition.X, sides.Min() - 70, sides.Max() + 70);
            foreach (var height in (ReadOnlySpan<float>)[0.2f, 0.7f, 1.2f])
                Assert.False(tag.Box!.Contains(visual.Camera.WorldToScreen(visual.Token!.Owner.Position + new Vector3(0, height, 0)).AsVector2()), $"{hovered}");
        }
    }

    [Theory]
    [InlineData("candle-row", 0, 0, 0.2f, true)]
    [InlineData("candle-row", 0, 0, 0.8f, true)]
    [InlineData("candle-row", 0, 0.7f, 0.8f, false)]
    [InlineData("low-tide", 7, 0.42f, 0.5f, true)] // a wide enemy
    public void Pointing_at_an_enemy_shows_the_tag_of_its_tile(string board, int step, float aside, float height, bool isSeen)
    {
        var player = new BoardPlayer(m_game, state => state.m_storyStepIndex = step, board);
        player.Continue();
        var visual = player.Game.Visual!;
        var gate = Scene.All<TileAppearanceVisual>().First(tile => tile.FaceOffOpponent is not null);

        var point = gate.FaceOffOpponent!.Owner.Position + new Vector3(aside, height, 0);

        Assert.Equal(isSeen, visual.TileAt(visual.Camera.WorldToScreen(point).AsVector2()) == gate);
    }

    [Fact]
    public void The_tag_of_a_tile_never_covers_the_buttons()
    {
        new BoardPlayer(m_game).Continue();
        m_camera = m_game.Session.BoardGame!.Visual!.Camera;
        Input.Feed(new InputEvent(Key.None, false, sm_middle));
        Input.Feed(new InputEvent(Key.None, false, sm_middle, Wheel: 20));
        m_game.App.Run(1);
        var note = Scene.All<TileTag>().Single().Owner.Find("m_attached")!;
        var seen = 0;
        for (var x = 20; x < 1280; x += 30)
        {
            for (var y = 10; y < 720; y += 20)
            {
                Input.Feed(new InputEvent(Key.None, false, new(x, y)));
                m_game.App.Run(1 / 60f);
                if (note is not { IsActive: true, Box.Alpha: > 0 })
                    continue;
                seen++;
                var corners = new Vector3[4];
                note.Box!.WorldCorners(corners);
                Assert.DoesNotContain(corners, corner => IsBehindButtons(CameraHelpers.CameraOf(note)!.ToScreen(corner).AsVector2()));
            }
        }
        Assert.True(seen > 100, $"{seen}");
    }

    [Fact]
    public void The_tags_of_the_map_stay_on_their_places_when_the_player_zooms_in()
    {
        m_game.Enter(new HomePhase());
        AdventureMapUI.OpenUI(tid.NULL);
        m_game.App.Run(2);
        var tag = Scene.All<AdventureMapNodeUI>()[1];
        m_camera = tag.Camera!;
        m_whole = tag.Camera!.VisibleArea();
        var before = tag.Owner.Box!.AnchoredPosition;

        Input.Feed(new InputEvent(Key.None, false, new(780, 420)));
        Input.Feed(new InputEvent(Key.None, false, new(780, 420), Wheel: 20));
        AssertRestsAt(m_camera.FOVMin);

        var grown = MathF.Tan(float.DegreesToRadians(m_camera.FOVMax) / 2) / MathF.Tan(float.DegreesToRadians(m_camera.FOVMin) / 2);
        Assert.Equal(before.Y * grown, tag.Owner.Box.AnchoredPosition.Y, 1f);
    }

    private static bool IsBehindButtons(Vector2 point)
    {
        List<UiHit> hits = [];
        Ui.HitsAt(point, hits);
        return hits.Exists(hit => hit.Object.GetAbove<BoardHUDUI>() is not null);
    }

    private void Drag(params (int Id, Vector2 From, Vector2 Way)[] pointers)
    {
        const int STEPS = 30;
        for (var step = 0; step <= STEPS; step++)
        {
            foreach (var (id, from, way) in pointers)
                Input.Feed(new InputEvent(step % STEPS == 0 ? Key.Mouse0 : Key.None, step == 0, from + way * step / STEPS, PointerId: id));
            m_game.App.Frame(1 / 60f);
            AssertWithin(2);
        }
    }

    private void AssertRestsAt(float level)
    {
        m_game.App.Run(2);
        Assert.Equal(level, m_camera.CurrentFOVLevel, 0.01f);
        Assert.False(m_camera.IsPanning);
        AssertWithin(0.02f);
    }

    private void AssertWithin(float slack)
    {
        var view = m_camera.VisibleArea();
        Assert.InRange(view.X, m_whole.X - slack, m_whole.X + m_whole.Width - view.Width + slack);
        Assert.InRange(view.Y, m_whole.Y - slack, m_whole.Y + m_whole.Height - view.Height + slack);
    }
}
