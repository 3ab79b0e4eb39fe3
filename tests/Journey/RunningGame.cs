using System.Collections.Concurrent;
using System.Diagnostics;
using Engine;

namespace MORV.Tests;

/// <summary>The real program in a real window. It can be asked what it shows, but it is controlled only by mouse and keyboard.</summary>
internal sealed class RunningGame : IDisposable
{
    private static readonly TimeSpan sm_timeout = TimeSpan.FromMinutes(4);

    private readonly VirtualScreen m_screen;
    private readonly Process m_game;
    private readonly ConcurrentQueue<string> m_errorLines = [];

    public RunningGame(VirtualScreen screen, string dataFolder, params string[] moreOptions)
    {
        m_screen = screen;
        string[] options =
            ["--data", dataFolder, "--seed", "1", "--size", $"{VirtualScreen.WIDTH}x{VirtualScreen.HEIGHT}", "--script", "-", .. moreOptions];
        m_game = Process.Start(new ProcessStartInfo(Path.Combine(Repository.Artifacts, "bin/Game/release/Game"), options)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = screen.Display },
        })!;
        m_game.ErrorDataReceived += (_, line) => m_errorLines.Enqueue(line.Data ?? "");
        m_game.BeginErrorReadLine();
    }

    /// <summary>Takes one frame, however long that is on this machine.</summary>
    public List<VisibleElement> Look()
    {
        m_game.StandardInput.WriteLine("look");
        return SerializerBridge.FromJson<List<VisibleElement>>(ReadAnswer())!;
    }

    /// <summary>Runs a line of the developer's console. If the console refuses it, <see cref="AwaitEnd"/> fails.</summary>
    /// <returns>What the console prints.</returns>
    public string Console(string line)
    {
        m_game.StandardInput.WriteLine($"console {line}");
        return ReadAnswer();
    }

    /// <summary>Presses and releases the button in the same instant, as a touchpad does.</summary>
    public void Click(VisibleElement control) =>
        Do($"mousemove {(int)control.Middle.X} {VirtualScreen.HEIGHT - (int)control.Middle.Y} mousedown 1 mouseup 1");

    public void Click(string path) => Click(WaitFor(path).Control(path)!.Value);

    /// <summary>Repeats the clicks until the control can be clicked. Those made while a lesson is starting have no effect.</summary>
    public void ClickUntil(string control, params string[] clicks) =>
        Until(control, screen => screen.Control(control) is not null, _ => Array.ForEach(clicks, Click));

    public void Press(string key) => Do($"key --delay 0 {key}");

    /// <summary>Types into the field that was clicked.</summary>
    public void Type(string text) => Do($"type --delay 20 \"{text}\"");

    /// <summary>Waits until the control can be clicked.</summary>
    public List<VisibleElement> WaitFor(string path) => Until(path, screen => screen.Control(path) is not null, _ => { });

    public void WaitForText(string screenName, string text) =>
        Until($"\"{text}\" in {screenName}", screen => screen.Texts(screenName).Contains(text), _ => { });

    /// <summary>Takes every way forward until the control can be clicked.</summary>
    public List<VisibleElement> PlayUntil(string path) => Until(path, screen => screen.Control(path) is not null, screen =>
    {
        if (Reflexes.Next(screen) is { } control)
            Click(control);
    });

    /// <summary>Opens a screen from the hub, and closes everything that greets the player there.</summary>
    /// <param name="control">A control on the screen that is to open.</param>
    /// <param name="ways">Controls of the hub. The first that can be clicked is taken.</param>
    public List<VisibleElement> GoTo(string control, params string[] ways) => Until(control, screen => screen.Control(control) is not null, screen =>
    {
        // Don't click on that screen itself: while it is opening, its back button may appear first.
        if ((ways.Select(screen.Control).FirstOrDefault(way => way is not null) ?? Reflexes.Next(screen)) is { } next
            && !next.Path.Split('/').Contains(control.Split('/')[0]))
            Click(next);
    });

    /// <summary>
    /// Waits until no rewards are flying and no counters are running: for two seconds, and at least sixteen frames. On a slow machine, a
    /// flight of six pictures takes eleven frames, because each picture starts in a frame of its own.
    /// </summary>
    public List<string> SettledTexts(string screenName)
    {
        var texts = Look().Texts(screenName);
        var still = Stopwatch.StartNew();
        for (var frames = 0; frames < 16 || still.Elapsed.TotalSeconds < 2; frames++)
        {
            var now = Look().Texts(screenName);
            if (now.SequenceEqual(texts))
                continue;
            texts = now;
            still.Restart();
            frames = 0;
        }
        return texts;
    }

    public void Shot(string name) =>
        m_game.StandardInput.WriteLine(
            $"shot {Path.Combine(Directory.CreateDirectory(Path.Combine(Repository.Artifacts, "journey")).FullName, name)}.png");

    /// <summary>Fails if the game ends badly, or has logged an error on the way.</summary>
    public void AwaitEnd()
    {
        if (!m_game.WaitForExit(sm_timeout) || m_game.ExitCode != 0
            || m_errorLines.Any(line => line.Contains("[ERRO]") || line.Contains("[CRIT]")))
            throw Failure("the game ended with an error");
    }

    public void Dispose()
    {
        m_game.Kill(entireProcessTree: true);
        m_game.WaitForExit();
        m_game.Dispose();
    }

    private List<VisibleElement> Until(string what, Func<List<VisibleElement>, bool> isThere, Action<List<VisibleElement>> meanwhile)
    {
        for (var waiting = Stopwatch.StartNew(); waiting.Elapsed < sm_timeout;)
        {
            var screen = Look();
            if (isThere(screen))
                return screen;
            meanwhile(screen);
        }
        Shot("failed");
        throw Failure($"{what} never appeared; artifacts/journey/failed.png shows\n{string.Join('\n', Look().Select(sight => $"{sight.Path}: {sight.Text}"))}");
    }

    /// <summary>Sends the input, and waits until the game has processed it, because press and release must be in different frames.</summary>
    private void Do(string input)
    {
        m_screen.Do(input);
        for (var frame = 0; frame < 4; frame++)
        {
            // After a click on "quit", the game doesn't respond any more.
            m_game.StandardInput.WriteLine("look");
            if (m_game.StandardOutput.ReadLine() is null)
                return;
        }
    }

    private string ReadAnswer() => m_game.StandardOutput.ReadLine() ?? throw Failure("the game has ended");

    private InvalidOperationException Failure(string what) => new($"{what}\n{string.Join('\n', m_errorLines)}");
}
