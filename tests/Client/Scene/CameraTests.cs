namespace MORV.Tests;

public sealed class CameraTests : SceneFixture
{
    private readonly BaseCamera m_camera;

    public CameraTests()
    {
        m_camera = Make("visuals/Camera").Get<BaseCamera>()!;
        m_camera.CameraRotationAnchor.LocalAngles = new(60, 0, 0);
        m_camera.SetCameraMoveAnchorPosition(new(0, 10, -6), resetPan: true);
    }

    [Fact]
    public void A_camera_follows_its_target_only_until_the_last_lock_is_released()
    {
        var target = new SceneObject("Target") { Position = new(4, 0.42f, 0) };
        m_camera.LockCamera(false); // there is no lock yet, so this must not cancel out the next one
        m_camera.LockCamera(true);
        m_camera.LockCamera(true);
        m_camera.SetScrollFollowTarget(target, snapToIdealPosition: false);
        var arrivals = 0;
        m_camera.PanCameraToScrollTarget(0, 0, () => m_camera.PanCameraToScrollTarget(0, 0, () => arrivals++));
        m_camera.LockCamera(false);
        m_app.Run(6);
        Assert.Equal(1, arrivals);
        target.Position += Vector3.UnitX;
        m_app.Run(0.05f);
        Assert.Equal(5, m_camera.GetCameraCenterPosition().X, 0.05f);

        m_camera.LockCamera(false);
        target.Position = new(-4, 0, 0);
        m_app.Run(2);
        Assert.Equal(5, m_camera.GetCameraCenterPosition().X, 0.05f);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)] // no callback, because the scene is ending
    public void A_recentring_whose_lock_is_gone_does_not_keep_anybody_waiting(bool isPutAway, int calls)
    {
        var called = 0;
        m_camera.LockCamera(true);
        m_camera.SetScrollFollowTarget(new SceneObject("Target") { Position = new(4, 0, 0) }, snapToIdealPosition: false);
        m_camera.PanCameraToScrollTarget(0, 0, () => called++);
        m_camera.Owner.IsActive = !isPutAway;
        m_camera.LockCamera(false);
        m_app.Run(6);

        Assert.Equal(calls, called);
    }

    [Fact]
    public void Within_the_follow_window_a_target_keeps_its_place_in_the_picture()
    {
        var settings = m_camera.ActiveCameraSettings;
        settings.With("m_minHorizontalScrollFollowBounds", (float)0);
        settings.With("m_maxHorizontalScrollFollowBounds", (float)1);
        var target = new SceneObject("Target") { Position = new(2, 0.42f, 0) };
        m_camera.LockCamera(true);
        m_camera.SetScrollFollowTarget(target, snapToIdealPosition: false);
        m_app.Run(0.1f);
        target.Position += Vector3.UnitX;
        m_app.Run(0.1f);

        Assert.Equal(1, m_camera.GetCameraMoveAnchorPosition().X, 0.01f);
    }

    [Fact]
    public void A_drag_waits_while_the_camera_is_locked_and_then_continues()
    {
        m_camera.InputSystemTouchDownEvent(0, new(640, 360));
        m_camera.LockCamera(true);
        m_camera.InputSystemTouchMovedEvent(0, new(800, 360));
        Assert.False(m_camera.IsPanning);

        m_camera.LockCamera(false);
        m_camera.InputSystemTouchMovedEvent(0, new(800, 360));
        Assert.True(m_camera.IsPanning);
    }

    [Theory]
    [InlineData(10, 3, 3)]
    [InlineData(10, -13, -10)] // three beyond the boundary, so three back
    [InlineData(10, 30, 10)]
    [InlineData(-2, 30, 0)] // a view that is wider than its boundaries is centred
    public void The_view_stays_within_its_boundaries(float slack, float wanted, float reached)
    {
        var room = new CameraBoundaries { m_horizontalBounds = new(-slack, slack), m_verticalBounds = Vector2.Zero };
        m_camera.OverrideCameraBoundaries(room.Around(m_camera.VisibleArea()));
        var point = m_camera.GetCameraMoveAnchorPosition() with { X = wanted };

        Assert.Equal(wanted != reached, m_camera.ClampToBoundaries(ref point));
        Assert.Equal(reached, point.X, 0.01f);
    }

    [Theory]
    [InlineData(0, false, 70)] // immediately, and it stays outside the soft limits
    [InlineData(0.5f, true, 50)]
    public void A_step_may_zoom_past_the_limits_unless_it_requests_them(float seconds, bool clamps, float level)
    {
        m_camera.OverrideCameraBoundaries(new() { m_fovMax = 50 });
        var calls = 0;
        m_camera.SetFOVCameraParameters(new(70, seconds, clamps), () => calls++);
        Assert.Equal(seconds == 0 ? 1 : 0, calls);
        m_app.Run(2);

        Assert.Equal(1, calls);
        Assert.Equal(level, BaseCamera.VerticalFOVToHorizontalFOV(m_camera.Camera.FieldOfView, 16 / 9f), 0.01f);
    }

    [Fact]
    public void Higher_ground_lifts_the_camera_at_once()
    {
        var tier = new SceneObject("Tier", new("Board")) { Layer = Layers.Number("CameraHeightTier"), Position = new(0, 2, 0) };
        var ground = tier.Add<Collider>();
        ground.Shape = ColliderShape.Plate;
        ground.Size = new(40, 0, 40);
        m_app.Run(0.05f);

        Assert.Equal(12, m_camera.GetCameraMoveAnchorPosition().Y, 0.01f);
    }

    [Fact]
    public void A_shake_goes_on_through_a_pause_and_leaves_the_camera_where_it_was()
    {
        var ends = 0;
        CameraShake.OnShakeEnd += _ => ends++;
        TimeManager.Instance.IsPaused = true;
        m_camera.Shake.AddShake(curveX: null, curveY: null, curveZ: null, duration: 5);
        m_camera.Shake.AddShake(curveX: null, curveY: null, curveZ: null, duration: 1);
        m_app.Run(0.5f);
        Assert.NotEqual(Vector3.Zero, m_camera.Shake.Owner.LocalPosition);

        m_app.Run(0.6f);
        Assert.Equal((Vector3.Zero, 1), (m_camera.Shake.Owner.LocalPosition, ends));
    }

    [Theory]
    [InlineData(DevicePolicy.DeviceGPUPolicy.HighEnd, true)]
    [InlineData(DevicePolicy.DeviceGPUPolicy.LowEnd, false)]
    public void The_picture_is_distorted_only_while_an_effect_requests_it_and_the_graphics_card_is_good_enough(DevicePolicy.DeviceGPUPolicy card, bool bends)
    {
        DevicePolicy.Instance.CSRGPUPolicy = card;
        var distortion = m_camera.Camera.Owner.Get<DistortionCamera>()!;
        var wave = EffectHelper.CreateEffect(TestContent.Id("visuals/effects/shockwave"), null)!;
        Assert.Equal(bends, distortion.IsDistorting);
        distortion.Pause = true;
        distortion.Pause = true;
        distortion.Pause = false;
        Assert.False(distortion.IsDistorting);
        distortion.Pause = false;

        Assert.True(m_app.RunUntil(() => !wave.IsLive, 1));
        Assert.False(distortion.IsDistorting);
    }
}
