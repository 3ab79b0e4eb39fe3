namespace MORV.Tests;

/// <summary>Something that holds on every screen, whatever was pressed before. Both questions are answered by its breaches, each a sentence.</summary>
internal abstract class Law
{
    private const string SHEET = "/UICanvas/";

    public static IReadOnlyList<Law> All { get; } = Picked.From<Law>(typeof(Law).Assembly);

    /// <summary>A look after each step, whatever is under way.</summary>
    public virtual IEnumerable<string> Watch(GameRig game) => [];

    /// <summary>A trial of its own: it begins with a game at rest and a healthy service.</summary>
    public virtual IEnumerable<string> Try(GameRig game, Random random) => [];

    /// <summary>From its screen on.</summary>
    protected static string NameOf(SceneObject it) =>
        (it.Parent is { } parent && it.Get<UIScreen>() is null ? $"{NameOf(parent)}/{it.Name}" : it.Name).Replace("(Clone)", "");

    protected static string NameOf(Sight control) => $"{control.Path[(control.Path.IndexOf(SHEET) is >= 0 and var sheet ? sheet + SHEET.Length : 0)..]} \"{control.Text}\"";

    /// <summary>One control are the faces of a button, the page of a conversation and its arrow, and a menu with what closes it.</summary>
    protected static SceneObject WholeOf(SceneObject control) => control.GetAbove<DialogueScene>()?.Owner
        ?? control.GetAbove<ButtonObjects>()?.Owner ?? control.GetAbove<HeroListControls>()?.Owner ?? control;

    /// <summary>What a click there would press; several may have the same path.</summary>
    protected static CoreButton? ButtonAt(Sight control)
    {
        List<UiHit> hits = [];
        Ui.HitsAt(control.Middle, hits);
        return hits is [var topmost, ..] ? topmost.Object.GetAbove<CoreButton>() : null;
    }

    /// <summary>Some controls, one after the other, until the game rests again. What has a price or a lamp's colour draws it.</summary>
    /// <returns>What was pressed.</returns>
    protected static string PressSome(GameRig game, Random random, int atMost)
    {
        List<string> pressed = [];
        for (var presses = random.Next(atMost + 1); presses > 0 && Ways.Pressable() is { Count: > 0 } controls && !game.App.IsQuitting; presses--)
        {
            if (random.Next(2) == 0 && controls.FindAll(IsTempting) is { Count: > 0 } tempting)
                controls = tempting;
            var control = controls[random.Next(controls.Count)];
            pressed.Add(NameOf(control));
            Hand.Click(control);
            game.ComesToRest(3);
        }
        return pressed.Count == 0 ? "" : $" after {string.Join(", ", pressed)}";
    }

    private static bool IsTempting(Sight control) => ButtonAt(control) is { } button
        && (button.Style == "primary" || button.Costs);
}
