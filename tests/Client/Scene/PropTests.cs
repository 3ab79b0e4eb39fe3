namespace MORV.Tests;

public sealed class PropTests : SceneFixture
{
    private readonly CombatantAppearanceVisual m_figure;

    public PropTests() => m_figure = Make("visuals/heroes/maud-lanternhand").Get<CombatantAppearanceVisual>()!;

    private AnimationPropHelper Props => m_figure.Owner.Get<AnimationPropHelper>()!;

    [Fact]
    public void A_caster_holds_a_candle_only_while_casting_and_on_its_own_layer()
    {
        m_figure.Owner.SetLayerBelow(29);
        m_figure.AnimatorWrapper!.SetTrigger("tCast");
        m_app.Run(0.1f);
        Props.SpawnProps("cAST"); // is already there
        var candle = Assert.Single(m_figure.GetNodeNamed("Hand")!.All<Candle>());
        Assert.Equal(29, candle.Owner.Children[0].Layer);

        m_app.Run(1);
        Assert.Equal((false, 0), (candle.IsLive, candle.Owner.Children[0].Layer));
    }

    [Fact]
    public void A_prop_that_is_an_effect_ends_by_itself_and_can_be_shown_again()
    {
        for (var round = 0; round < 2; round++)
        {
            Props.SpawnProps("CombatSpawnFX");
            Assert.Single(Scene.All<AnimationProp>());
            m_app.Run(1);
            Assert.Empty(Scene.All<AnimationProp>());
        }
    }

    [Fact]
    public void A_prop_that_is_not_attached_is_placed_at_its_node_but_keeps_its_own_rotation()
    {
        GameObjectPool.GetSourceAssetForPool(TestContent.Id("visuals/effects/landing"))!.LocalAngles = new(0, 90, 0);
        Props.SpawnProps("CombatSpawnFX");

        var prop = Assert.Single(Scene.All<AnimationProp>()).Owner;
        Assert.Equal(m_figure.GetNodeNamed("Reticle")!.Position, prop.Position);
        Assert.Equal(90, prop.Angles.Y, 0.1f);
    }

    [Fact]
    public void A_figure_that_fades_out_drops_its_props_at_once_and_shows_none_until_it_is_back()
    {
        Props.SpawnProps("Victory");
        m_figure.FadeOut();
        Props.SpawnProps("Cast");
        Assert.Empty(Scene.All<AnimationProp>());

        m_figure.FadeIn();
        Props.SpawnProps("Cast");
        Assert.NotEmpty(Scene.All<AnimationProp>());
    }

