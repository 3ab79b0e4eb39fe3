namespace MORV.Tests;

public sealed class FloatTextTests : IDisposable
{
    private readonly GameRig m_game = new();
    private readonly SceneObject m_anchor = new("Fighter");

    private static SceneObject Sheet => UICanvas.GetUICanvas("Travel")!.Owner;

    private static string Shown => string.Join(' ', Sheet.All<Label>().Select(label => label.Text));

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Floating_texts_at_one_anchor_take_turns_and_are_reused()
    {
        Float(1200);
        Float(7);
        Float(3, atOnce: true);
        Assert.Equal("+1,200 +3", Shown);
        m_game.App.Run(0.4f);
        Assert.Equal("+1,200 +3 +7", Shown);
        m_game.App.Run(1.5f);

        Float(9);
        Assert.Equal(("+9", 3), (Shown, Sheet.Children.Count));
    }

    [Fact]
    public void A_floating_text_that_closes_early_or_cannot_open_does_not_hold_up_the_next()
    {
        Float(1);
        Float(2, layout: "screens/UI/Meter");
        Float(3);

        UIManager.CloseUI(Sheet.GetBelow<FloatTextUI>());
        m_game.App.Run(0.1f);

        Assert.Equal("+3", Shown);
    }

    [Fact]
    public void Over_the_3D_scene_a_floating_text_ends_below_the_buttons_at_the_upper_edge()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        m_anchor.Position = new(0, 9.5f * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2)), 10);
        var text = FloatTextUI.OpenUI(
            TestContent.Id("float-texts/battle/augment"), camera, default, m_anchor, CombatPlaySpeed.OneX, madLibs: null, tid.NULL)!;

        var highest = 0f;
        for (; text.IsLive; m_game.App.Run(0.05f))
            highest = Math.Max(highest, text.Owner.Box!.AnchoredPosition.Y);
        var edge = UICanvas.GetUICanvas("World")!.CanvasRect.Area.Height / 2;
        Assert.InRange(highest, edge - 120, edge - 90);
    }

    [Fact]
    public void A_fast_floating_text_never_overtakes_the_slow_one_before_it()
    {
        var camera = AssetCacher.Instance.InstantiateGameObject(TestContent.Id("visuals/Camera"))!.Get<BaseCamera>()!;
        m_anchor.Position = new(0, 0, 10);
        foreach (var layout in (ReadOnlySpan<string>)["skill", "extra-action", "augment"])
            FloatTextManager.Instance.CreateFloatText(
                camera, TestContent.Id($"float-texts/battle/{layout}"), 0, m_anchor, default, CombatPlaySpeed.OneX, ignoreSpawnRate: false, block: null);

        for (var together = 0; together < 10; m_game.App.Run(0.05f))
        {
            var heights = Scene.All<FloatTextUI>().Where(text => text.IsLive).Select(text => text.Owner.Box!.AnchoredPosition.Y).Order().ToList();
            Assert.All(heights.Zip(heights.Skip(1)), pair => Assert.True(pair.Second - pair.First > 18, string.Join(' ', heights)));
            together += heights.Count == 3 ? 1 : 0;
        }
    }

    private void Float(int amount, bool atOnce = false, string layout = "float-texts/gain") =>
        FloatTextManager.Instance.CreateFloatText(null, TestContent.Id(layout), 0, m_anchor, amount, default, CombatPlaySpeed.OneX, atOnce);
}
