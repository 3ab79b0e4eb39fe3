using Platform.UnitTestFramework.Tools;

namespace MORV.Tests;

/// <summary>How the tiles of a board appear on the table, and how they are removed.</summary>
public sealed class BoardLayoutTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_board_that_cannot_be_built_leads_home_and_the_previous_board_is_removed()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        player.Continue();

        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(TestContent.Id("boards/low-tide"), FromCombat: true)));
        m_game.RunUntil(() => GameManager.Instance.CurrentGamePhase is HomePhase && LoadingScreen.IsHidden);

        Assert.Empty(Scene.All<AppearanceVisual>());
        Assert.Null(m_game.Session.BoardGame);
    }

    [Fact]
    public void The_tiles_fall_one_after_another_on_every_visit_even_if_the_player_presses_something()
    {
        var player = new BoardPlayer(m_game);
        player.Throw(1);
        player.Continue();
        m_game.Enter(new HomePhase());

        player.Enter();
        m_game.RunUntil(() => player.Game.CurrentBoardInstance.IsBoardLayoutChanging);
        UiDriver.Press(Key.Space);
        m_game.App.Run(0.5f);
        Assert.True(player.Game.CurrentBoardInstance.IsBoardLayoutChanging);

        player.Continue();
        player.AssertOn(1);
    }

    [Fact]
    public void A_turn_continues_even_if_the_player_has_left_the_board_while_its_tiles_fell()
    {
        var player = BoardPlayer.Before<SkillCheckUI>(m_game, "standing-water", "trial");
        player.Enter();
        m_game.RunUntil(() => player.Game.CurrentBoardInstance is { IsBoardLayoutChanging: true, Tiles.Count: > 1 });

        m_game.Enter(new HomePhase());
        Assert.Empty(Scene.All<AppearanceVisual>());
        m_game.AssertInStep();

        player.Enter();
        player.Await<SkillCheckUI>();
        player.Continue();
        m_game.AssertInStep();
    }

    [Fact]
    public void After_a_battle_the_board_is_complete_when_the_loading_screen_disappears()
    {
        var player = new BoardPlayer(m_game);
        player.Continue();
        var boardTID = player.Game.BoardTID;
        m_game.Enter(new HomePhase());

        GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID, FromCombat: true)));
        m_game.RunUntil(() => LoadingScreen.IsShown);
        m_game.RunUntil(() => !LoadingScreen.IsShown);

        Assert.NotNull(player.Game.Visual!.Token);
        Assert.Equal("A Light in the Window", TextOf("m_storyGoal/m_titleText"));
        Assert.True(UiDriver.Find<SceneObject>("ResourcesUI/m_defaultPanel").IsActiveInScene);
    }

    [Fact]
    public void The_tiles_of_a_board_fall_one_by_one_and_the_layout_counts_as_changing_until_the_last_has_landed()
    {
        var player = new BoardPlayer(m_game);
        var board = player.Game.CurrentBoardInstance;
        m_game.RunUntil(() => board.IsBoardLayoutChanging);
        var start = Clock.Now;

        m_game.RunUntil(() => !board.IsBoardLayoutChanging);

        var settings = m_game.Session.BoardSettings;
        Assert.Equal(10 * settings.DefaultTileFallDuration + 10 * settings.FastTileFallDuration, Clock.Now - start, 0.5);
        Assert.Equal(20, board.Tiles.Count);
        Assert.NotNull(player.Game.Visual!.Token);
    }

    [Fact]
    public void A_tile_that_the_next_story_step_does_not_have_disappears_at_once()
    {
        var player = new BoardPlayer(m_game);
        player.Continue();
        var board = player.Game.CurrentBoardInstance;
        var tile = board.FindTileByIndex(10)!;
        UnitTestHelpers.GetVariable<List<int>>(board.Template.GetStoryStep(1), "m_tiles")[10] = tid.NULL;

        new SwitchLayoutStep(1, player.Game.SaveData.GetDeckInitInfo()).StartStep(player.Game);
        Assert.Null(player.Game.Visual!.Of(tile));

        m_game.RunUntil(() => !board.IsBoardLayoutChanging);
        Assert.Equal(19, board.Tiles.Count);
    }

    [Fact]
    public void A_tile_that_changes_keeps_the_mark_of_a_side_quest()
    {
        var player = new BoardPlayer(m_game, state => state.m_storyStepIndex = 3);
        player.Continue();
        var board = player.Game.CurrentBoardInstance;
        var tile = board.Tiles.First(tile => board.GetSideQuestFX(tile) != tid.NULL);
        var marks = CountEffects();

        tile.ReplaceTemplate(tile.Template, tile.Function);

        Assert.Equal(marks, CountEffects());

        int CountEffects() => player.Game.Visual!.Of(tile)!.Owner.All<EffectHelper>().Count;
    }

    [Fact]
    public void The_ferry_stays_at_the_island_to_which_it_has_carried_the_token()
    {
        var board = new BoardPlayer(m_game, board: "low-tide").Game.Visual!;
        var near = Ferry();

        board.UpdateDisplayForTeleportToTile(18);
        Assert.True(Ferry() > near);
        board.UpdateDisplayForTeleportToTile(10);
        Assert.Equal(near, Ferry());

        float Ferry() => Assert.Single(Scene.All<LandscapeObject>()).Owner.Position.X;
    }
}
