using Platform.Login;

namespace MORV.Tests;

/// <summary>
/// Somebody who clicks, drags, types and waits without any sense, while the clock jumps and answers get lost. After each spell of
/// that a sane player takes over, who must get on, and must hold what the service holds. The same seed does the same again.
/// </summary>
public sealed class Monkey : IDisposable
{
    private const int SPELL = 250, REMEMBERED = 12, MOST_GLANCES = 3000, PATIENCE = 50, MOST_MOVES = 40;

    /// <summary>No loading sign is up for longer, whatever gets lost on the way.</summary>
    private const float LONGEST_WAIT = 90;

    private static readonly Key[] sm_keys =
    [
        Key.Enter, Key.Space, Key.Tab, Key.Backspace, Key.Delete, Key.Up, Key.Down, Key.W, Key.A, Key.S, Key.D, Key.D1, Key.D2, Key.D3, Key.Paste,
    ];

    private static readonly string[] sm_texts = ["Ysk", "0", "-1", "99999999999", " ", "ß€漢😀", "<b>$NAME$", "'; DROP", new('W', 300)];

    private static readonly TimeSpan[] sm_jumps =
        [TimeSpan.FromMinutes(1), TimeSpan.FromMinutes(50), TimeSpan.FromHours(7), TimeSpan.FromDays(1), TimeSpan.FromDays(6)];

    private readonly MonkeyPlayer m_player;
    private readonly int m_seed;
    private readonly Random m_random;
    private readonly GameRig m_game;
    private readonly (int Weight, Func<string> Act)[] m_habits;
    private readonly Queue<string> m_last = new();
    private readonly Dictionary<UIScreen, double> m_signs = [];
    private readonly Dictionary<string, int> m_clicks = [];
    private readonly HashSet<int> m_screens = [];
    private int m_step;

    public Monkey(MonkeyPlayer player, int seed)
    {
        (m_player, m_seed, m_random) = (player, seed, new(seed));
        m_game = new(seed: seed, isTaught: player == MonkeyPlayer.New);
        m_habits =
        [
            (600, ClickSomething), (60, ClickAnywhere), (80, Drag), (80, PressKey), (40, Type), (90, () => Press(Key.Back)), (40, Wait),
            (5, LookAway), (8, JumpInTime), (15, LoseAnswers), (1, Quit),
        ];
    }

    /// <summary>The layouts of those that it has met.</summary>
    public IReadOnlySet<int> Screens => m_screens;

    /// <summary>Fails at the first fault, and tells its seed, its step and what came before.</summary>
    public void Run(int steps)
    {
        try
        {
            Begin();
            for (m_step = 1; m_step <= steps; m_step++)
            {
                Remember(m_random.GetItems(m_habits.SelectMany(habit => Enumerable.Repeat(habit.Act, habit.Weight)).ToArray(), 1)[0]());
                if (m_game.App.IsQuitting)
                    StartAgain();
                Watch();
                if (m_step % SPELL == 0)
                {
                    TakeOver();
                    PlayOn(m_random.Next(MOST_MOVES));
                }
            }
            StartAgain();
            m_game.AssertInStep();
        }
        catch (Exception fault)
        {
            m_game.App.Errors.Clear();
            Assert.Fail($"{m_player}, seed {m_seed}, step {m_step}: {fault}\nThe last steps:\n{string.Join('\n', m_last)}");
        }
    }

    public void Dispose() => m_game.Dispose();

    private void Begin()
    {
        if (m_player == MonkeyPlayer.Middling)
            m_game.MakeMiddling();
        else if (m_player == MonkeyPlayer.Finished)
            m_game.MakeFinished();
        m_game.Enter(new LobbyPhase());
    }

    private void StartAgain()
    {
        var contactID = LoginIDs.CID;
        m_game.Web.LoseNextAnswers(0);
        m_game.Restart();
        m_signs.Clear();
        if (LoginIDs.CID == contactID)
            m_game.Enter(new LobbyPhase());
        else
            Begin();
    }

    private void TakeOver()
    {
        m_game.Web.LoseNextAnswers(0);
        if (m_player == MonkeyPlayer.New)
            LearnOn();
        else
            m_game.GoHome();
        Remember("back home");
        m_game.AssertInStep();
        Watch();
    }

    /// <summary>On the first evenings not every way home is open yet.</summary>
    private void LearnOn()
    {
        for (int glances = 0, idle = 0; BoardHUDUI.Current is not { CanRoll: true } && Hand.Look().Control("HomeUI/play") is null; glances++)
        {
            Assert.True(glances < MOST_GLANCES, $"{Pupil.Lesson?.name} doesn't end; there is\n{string.Join('\n', Hand.Look())}");
            if (Pupil.Act())
                idle = 0;
            else if (++idle > PATIENCE)
                Hand.Press(Key.Back);
            m_game.App.Run(0.3f, step: 0.05f);
            Watch();
        }
    }

