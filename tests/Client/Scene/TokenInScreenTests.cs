namespace MORV.Tests;

public sealed class TokenInScreenTests
{
    [Fact]
    public void The_token_of_a_finished_board_returns_its_rig_even_if_its_scene_is_unloaded()
    {
        using var game = new GameRig();
        new BoardPlayer(game, board => board.m_storyStepIndex = 6).Await<BoardCompleteUI>();
        game.Rest();
        Assert.IsType<BoardTokenAppearanceVisual>(Assert.Single(Scene.All<CharacterRenderPanel>()).Visual);

        game.Click("BoardCompleteUI/m_back");
        game.App.Run(5);

        Assert.Equal(CullMask.Offscreen1, AppearanceVisualOffscreenRenderer.GetCullMask());
        Assert.DoesNotContain(Scene.All<Model>(), model => model.Owner.Layer >= Layers.FirstOffscreen);
    }
}
