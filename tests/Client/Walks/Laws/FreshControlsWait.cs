namespace MORV.Tests;

/// <summary>A double click presses only one control, not another one that has just appeared under the pointer.</summary>
internal sealed class FreshControlsWait : Law
{
    /// <summary>In so short a time, players can't see what has appeared.</summary>
    private const float MOMENT = 0.25f;

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        var controls = Ways.Pressable();
        if (controls.Count == 0)
            return [];

        List<(SceneObject Whole, string Name)> clicked = [];
        void Note(SceneObject it) => clicked.Add((WholeOf(it), NameOf(it)));
        var control = controls[random.Next(controls.Count)];
        Ui.Clicked += Note;
        UiDriver.Click(control);
        game.App.Run(random.NextSingle() * MOMENT, step: 0.02f);
        UiDriver.ClickAgain();
        Ui.Clicked -= Note;
        game.ComesToRest(5);
        return clicked is [var first, .., var second] && first.Whole != second.Whole ? [$"a double click on {first.Name} also presses {second.Name}"] : [];
    }
}
