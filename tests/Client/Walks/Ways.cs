namespace MORV.Tests;

/// <summary>What a player can press, and the way home from anywhere.</summary>
internal static class Ways
{
    private const int MOST_STEPS = 40;

    /// <summary>The ways out that aren't the back key.</summary>
    private static readonly string[] sm_exits =
    [
        "TitleUI/m_start", "CombatSettingsUI/leave", "ResourcesUI/m_home", "DialogueScene/m_skipButton", "CombatSummaryUI/m_back",
    ];

    /// <summary>One of them leaves; which one, the question decides. In the hub the first would leave the game.</summary>
    private static readonly string[] sm_answers = ["MessageBox/confirm", "MessageBox/cancel"];

    /// <summary>All that a click would reach now.</summary>
    public static List<Sight> Pressable() => Hand.LookAround().FindAll(sight => sight.IsControl);

    /// <summary>On a board the token may still be on its way. Until it stands, the back key only opens the options and closes them again.</summary>
    public static void WaitForToken(this GameRig game) =>
        game.App.RunUntil(() => BoardHUDUI.Current is not { CanRoll: false } || UIManager.Instance.IsTableCovered, 5);

    /// <summary>Leaves whatever is open, a board or a fight too, until the hub lies bare.</summary>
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
                // A die may still be rolling, or rewards be counted.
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
                Hand.Click(control);
                steps.Add(control.Path);
                questions += control.Path.Contains("MessageBox") ? 1 : 0;
                tried = control.Path;

                // A fight still ends the turn in which it is given up.
                if (control.Path.Contains("MessageBox") && GameManager.Instance.CurrentGamePhase is CombatPhase)
                    game.App.RunUntil(() => UIManager.Instance.IsOpen<CombatSummaryUI>());
            }
            else if (leftBehind == string.Join(' ', screen) && Reflexes.Next(screen) is { } wayOn)
            {
                // Some screens want to be played to their end.
                Hand.Click(wayOn);
                steps.Add(wayOn.Path);
                leftBehind = "";
            }
            else
            {
                Hand.Press(Key.Back);
                steps.Add("Back");
                tried = null;

                // Where a board waits for an answer, the key only opens the options and closes them again.
                if (screen.Control("OptionsUI/m_back") is null)
                    leftBehind = string.Join(' ', screen);
            }
        }
        var screens = UIManager.Instance.OpenUIs.Select(screen => $"{screen.Owner.Name} {screen.State}");
        Assert.Fail($"there is no way home from {GameManager.Instance.CurrentGamePhase}: {string.Join(", ", screens)}\n"
            + $"by {string.Join(", ", steps)}\n{string.Join('\n', Hand.Look())}");
    }
}
