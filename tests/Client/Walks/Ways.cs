namespace MORV.Tests;

/// <summary>Finds what a player can click, and the way home from anywhere.</summary>
internal static class Ways
{
    private const int MOST_STEPS = 60;

    /// <summary>The ways out besides the back key.</summary>
    private static readonly string[] sm_exits =
    [
        "TitleUI/m_start", "CombatSettingsUI/leave", "ResourcesUI/m_home", "DialogueScene/m_skipButton", "CombatSummaryUI/m_back",
    ];

    /// <summary>The answers in a message box. Which one leaves depends on the question. In the hub, the first one would quit the game.</summary>
    private static readonly string[] sm_answers = ["MessageBox/confirm", "MessageBox/cancel"];

    /// <summary>Returns all controls that a click would reach now.</summary>
    public static List<VisibleElement> Pressable() => UiDriver.LookAround().FindAll(sight => sight.IsControl);

    /// <summary>Waits until a board's token has stopped. Until then, the back key does nothing.</summary>
    public static void WaitForToken(this GameRig game) =>
        game.App.RunUntil(() => BoardHUDUI.Current is not { CanRoll: false } || UIManager.Instance.IsTableCovered, 5);

    /// <summary>Leaves all screens, including a board or a fight, until only the hub is left.</summary>
    public static void GoHome(this GameRig game)
    {
        string? tried = null;
        var leftBehind = "";
        var before = "";
        List<string> steps = [];
        for (int step = 0, questions = 0; step < MOST_STEPS; step++)
        {
            game.ComesToRest(5);
            game.WaitForToken();
            var screen = Pressable();
            if (before == string.Join(' ', screen))
            {
                // A die may still be rolling, or rewards may still be counting up.
                game.App.Run(1);
                screen = Pressable();
            }
            before = string.Join(' ', screen);
            if (screen.Control("HomeUI/play") is not null)
                return;

            var answer = GameManager.Instance.CurrentGamePhase is HomePhase && screen.Control(sm_answers[1]) is not null ? 1 : questions % 2;
            var exit = screen.Control(sm_answers[answer]) ?? sm_exits.Select(path => screen.Control(path)).FirstOrDefault(way => way is not null);
            if (exit is { } control && control.Path != tried)
            {
                UiDriver.Click(control);
                steps.Add(control.Path);
                questions += control.Path.Contains("MessageBox") ? 1 : 0;
                tried = control.Path;

                // A fight that was given up still finishes its turn.
                if (control.Path.Contains("MessageBox") && GameManager.Instance.CurrentGamePhase is CombatPhase)
                    game.App.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>());
            }
            else if (leftBehind == string.Join(' ', screen) && Reflexes.Next(screen) is { } wayOn)
            {
                // Some screens can only be left at their end.
                UiDriver.Click(wayOn);
                steps.Add(wayOn.Path);
                leftBehind = "";
            }
            else
            {
                UiDriver.Press(Key.Back);
                steps.Add("Back");
                tried = null;
                leftBehind = string.Join(' ', screen);
            }
        }
        var screens = UIManager.Instance.OpenUIs.Select(screen => $"{screen.Owner.Name} {screen.State}");
        Assert.Fail($"there is no way home from {GameManager.Instance.CurrentGamePhase}: {string.Join(", ", screens)}\n"
            + $"by {string.Join(", ", steps)}\n{string.Join('\n', UiDriver.Look())}");
    }
}