    [Fact]
    public void A_prop_that_was_faded_out_is_ready_for_the_next_figure_that_holds_it()
    {
        Props.SpawnProps("Victory");
        var pole = m_figure.GetNodeNamed("Hand")!.GetBelow<Model>()!;
        Props.InitializeFade(1);
        Assert.False(Props.IsFadeOutComplete());
        while (!Props.IsFadeOutComplete())
        {
            Props.DoFade(-1);
            m_app.Run(0.1f);
        }
        Assert.Equal(0, pole.Values.GetFloat("_FadeOpacity"));

        Props.UninitializeFade(0);
        Assert.False(pole.Enabled);
        Props.DespawnAllProps();
        Assert.Equal((true, 1), (pole.Enabled, pole.Values.GetFloat("_FadeOpacity")));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1.5f, 2)]
    public void Effects_of_animation_events_are_removed_at_once_or_after_their_duration(float seconds, int left)
    {
        var events = m_figure.Owner.Get<AnimationEventHelper>()!;
        events.CreateWorldEffect(TestContent.Id("visuals/effects/fireflies"));
        events.CreateChildEffect(TestContent.Id("visuals/effects/fireflies"));
        events.KillAllEffects(seconds);
        m_app.Run(1);
        Assert.Equal(left, Scene.All<EffectHelper>().Count);

        m_app.Run(1);
        Assert.Empty(Scene.All<EffectHelper>());
    }

    [Fact]
    public void A_model_that_comes_from_its_pool_again_keeps_its_new_effects()
    {
        var events = m_figure.Owner.Get<AnimationEventHelper>()!;
        events.KillAllEffects(1);
        m_figure.Owner.IsActive = false;
        m_figure.Owner.IsActive = true;
        events.CreateChildEffect(TestContent.Id("visuals/effects/fireflies"));
        m_app.Run(2);

        Assert.Single(Scene.All<EffectHelper>());
    }

    [Fact]
    public void A_panel_that_is_shown_again_has_its_icon_again()
    {
        var panel = new SceneObject("Panel").Add<AppearanceVisualPanel>();
        var icon = new SceneObject("Icon", panel.Owner, withBox: true).Add<Image>();
        Author(panel, "m_icon", icon);
        panel.Initialize(AssetFactory.Instance.LoadAsset<CombatantTemplate>(TestContent.Id("heroes/maud-lanternhand"))!.Appearance);
        panel.Owner.IsActive = false;
        Assert.Null(icon.Sprite);

        panel.Owner.IsActive = true;
        Assert.NotNull(icon.Sprite);
    }

    [Fact]
    public void Grey_touches_one_visual_and_not_the_material_that_it_shares()
    {
        var grey = new GrayscaleMaterialStateHelper();
        var paper = m_figure.Renderers[0];
        grey.Init(m_figure);
        grey.SetGrayscale(true);
        grey.CheckForRestore();
        Assert.Equal((true, false), (paper.Values.HasKeyword("_ENABLE_GREYSCALE"), paper.Materials[0].HasKeyword("_ENABLE_GREYSCALE")));

        grey.Deinit();
        Assert.False(paper.Values.HasKeyword("_ENABLE_GREYSCALE"));
    }

    [Fact]
    public void An_object_that_switches_itself_off_waits_its_full_time_each_time()
    {
        var it = new SceneObject("Hint").Add<AutoDisable>().Owner;
        m_app.Run(4);
        it.IsActive = false;
        it.IsActive = true;
        m_app.Run(4);
        Assert.True(it.IsActive);

        m_app.Run(1.1f);
        Assert.False(it.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_screen_that_closes_itself_reports_it_once_even_if_the_player_was_quicker(bool isClosedEarly)
    {
        var screen = UIManager.Instance.OpenUI(MORVUISettings.Instance.SnapshotOverlayUITID)!;
        var returns = 0;
        screen.Owner.Add<AutoClose>().OnReturning += _ => returns++;
        m_app.Run(4);
        if (isClosedEarly)
            UIManager.CloseUI(screen);
        m_app.Run(0.5f);
        Assert.Equal(isClosedEarly, !screen.IsLive);

        m_app.Run(2);
        Assert.Equal((false, 1), (screen.IsLive, returns));
    }

    [Fact]
    public void An_inverse_trigger_restores_a_parameter()
    {
        var wrapper = m_figure.AnimatorWrapper!;
        var animator = m_figure.AnimatorWrapper!.ObjectAnimator;
        var dead = new SerializedAnimationTrigger(SerializedAnimationTrigger.VariableType.Bool, "bDead", boolValue: true);
        var inverse = SerializedAnimationTrigger.GetInverseTrigger(dead, animator)!;
        wrapper.SetAnimationTrigger(dead, forReset: true); // only a trigger can be reset
        Assert.True(wrapper.GetBool("bDead"));

        wrapper.SetAnimationTrigger(inverse);
        Assert.False(wrapper.GetBool("bDead"));
    }

    [Theory]
    [InlineData(3, 3, "3")]
    [InlineData(2, 5, "2 to 5")]
    [InlineData(-1, -1, null)]
    public void A_panel_shows_the_stars_of_a_loot_box(int min, int max, string? shown)
    {
        var panel = new SceneObject("Panel").Add<AppearanceVisualPanel>();
        var anchor = new SceneObject("Stars");
        Author(panel, "m_starsAnchor", anchor);
        Author(panel, "m_starsAmountText", new SceneObject("One", anchor, withBox: true).Add<Label>());
        Author(panel, "m_starsMinMaxAmountText", new SceneObject("Range", anchor, withBox: true).Add<Label>());
        panel.Initialize(new LootBoxAppearance { m_minStars = min, m_maxStars = max });

        Assert.Equal(shown, Scene.All<Label>().SingleOrDefault()?.Text);
    }
}
