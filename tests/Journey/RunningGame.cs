using System.Collections.Concurrent;
using System.Diagnostics;
using Engine;

namespace MORV.Tests;

/// <summary>The real program in a real window. It is asked what it shows; all that is done to it comes by mouse and keyboard.</summary>
internal sealed class RunningGame : IDisposable
{
    private static readonly TimeSpan sm_patience = TimeSpan.FromMinutes(4);

    private readonly VirtualScreen m_screen;
    private readonly Process m_game;
    private readonly ConcurrentQueue<string> m_complaints = [];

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
        m_game.ErrorDataReceived += (_, line) => m_complaints.Enqueue(line.Data ?? "");
        m_game.BeginErrorReadLine();
    }

    /// <summary>Takes one frame, however long that is on this machine.</summary>
    public List<Sight> Look()
    {
        m_game.StandardInput.WriteLine("look");
        return SerializerBridge.FromJson<List<Sight>>(Hear())!;
    }

    /// <summary>A line of the developer's console. After one that it refuses the game won't end well.</summary>
    /// <returns>What it says to that.</returns>
    public string Console(string line)
    {
        m_game.StandardInput.WriteLine($"console {line}");
        return Hear();
    }

    /// <summary>Press and release come at the same instant, as from a touchpad.</summary>
    public void Click(Sight control) =>
        Do($"mousemove {(int)control.Middle.X} {VirtualScreen.HEIGHT - (int)control.Middle.Y} mousedown 1 mouseup 1");

    public void Click(string path) => Click(WaitFor(path).Control(path)!.Value);

    public void Press(string key) => Do($"key --delay 0 {key}");

    /// <summary>Into the field that was clicked.</summary>
    public void Type(string text) => Do($"type --delay 20 \"{text}\"");

    /// <summary>Watches until the control can be clicked.</summary>
    public List<Sight> WaitFor(string path) => Until(path, screen => screen.Control(path) is not null, _ => { });

    public void WaitForText(string screenName, string text) =>
        Until($"\"{text}\" in {screenName}", screen => screen.Texts(screenName).Contains(text), _ => { });

    /// <summary>Takes every way forward until the control can be clicked.</summary>
    public List<Sight> PlayUntil(string path) => Until(path, screen => screen.Control(path) is not null, screen =>
    {
        if (Reflexes.Next(screen) is { } control)
            Click(control);
    });

    /// <summary>Over the hub, past whatever greets there.</summary>
    /// <param name="control">On the screen that is to open.</param>
    /// <param name="ways">Controls of the hub. The first that can be clicked is taken.</param>
    public List<Sight> GoTo(string control, params string[] ways) => Until(control, screen => screen.Control(control) is not null, screen =>
    {
        // While that screen is opening, its own way back may be there first.
        if ((ways.Select(screen.Control).FirstOrDefault(way => way is not null) ?? Reflexes.Next(screen)) is { } next
            && !next.Path.Split('/').Contains(control.Split('/')[0]))
            Click(next);
    });

    /// <summary>
    /// Waits until nothing is flying or counting any more: two seconds, and sixteen frames. On a slow machine a flight of six pictures
    /// takes eleven, one for each that sets off.
    /// </summary>
    public List<string> SettledTexts(string screenName)
    {
        var (texts, still) = (Look().Texts(screenName), Stopwatch.StartNew());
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
        if (!m_game.WaitForExit(sm_patience) || m_game.ExitCode != 0
            || m_complaints.Any(line => line.Contains("[ERRO]") || line.Contains("[CRIT]")))
            throw Failure("the game didn't end well");
    }

    public void Dispose()
    {
        m_game.Kill(entireProcessTree: true);
        m_game.WaitForExit();
        m_game.Dispose();
    }

    private List<Sight> Until(string what, Func<List<Sight>, bool> isThere, Action<List<Sight>> meanwhile)
    {
        for (var waiting = Stopwatch.StartNew(); waiting.Elapsed < sm_patience;)
        {
            var screen = Look();
            if (isThere(screen))
                return screen;
            meanwhile(screen);
        }
        Shot("failed");
        throw Failure($"{what} never came; artifacts/journey/failed.png shows\n{string.Join('\n', Look().Select(sight => $"{sight.Path}: {sight.Text}"))}");
    }

    /// <summary>Does it, and waits until the game has taken it in: press and release count in a frame each.</summary>
    private void Do(string deed)
    {
        m_screen.Do(deed);
        for (var frame = 0; frame < 4; frame++)
        {
            // A click on "quit" is the last thing that the game answers to.
            m_game.StandardInput.WriteLine("look");
            if (m_game.StandardOutput.ReadLine() is null)
                return;
        }
    }

    private string Hear() => m_game.StandardOutput.ReadLine() ?? throw Failure("the game has ended");

    private InvalidOperationException Failure(string what) => new($"{what}\n{string.Join('\n', m_complaints)}");
}
