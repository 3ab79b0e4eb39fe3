namespace Engine.Tests;

public sealed class UiDriverTests
{
    public static TheoryData<string, Action<SceneObject>, string> Obstacles => new()
    {
        { "screen/ok", screen => screen.Parent!.Put<Image>("veil", width: 999, height: 999), "Canvas/veil covers it" },
        { "screen/ok", screen => screen.IsActive = false, "Canvas/screen is switched off" },
        { "screen/ok", screen => screen.Box!.AnchoredPosition = new(-500, 0), "nothing is visible" },
        { "screen/okay", _ => { }, "no \"okay\"" },
        { "screen/okay", _ => { }, "but row, ok" },
    };

    [Theory]
    [MemberData(nameof(Obstacles))]
    public void A_click_that_would_be_impossible_for_a_player_fails_and_says_why(string path, Action<SceneObject> change, string expected)
    {
        using var app = App.Headless();
        var screen = Stage.Canvas().Put<Image>("screen", width: 300, height: 300);
        var clicks = 0;
        screen.Owner.Put<Image>("row").Owner.Put<Button>("ok").Clicked += () => clicks++;
        UiDriver.Click("screen/ok");
        Assert.Equal(1, clicks);

        change(screen.Owner);

        Assert.Contains(expected, Assert.Throws<UiDriverException>(() => UiDriver.Click(path)).Message);
    }

    [Fact]
    public void A_script_has_the_same_steps_with_one_on_each_line()
    {
        using var app = App.Headless();
        var field = Stage.Canvas().Put<TextField>("name");
        field.Submitted += _ => field.Owner.Put<Image>("thanks");

        foreach (var line in new[] { "# say who you are", "", "click name", "type Ysk of the Long Grass", "press Enter", "wait 0.5" }) UiDriver.Do(line);

        Assert.Equal("Ysk of the Long Grass", field.Text);
        Assert.NotNull(UiDriver.Find<Image>("name/thanks"));
        Assert.InRange(Clock.Now, 0.5, 1);
        Assert.Contains("jump", Assert.Throws<UiDriverException>(() => UiDriver.Do("jump high")).Message);
    }
}
