namespace MORV.Tests;

/// <summary>A double click presses one control: none that came to lie under the pointer in the same moment.</summary>
internal sealed class FreshControlsWait : Law
{
    /// <summary>In this time nobody sees what has come.</summary>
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
        Hand.Click(control);
        game.App.Run(random.NextSingle() * MOMENT, step: 0.02f);
        Hand.ClickAgain();
        Ui.Clicked -= Note;
        game.ComesToRest(5);
        return clicked is [var first, .., var second] && first.Whole != second.Whole ? [$"a double click on {first.Name} also presses {second.Name}"] : [];
    }
}
