namespace MORV.Tests;

/// <summary>A rule that every screen obeys, whatever was pressed before. Both tests return its breaches, one sentence for each.</summary>
internal abstract class Law
{
    private const string SHEET = "/UICanvas/";

    public static IReadOnlyList<Law> All { get; } = Picked.From<Law>(typeof(Law).Assembly);

    /// <summary>Called after each step, whatever is in progress.</summary>
    public virtual IEnumerable<string> Watch(GameRig game) => [];

    /// <summary>Runs a test of its own, which begins with a game at rest and a healthy service.</summary>
    public virtual IEnumerable<string> Try(GameRig game, Random random) => [];

    /// <summary>Returns the path from the screen on.</summary>
    protected static string NameOf(SceneObject it) =>
        (it.Parent is { } parent && it.Get<UIScreen>() is null ? $"{NameOf(parent)}/{it.Name}" : it.Name).Replace("(Clone)", "");

    protected static string NameOf(VisibleElement control) => $"{control.Path[(control.Path.IndexOf(SHEET) is >= 0 and var sheet ? sheet + SHEET.Length : 0)..]} \"{control.Text}\"";

    /// <summary>
    /// Returns the object that counts as one control: all faces of a button, a dialogue's page with its arrow, or a menu with the area that
    /// closes it.
    /// </summary>
    protected static SceneObject WholeOf(SceneObject control) => control.GetAbove<DialogueScene>()?.Owner
        ?? control.GetAbove<ButtonObjects>()?.Owner ?? control.GetAbove<HeroListControls>()?.Owner ?? control;

    /// <summary>Returns the button that a click there would press, because several can have the same path.</summary>
    protected static CoreButton? ButtonAt(VisibleElement control)
    {
        List<UiHit> hits = [];
        Ui.HitsAt(control.Middle, hits);
        return hits is [var topmost, ..] ? topmost.Object.GetAbove<CoreButton>() : null;
    }

    /// <summary>
    /// Clicks some controls one after the other, and waits until the game is at rest. Controls with a price and highlighted ones are
    /// preferred.
    /// </summary>
    /// <returns>A description of the clicks.</returns>
    protected static string PressSome(GameRig game, Random random, int atMost)
    {
        List<string> pressed = [];
        for (var presses = random.Next(atMost + 1); presses > 0 && Ways.Pressable() is { Count: > 0 } controls && !game.App.IsQuitting; presses--)
        {
            if (random.Next(2) == 0 && controls.FindAll(IsTempting) is { Count: > 0 } tempting)
                controls = tempting;
            var control = controls[random.Next(controls.Count)];
            pressed.Add(NameOf(control));
            UiDriver.Click(control);
            game.ComesToRest(3);
        }
        return pressed.Count == 0 ? "" : $" after {string.Join(", ", pressed)}";
    }

    private static bool IsTempting(VisibleElement control) => ButtonAt(control) is { } button
        && (button.Style == "primary" || button.Costs);
}
