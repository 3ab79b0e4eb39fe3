namespace MORV.Tests;

public sealed class PausingUITests : IDisposable
{
    private readonly GameRig m_game = new();

    public PausingUITests() => m_game.Enter(new HomePhase());

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Time_and_camera_are_paused_until_the_last_pausing_screen_has_closed()
    {
        var camera = Camera.Main!;
        var first = Pause();
        var second = Pause();
        first.Destroy();
        Assert.Equal((true, false, 1), (TimeManager.Instance.IsPaused, camera.Enabled, Scene.All<CameraSnapshot>().Count));

        second.Destroy();
        Assert.Equal((false, true, 0), (TimeManager.Instance.IsPaused, camera.Enabled, Scene.All<CameraSnapshot>().Count));
    }

    [Fact]
    public void A_hold_on_a_camera_that_is_gone_does_not_keep_the_next_one_from_pausing()
    {
        var old = Camera.Main!;
        var pause = Pause();
        PausingUI.DisableCamera();
        pause.Destroy();
        old.Destroy();
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();

        pause = Pause();
        Assert.False(camera.Enabled);
        pause.Destroy();
        Assert.True(camera.Enabled);
    }

    private static PausingUI Pause() => new SceneObject("Menu").Add<PausingUI>();
}
