using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// There is always something to press after a short time. Escape and each lit button change something on the screen, even if they only say
/// why nothing happens. There are exceptions for Escape: it doesn't answer a question that could cost something, and does nothing at the
/// title, during a lesson, and while a turn is played on a board.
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
        var buttons = Ways.Pressable().FindAll(control => ButtonAt(control) is { IsInteractable: true, Style: "primary" or "secondary" or "round" } button
            && !OnlyMovesTheCamera(button) && button.Owner.GetAbove<LevelSlider>() is null); // a slider may already be at its end
        var name = "Escape";
        var isMarked = () => false;
        if (buttons.Count > 0 && random.Next(2) == 0)
        {
            var button = buttons[random.Next(buttons.Count)];
            name = NameOf(button);
            isMarked = WatchMarks([ButtonAt(button)!, .. Scene.All<EntryVisual>()]);
            UiDriver.Click(button);
        }
        else
        {
            if (IsEscapeIdle())
                return [];

            isMarked = WatchMarks(Scene.All<EntryVisual>());
            UiDriver.Press(Key.Back);
        }
        var isAnswered = game.App.IsQuitting || game.App.RunUntil(() => Look() != before || isMarked(), LONGEST_ANSWER);
        return isAnswered ? [] : [$"{name} does nothing among {string.Join(", ", UIManager.Instance.OpenUIs.Select(screen => screen.Owner.Name))}"];
    }

    private static bool IsEscapeIdle() => GameManager.Instance.CurrentGamePhase is LobbyPhase or BoardGamePhase { BoardGame.Processor: not { IsProcessing: false } }
        || MORVTutorialServiceManager.Instance is { HasActiveTutorial: true } or { IsStartingTutorial: true }
        || Scene.All<MessageBox>() is [var box, ..] && box.Buttons.Any(button => button is { IsLive: true, IsCostly: true });

    /// <summary>The pictures of the goblins on the lagoon's board move the camera, which may already be there.</summary>
    private static bool OnlyMovesTheCamera(CoreButton button) =>
        GameManager.Instance.CurrentGamePhase is BoardGamePhase && button.Owner.Get<LootLagoonGoblinEntry>() is not null;

    /// <summary>
    /// Describes the screen, without countdowns, which change by themselves. It includes the focus and how many texts are fully shown,
    /// because Escape may change only these, and the banners, because a guild may only get a new one.
    /// </summary>
    private static string Look() => string.Join('\n', (List<string>)
    [
        $"{Ui.Focus?.Name} {Scene.All<RevealingText>().Count(text => text.IsFinalTextShown)}",
        .. Scene.All<GuildBannerIconEntry>().Select(banner => banner.URL),
        .. UiDriver.Look().Where(sight => !Countdown().IsMatch(sight.Text)).Select(sight => $"{sight}"),
    ]);

    /// <summary>
    /// Watches the marks of controls, because sometimes nothing else changes: a toggle may only get a ring, such as a filter that hides
    /// nobody, and Escape or the closing cross may only deselect a hero.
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
