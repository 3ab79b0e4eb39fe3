using Rig = MORV.Client.AppearanceVisualOffscreenRenderer;

namespace MORV.Tests;

public sealed class OffscreenTests : SceneFixture
{
    [Fact]
    public void A_fifth_rig_gets_no_layer_and_a_released_layer_is_reused()
    {
        var rigs = Enumerable.Range(0, 4).Select(_ => Show()!).ToList();
        Assert.Null(Show());
        Assert.Equal([28, 29, 30, 31], rigs.Select(rig => rig.Visual!.Renderers[0].Owner.Layer));

        var freed = rigs[1].Visual!;
        Rig.Release(rigs[1]);
        Assert.False(AssetCacher.Instance.IsAssetCached(TestContent.Id("visuals/heroes/maud-lanternhand")));
        var next = Show()!;

        Assert.True(freed.IsDestroyed);
        Assert.Equal(1 << 29, next.GetCamera().Mask);
        Assert.All(next.Owner.All<Light>(), light => Assert.Equal(1 << 29, light.Mask));
    }

    [Fact]
    public void An_offscreen_rig_does_not_change_pooled_copies_for_the_3D_scene()
    {
        var maud = TestContent.Id("visuals/heroes/maud-lanternhand");
        GameObjectPool.ReleaseToPool(GameObjectPool.GetFromPool(maud));
        var holder = new TokenVisualHolder(new(64, 64))
        {
            BaseOptionTID = TestContent.Id("looks/bases/cork"), ModelOptionTID = TestContent.Id("heroes/maud-lanternhand"),
        };
        Rig.Release(Rig.Create(Image(), TestContent.Id("visuals/rigs/figure"), holder, true));

        var figure = GameObjectPool.GetFromPool(maud)!;
        var token = GameObjectPool.GetFromPool(TestContent.Id("visuals/tokens/cork"))!;
        Assert.All(figure.All<Model>(inactiveToo: true), model => Assert.Equal(0, model.Owner.Layer));
        Assert.Equal(Layers.World, token.GetBelow<Light>(inactiveToo: true)!.Mask);
    }

    [Theory]
    [InlineData(0.2f, 10, true)]
    [InlineData(0.3f, 10, false)]
    [InlineData(0.2f, 20, false)]
    public void Only_a_short_press_without_movement_is_a_tap(float seconds, float pixels, bool stirs)
    {
        var rig = Show()!;
        rig.OnTouchDown(1, Vector2.Zero);
        rig.OnTouchDown(2, Vector2.Zero); // a second finger doesn't count
        rig.OnTouchMoved(2, new(500, 0));
        m_app.Run(seconds);
        rig.OnTouchMoved(1, new(pixels, 0));
        rig.OnTouchUp(1, new(pixels, 0));
        m_app.Run(0.05f);

        Assert.Equal(stirs, rig.Visual!.AnimatorWrapper!.IsInState(0, Animator.Hash("Stirring")));
    }

    [Fact]
    public void A_dragged_figure_turns_but_never_tilts_and_comes_to_rest()
    {
        var rig = Show()!;
        var anchor = rig.Owner.Find("m_rotationAnchor")!;
        rig.OnTouchDown(0, Vector2.Zero);
        for (var step = 1; step <= 5; step++)
        {
            rig.OnTouchMoved(0, new(4 * step));
            m_app.Run(0.02f);
        }
        rig.OnTouchUp(0, new(20));
        m_app.Run(2);
        var rested = anchor.Rotation;
        m_app.Run(1);

        Assert.NotEqual(Quaternion.Identity, rested);
        Assert.Equal(rested, anchor.Rotation);
        Assert.Equal(1, anchor.Up.Y, 0.0001f);
    }

    [Theory]
    [InlineData("heroes/maud-lanternhand", "m_poseCamera")]
    [InlineData("heroes/zibb-tallyclaw", "m_combatantInfoList")]
    public void A_hero_is_rendered_by_one_camera_and_by_its_own_if_it_has_one(string hero, string camera)
    {
        var rig = AppearanceVisualCombatantOffscreenRenderer.Create(
            Image(), TestContent.Id("visuals/rigs/figure"), TestContent.Id($"visuals/{hero}"), TestContent.Id(hero), 64, 64, true)!;

        Assert.Equal(camera, Assert.Single(rig.Owner.All<Camera>(), one => one.IsLive).Owner.Name);
    }

    [Fact]
    public void A_panel_keeps_a_rig_only_while_it_is_shown_and_scenery_needs_none()
    {
        var still = UiDriver.Open<Image>("screens/Heroes/SummoningGate").Owner.GetBelow<StillRenderPanel>()!;
        var panel = new SceneObject("Panel", still.Owner, withBox: true) { IsActive = false }.Add<RenderPanel>();
        var image = new SceneObject("Image", panel.Owner, withBox: true).Add<RawImage>();
        image.Owner.Box!.SizeDelta = new(200, 100);
        Author(panel, "m_renderRawImage", image);
        panel.Initialize(tid.NULL, TestContent.Id("visuals/heroes/maud-lanternhand"), interactable: false);
        m_app.Run(0.1f);
        Assert.Equal((CullMask.Offscreen1, true), (Rig.GetCullMask(), still.RenderRawImage.Texture is not null));

        panel.Owner.IsActive = true;
        image.Owner.Box.SizeDelta = panel.Owner.Box!.SizeDelta = new(200, 150); // changes only the height
        m_app.Run(0.1f);
        Assert.Equal((CullMask.Offscreen2, 200, 150), (Rig.GetCullMask(), image.Texture!.Width, image.Texture.Height));

        panel.Owner.IsActive = false;
        Assert.Equal((CullMask.Offscreen1, null), (Rig.GetCullMask(), image.Texture));
    }

    private static RawImage Image() => new SceneObject("Image", withBox: true).Add<RawImage>();

    private static Rig? Show() =>
        Rig.Create(Image(), TestContent.Id("visuals/rigs/figure"), TestContent.Id("visuals/heroes/maud-lanternhand"), 64, 64, true);
}
