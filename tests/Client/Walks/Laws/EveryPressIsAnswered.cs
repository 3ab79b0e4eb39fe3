using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// Soon there is something to press, and Escape and each lit button change something on the screen, if only by saying why not. Escape
/// doesn't answer for who could lose something, nor lead out of a lesson that lights one button; and nothing lies behind the title.
/// </summary>
internal sealed partial class EveryPressIsAnswered : Law
{
    private const float LONGEST_WAIT = 10, LONGEST_ANSWER = 2;

    public override IEnumerable<string> Try(GameRig game, Random random)
    {
        if (!game.App.RunUntil(() => Ways.Pressable().Count > 0, LONGEST_WAIT))
            return [$"for {LONGEST_WAIT} seconds there is nothing to press: {string.Join(", ", UIManager.Instance.OpenUIs.Select(screen => screen.Owner.Name))}"];

        game.WaitForToken();
        var before = Look();
        var buttons = Ways.Pressable().FindAll(control => ButtonAt(control) is { IsInteractable: true, Style: "primary" or "secondary" or "round" });
        var name = "Escape";
        var isMarked = () => false;
        if (buttons.Count > 0 && random.Next(2) == 0)
        {
            var button = buttons[random.Next(buttons.Count)];
            name = NameOf(button);
            isMarked = WatchMarks([ButtonAt(button)!, .. Scene.All<EntryVisual>()]);
            Hand.Click(button);
        }
        else
        {
            // The second half of a double press opens no menu. Meanwhile a lesson may begin, or a question come up.
            game.App.Run(0.5f);
            if (IsEscapeIdle())
                return [];
            before = Look();

            isMarked = WatchMarks(Scene.All<EntryVisual>());
            Hand.Press(Key.Back);
        }
        var isAnswered = game.App.IsQuitting || game.App.RunUntil(() => Look() != before || isMarked(), LONGEST_ANSWER);
        return isAnswered ? [] : [$"{name} does nothing among {string.Join(", ", UIManager.Instance.OpenUIs.Select(screen => screen.Owner.Name))}"];
    }

    private static bool IsEscapeIdle() => GameManager.Instance.CurrentGamePhase is LobbyPhase || Scene.All<TutorialVeil>().Count > 0
        || Scene.All<MessageBox>() is [var box, ..] && box.Buttons.Any(button => button is { IsLive: true, IsCostly: true });

    /// <summary>Without countdowns, which change by themselves. Escape leaves a written page first, and has a page that is being written shown whole.</summary>
    private static string Look() => $"{Ui.Focus?.Name} {Scene.All<RevealingText>().Count(text => text.IsFinalTextShown)} {string.Join('\n', Hand.Look().Where(sight => !Countdown().IsMatch(sight.Text)))}";

    /// <summary>
    /// A switch may answer by nothing but the ring around it, as a filter does that leaves nobody out. And where somebody is picked up,
    /// Escape and the closing cross put them down, and only their mark goes.
    /// </summary>
    private static Func<bool> WatchMarks(IEnumerable<Component> marked)
    {
        var marks = Count();
        return () => Count() != marks;

        int Count() => marked.Where(one => !one.IsDestroyed).Sum(one => one.Owner.All<Image>().Count(image => image.IsLive));
    }

    [GeneratedRegex(@"\d:\d\d")]
    private static partial Regex Countdown();
}
