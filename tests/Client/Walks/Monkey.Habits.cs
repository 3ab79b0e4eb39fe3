namespace MORV.Tests;

// The things that the monkey can do in a step.
public sealed partial class Monkey
{
    private static readonly Key[] sm_keys =
    [
        Key.Enter, Key.Space, Key.Tab, Key.Backspace, Key.Delete, Key.Up, Key.Down, Key.W, Key.A, Key.S, Key.D, Key.D1, Key.D2, Key.D3, Key.Paste,
        Key.H, Key.B, Key.L, Key.E, Key.F,
    ];

    private static readonly string[] sm_texts = ["Ysk", "0", "-1", "99999999999", " ", "ß€漢😀", "<b>$TYPED$", "'; DROP", new('W', 300)];

    private static readonly TimeSpan[] sm_jumps =
    [
        TimeSpan.FromMinutes(1), TimeSpan.FromMinutes(50), TimeSpan.FromHours(7), TimeSpan.FromDays(1), TimeSpan.FromDays(6),
        TimeSpan.FromMinutes(-5), TimeSpan.FromHours(-3), TimeSpan.FromDays(-2),
    ];

    /// <summary>From the smallest size of the window to a very wide one.</summary>
    private static readonly Vector2[] sm_sizes = [new(640, 360), new(1024, 768), new(1280, 720), new(1920, 1080), new(2560, 1080)];

    private static readonly string[] sm_languages = [LocaleManifest.DEFAULT_LOCALE, "de-DE"];

    /// <summary>With the longest delay a call counts as lost, and is sent again before its response arrives.</summary>
    private static readonly float[] sm_delays = [0, 0.3f, 2, 25];

    /// <summary>How long responses stay slow. Little happens in this time.</summary>
    private const float SLOW_SECONDS = 45;

    private double m_slowUntil;

    private string ClickSomething()
    {
        var controls = Ways.Pressable();
        if (controls.Count == 0)
            return Wait();

        // Prefer controls that have rarely been clicked.
        var control = m_random.GetItems(controls.ToArray(), 5).MinBy(one => m_clicks.GetValueOrDefault(one.Path));
        m_clicks[control.Path] = m_clicks.GetValueOrDefault(control.Path) + 1;
        UiDriver.Click(control);
        Idle();
        return $"click {control.Path} \"{control.Text}\"";
    }

    private string ClickAnywhere()
    {
        var point = AnyPoint();
        Touch((point, point));
        return $"click at {point}";
    }

    private string Drag()
    {
        var from = AnyPoint();
        var to = AnyPoint();
        if (Ways.Pressable() is { Count: > 0 } controls && m_random.Next(2) == 0)
            from = controls[m_random.Next(controls.Count)].Middle;
        Touch((from, to));
        return $"drag from {from} to {to}";
    }

    private string UseTwoFingers()
    {
        (Vector2 From, Vector2 To)[] ways = [(AnyPoint(), AnyPoint()), (AnyPoint(), AnyPoint())];
        Touch(ways);
        return $"two fingers from {ways[0].From} to {ways[0].To} and from {ways[1].From} to {ways[1].To}";
    }

    private string TurnWheel()
    {
        var point = AnyPoint();
        var notches = m_random.Next(-5, 6);
        Input.Feed(new(Key.None, false, point));
        Input.Feed(new(Key.None, false, default, Wheel: notches));
        Idle();
        return $"turn the wheel by {notches} at {point}";
    }

    private string PressKey() => Press(Any(sm_keys));

    /// <summary>Presses the keys that usually lead on. Without them the monkey rarely gets into a fight.</summary>
    private string PressToContinue() => Press(m_random.Next(3) == 0 ? Key.Enter : Key.Space);

    private string Press(Key key)
    {
        UiDriver.Press(key);
        Idle();
        return $"press {key}";
    }

    private string Type()
    {
        var text = Any(sm_texts);
        Input.Feed(new(Key.None, false, default, text));
        Idle();
        return $"type {text}";
    }

