namespace MORV.Tests;

public sealed class SceneTests : SceneFixture
{
    [Fact]
    public void A_camera_follows_only_until_its_last_lock_is_given_back()
    {
        var (camera, target) = (CameraFromAbove(), new SceneObject("Target") { Position = new(4, 0, 0) });
        camera.LockCamera(false); // not held: must not count against the next one
        camera.LockCamera(true);
        camera.LockCamera(true);
        camera.SetScrollFollowTarget(target, snapToIdealPosition: false);
        var arrivals = 0;
        camera.PanCameraToScrollTarget(0, 0, () => arrivals++);
        camera.LockCamera(false);
        m_app.Run(6);
        Assert.Equal(4, camera.GetCameraCenterPosition().X, 0.05f);
        Assert.Equal(1, arrivals);

        camera.LockCamera(false);
        target.Position = new(-4, 0, 0);
        m_app.Run(2);
        Assert.Equal(4, camera.GetCameraCenterPosition().X, 0.05f);
    }

    [Theory]
    [InlineData(10, 3, 3)]
    [InlineData(10, 30, 10)] // its edge stops at the boundary
    [InlineData(10, -30, -10)]
    [InlineData(-2, 30, 0)] // a view wider than its room lies in the middle
    public void The_view_stays_within_its_boundaries(float slack, float wanted, float reached)
    {
        var camera = CameraFromAbove();
        var view = camera.VisibleArea();
        var room = view with { X = view.X - slack, Width = view.Width + 2 * slack };
        camera.OverrideCameraBoundaries(new(room, room, 30, 60, 30, 60));

        Assert.Equal(reached, camera.ClampToBoundaries(camera.Owner.Position with { X = wanted }).X, 0.01f);
    }

    [Fact]
    public void An_effect_ends_once_and_its_object_serves_the_next()
    {
        var sparkle = TestContent.Id("visuals/effects/sparkle");
        var effect = EffectHelper.CreateEffect(sparkle, null)!;
        var ends = 0;
        effect.OnEffectEnd += _ => ends++;

        Assert.True(m_app.RunUntil(() => !effect.IsLive, 2));
        Assert.Same(effect, EffectHelper.CreateEffect(sparkle, null));
        m_app.Run(0.1f);
        Assert.True(effect.IsAlive());
        EffectHelper.KillAllEffects();
        Assert.Equal(1, ends);
    }

    [Fact]
    public void Whoever_waits_for_a_fade_is_called_also_when_it_is_cut_short()
    {
        var die = new SceneObject("Die").Add<DieAppearanceVisual>();
        var model = new SceneObject("Side", die.Owner).Add<Model>();
        var (fade, said) = (new FadeMaterialStateHelper(), new List<string>());
        fade.Init(die);

        fade.FadeOut(() => said.Add("out"));
        m_app.Run(0.25f);
        Assert.Equal(0.5f, model.Values.GetFloat("_Alpha"), 0.1f);
        fade.FadeIn(() => said.Add("in"));
        m_app.Run(1);

        Assert.Equal(["out", "in"], said);
        Assert.Equal(1, model.Values.GetFloat("_Alpha"));
    }

    [Fact]
    public void An_animator_sleeps_when_nothing_moves_and_a_parameter_wakes_it()
    {
        var owner = new SceneObject("Figure", withBox: true);
        var animator = owner.Add<Animator>();
        animator.File = "popup";
        var (screen, wrapper) = (owner.Add<UIScreen>(), owner.Add<AnimatorWrapper>());
        m_app.Run(1);
        Assert.Equal((UIState.Open, false), (screen.State, animator.Enabled));

        wrapper.SetTrigger("tNoSuchThing");
        Assert.False(animator.Enabled);
        wrapper.SetBool("bShow", false);
        m_app.Run(1);
        Assert.False(owner.IsActive);
    }

    private static BaseCamera CameraFromAbove()
    {
        var camera = Content.Load<SceneObject>("visuals/Camera")!.Copy().Get<BaseCamera>()!;
        camera.Owner.Find("m_cameraRotationAnchor")!.LocalAngles = new(60, 0, 0);
        camera.SetCameraMoveAnchorPosition(new(0, 10, -6), resetPan: true);
        return camera;
    }
}