    /// <summary>So that the next spell may begin in the middle of a board, a card or a fight.</summary>
    private void PlayOn(int moves)
    {
        for (var move = 0; move < moves; move++)
        {
            Pupil.Act();
            m_game.App.Run(0.5f, step: 0.05f);
            Watch();
        }
        Remember($"{moves} moves with sense");
    }

    private void Watch()
    {
        if (m_game.App.Errors.Count > 0)
            Assert.Fail(string.Join('\n', m_game.App.Errors.Select(error => $"{error.Text}\n{error.Exception?.StackTrace}")));

        m_screens.UnionWith(UIManager.Instance.OpenUIs.Select(screen => screen.TID));
        var signs = UIManager.Instance.OpenUIs.Where(screen => screen.TID == LoadingOverlay.ModalTID || screen.TID == LoadingOverlay.NonModalTID).ToList();
        foreach (var gone in m_signs.Keys.Except(signs).ToList())
            m_signs.Remove(gone);
        foreach (var sign in signs)
        {
            m_signs.TryAdd(sign, Clock.RealNow);
            Assert.True(Clock.RealNow - m_signs[sign] < LONGEST_WAIT, $"the loading sign in {sign.Owner.Parent?.Name} doesn't end");
        }
    }

    private void Remember(string step)
    {
        m_last.Enqueue($"{m_step}: {step}");
        if (m_last.Count > REMEMBERED)
            m_last.Dequeue();
    }

    private string ClickSomething()
    {
        var controls = Ways.Pressable();
        if (controls.Count == 0)
            return Wait();

        // It likes what is new.
        var control = m_random.GetItems(controls.ToArray(), 3).MinBy(one => m_clicks.GetValueOrDefault(one.Path));
        m_clicks[control.Path] = m_clicks.GetValueOrDefault(control.Path) + 1;
        Hand.Click(control);
        Idle();
        return $"click {control.Path} \"{control.Text}\"";
    }

    private string ClickAnywhere()
    {
        var point = AnyPoint();
        Touch(point, point);
        return $"click at {point}";
    }

    private string Drag()
    {
        var (from, to) = (AnyPoint(), AnyPoint());
        if (Ways.Pressable() is { Count: > 0 } controls && m_random.Next(2) == 0)
            from = controls[m_random.Next(controls.Count)].Middle;
        Touch(from, to);
        return $"drag from {from} to {to}";
    }

    private string PressKey() => Press(sm_keys[m_random.Next(sm_keys.Length)]);

    private string Press(Key key)
    {
        Hand.Press(key);
        Idle();
        return $"press {key}";
    }

    private string Type()
    {
        var text = sm_texts[m_random.Next(sm_texts.Length)];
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

    private string LookAway()
    {
        m_game.App.SetFocus(false);
        m_game.App.SetPaused(true);
        Idle();
        m_game.App.SetPaused(false);
        m_game.App.SetFocus(true);
        return "look away";
    }

    private string JumpInTime()
    {
        var jump = sm_jumps[m_random.Next(sm_jumps.Length)];
        m_game.Advance(jump);
        return $"{jump} later";
    }

    private string LoseAnswers()
    {
        var count = m_random.Next(1, 6);
        m_game.Web.LoseNextAnswers(count);
        return $"lose {count} answers";
    }

    private string Quit()
    {
        m_game.App.Quit();
        return "quit";
    }

    private void Touch(Vector2 from, Vector2 to)
    {
        const int MOVES = 5;
        Input.Feed(new(Key.Mouse0, true, from));
        m_game.App.Frame(0.02f);
        for (var move = 1; from != to && move <= MOVES; move++)
        {
            Input.Feed(new(Key.None, false, Vector2.Lerp(from, to, move / (float)MOVES)));
            m_game.App.Frame(0.02f);
        }
        Input.Feed(new(Key.Mouse0, false, to));
        Idle();
    }

    /// <summary>Mostly it can't wait for anything to open.</summary>
    private void Idle()
    {
        for (var frames = m_random.Next(3) == 0 ? m_random.Next(20) : m_random.Next(4); frames > 0 && !m_game.App.IsQuitting; frames--)
            m_game.App.Frame(0.05f);
    }

    private Vector2 AnyPoint() => new(m_random.Next((int)Device.ScreenSize.X), m_random.Next((int)Device.ScreenSize.Y));
}

public enum MonkeyPlayer { New, Middling, Finished }