    private string Wait()
    {
        var seconds = m_random.Next(1, 5);
        m_game.App.Run(seconds, step: 0.05f);
        return $"wait {seconds}";
    }

    private string Minimise()
    {
        var seconds = 1 << m_random.Next(8);
        var size = Device.ScreenSize;
        m_game.App.SetFocus(false);
        m_game.App.SetPaused(true);
        m_game.App.Resize(Vector2.One);
        m_game.App.Run(seconds, step: 0.25f);
        m_game.App.Resize(size);
        m_game.App.SetPaused(false);
        m_game.App.SetFocus(true);

        // Calls wait until the window is back, so this time doesn't count for loading signs.
        foreach (var sign in m_signs.Keys)
            m_signs[sign] += seconds;
        return $"look away for {seconds}";
    }

    private string ResizeWindow()
    {
        var size = Any(sm_sizes);
        m_game.App.Resize(size);
        Idle();
        return $"make the window {size.X} x {size.Y}";
    }

    private string ChangeLanguage()
    {
        var language = Any(sm_languages);
        AssetFactory.Instance.SetLocalePreference(language);
        Idle();
        return $"speak {language}";
    }

    private string JumpInTime()
    {
        var jump = Any(sm_jumps);
        m_game.Advance(jump);
        return $"the clock jumps by {jump}";
    }

    private string LoseAnswers()
    {
        var count = m_random.Next(1, 6);
        m_game.Web.LoseNextAnswers(count);
        return $"lose {count} answers";
    }

    private string SlowAnswersDown()
    {
        var seconds = Any(sm_delays);
        m_game.App.ResponseDelay = seconds;
        m_slowUntil = Clock.RealNow + SLOW_SECONDS;
        return $"answers take {seconds} seconds";
    }

    private string TryLaw()
    {
        HealWire();
        m_game.RunUntil(static () => ServiceManager.Instance.IsIdle || Scene.All<MessageBox>().Count > 0, LONGEST_WAIT);

        // A lost call holds up all later ones until the player has closed the message about it.
        if (!ServiceManager.Instance.IsIdle)
            return "no law, but a question";

        // Calls for link codes bypass that manager, and a call that was sent during a slow period stays slow.
        m_game.App.RunUntil(() => !LoadingOverlay.IsShown, sm_delays.Max());
        m_game.ComesToRest(5);
        var law = Law.All[m_random.Next(Law.All.Count)];
        Keep(law.Try(m_game, m_random));
        return $"try {law.GetType().Name}";
    }

    private string Quit()
    {
        m_game.App.Quit();
        return "quit";
    }

    /// <summary>A single pointer is the mouse, several are fingers on the screen.</summary>
    private void Touch(params (Vector2 From, Vector2 To)[] ways)
    {
        const int MOVES = 5;
        var firstID = ways.Length > 1 ? 1 : 0;
        void Feed(Key key, bool isDown, float part)
        {
            for (var i = 0; i < ways.Length; i++)
                Input.Feed(new(key, isDown, Vector2.Lerp(ways[i].From, ways[i].To, part), PointerId: firstID + i));
            m_game.App.Frame(0.02f);
        }

        Feed(Key.Mouse0, true, 0);
        for (var move = 1; ways[0].From != ways[0].To && move <= MOVES; move++)
            Feed(Key.None, false, move / (float)MOVES);
        Feed(Key.Mouse0, false, 1);
        Idle();
    }

    /// <summary>Runs a few frames, usually too few for anything to open.</summary>
    private void Idle()
    {
        for (var frames = m_random.Next(3) == 0 ? m_random.Next(20) : m_random.Next(4); frames > 0 && !m_game.App.IsQuitting; frames--)
            m_game.App.Frame(0.05f);
    }

    private Vector2 AnyPoint() => new(m_random.Next((int)Device.ScreenSize.X), m_random.Next((int)Device.ScreenSize.Y));

    private T Any<T>(T[] choices) => choices[m_random.Next(choices.Length)];
}
