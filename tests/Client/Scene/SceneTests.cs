namespace MORV.Tests;

public sealed class SceneTests : SceneFixture
{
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
    public void The_callback_of_a_fade_is_called_even_when_the_fade_is_cut_short()
    {
        var die = new SceneObject("Die").Add<DieAppearanceVisual>();
        var model = new SceneObject("Side", die.Owner).Add<Model>();
        var fade = new FadeMaterialStateHelper();
        var said = new List<string>();
        fade.Init(die);

        fade.FadeOut(() => said.Add("out"));
        m_app.Run(0.25f);
        Assert.Equal(0.5f, model.Values.GetFloat("_Alpha"), 0.1f);
        Assert.True(model.Values.HasKeyword("_ENABLE_ALPHA"));
        fade.FadeIn(() => said.Add("in"));
        m_app.Run(0.1f);
        Assert.Equal(0.2f, model.Values.GetFloat("_Alpha"), 0.1f); // fades in from nothing, whatever the value was before
        m_app.Run(1);

        Assert.Equal(["out", "in"], said);
        Assert.Equal((1, false), (model.Values.GetFloat("_Alpha"), model.Values.HasKeyword("_ENABLE_ALPHA")));
    }

    [Fact]
    public void An_animator_sleeps_when_nothing_moves_and_a_parameter_wakes_it()
    {
        var owner = new SceneObject("Figure", withBox: true);
        var animator = owner.Add<Animator>();
        animator.File = "popup";
        var screen = owner.Add<UIScreen>();
        var wrapper = owner.Add<AnimatorWrapper>();
        m_app.Run(1);
        Assert.Equal((UIState.Open, false), (screen.State, animator.Enabled));

        wrapper.SetTrigger("tNoSuchThing");
        Assert.False(animator.Enabled);
        wrapper.SetBool("bShow", false);
        m_app.Run(1);
        Assert.False(owner.IsActive);
    }

    [Fact]
    public void A_figure_that_was_paused_when_it_was_returned_to_its_pool_moves_for_its_next_user()
    {
        var owner = new SceneObject("Figure", withBox: true);
        var animator = owner.Add<Animator>();
        animator.File = "popup";
        var wrapper = owner.Add<AnimatorWrapper>();
        m_app.Run(0.1f);

        wrapper.SetPaused(true);
        Assert.False(animator.Enabled);
        owner.IsActive = false;
        owner.IsActive = true;
        Assert.True(animator.Enabled);
    }
}
