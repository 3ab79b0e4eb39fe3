namespace MORV.Tests;

/// <summary>What a player can press, and the way home from anywhere.</summary>
internal static class Ways
{
    private const int MOST_STEPS = 40;

    /// <summary>Screens whose way out isn't the back key.</summary>
    private static readonly string[] sm_exits =
    [
        "TitleUI/m_start", "CombatSettingsUI/leave", "MessageBox/confirm", "ResourcesUI/m_home", "DialogueScene/m_skipButton",
    ];

    /// <summary>All that a click would reach now.</summary>
    public static List<Sight> Pressable() => Hand.Look().FindAll(sight => sight.IsControl);

    /// <summary>The layout of the screen that a control lies on.</summary>
    public static string ScreenOf(Sight control) => control.Path.Split('/') is var names && Array.IndexOf(names, "UICanvas") is >= 0 and var canvas
        ? names.ElementAtOrDefault(canvas + 1) ?? ""
        : names[0];

    /// <summary>Leaves whatever is open, a board or a fight too, until the hub lies bare.</summary>
    public static void GoHome(this GameRig game)
    {
        for (var step = 0; step < MOST_STEPS; step++)
        {
            game.ComesToRest(5);
            var screen = Pressable();
            if (screen.Control("HomeUI/play") is not null)
                return;

            // A box that asks whether to stay comes again, and then gets the other answer.
            var exit = sm_exits.Select(path => screen.Control(path)).FirstOrDefault(control => control is not null);
            if (exit is { } way && step % 2 == 0)
                Hand.Click(way);
            else
                Hand.Press(Key.Back);
        }
        Assert.Fail($"there is no way home from {GameManager.Instance.CurrentGamePhase?.GetType().Name}: "
            + $"{string.Join(", ", UIManager.Instance.OpenUIs.Select(screen => $"{screen.Owner.Name} {screen.State}"))}\n{string.Join('\n', Hand.Look())}");
    }
}
