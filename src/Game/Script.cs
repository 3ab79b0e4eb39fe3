using System.Collections.Concurrent;

namespace MORV.Game;

/// <summary>
/// Plays the game from a script, one line between two frames: the steps of <see cref="UiDriver.Do"/>, "until", "look", "console" and
/// "quit".
/// </summary>
internal sealed class Script
{
    private const double PATIENCE_SECONDS = 60;

    private readonly ConcurrentQueue<string> m_lines = [];
    private Func<bool>? m_isReady;

    /// <param name="file">"-" reads lines from standard input as they arrive. When it ends, the game ends too.</param>
    public Script(string file)
    {
        var reader = file == "-" ? Console.In : File.OpenText(file);
        new Thread(() =>
        {
            while (reader.ReadLine() is { } line)
                m_lines.Enqueue(line);
            // The program that sent the lines has ended or was killed. Without this, the window would stay open.
            if (file == "-")
                m_lines.Enqueue("quit");
        }) { IsBackground = true }.Start();
    }

    /// <summary>Whether a step has failed. This ends the game, except for console commands, which only print their error.</summary>
    public bool HasFailed { get; private set; }

    public void Step()
    {
        try
        {
            if (m_isReady?.Invoke() == false)
                return;

            // Reset this even if there is no next line, otherwise the condition would be evaluated again.
            m_isReady = null;
            if (m_lines.TryDequeue(out var line))
                Do(line);
        }
        catch (UiDriverException fault)
        {
            Console.Error.WriteLine(fault.Message);
            HasFailed = true;
            App.Current.Quit();
        }
    }

    /// <summary>Console commands need a player, so they have to wait while the game starts or reloads the player.</summary>
    private static bool IsPlayerLoaded() => GameManager.HasInstance && GameManager.Instance is { CurrentGamePhase: not null, IsReloading: false };

    private void Type(string typed)
    {
        var result = CSRCommandProcessor.ProcessCommand(typed);
        HasFailed |= result.m_returnType == CSRCommandProcessor.CommandResult.ReturnType.ERROR;
        Console.WriteLine(result.m_result.ReplaceLineEndings(" "));
    }

    private void Do(string line)
    {
        var start = Clock.RealNow;
        switch (line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            case ["wait", var text] when double.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out var seconds):
                m_isReady = () => Clock.RealNow >= start + seconds;
                break;
            case ["until", var path]:
                m_isReady = () => UiDriver.Look().Exists(sight => sight.IsControl && sight.Is(path))
                    || (Clock.RealNow > start + PATIENCE_SECONDS ? throw new UiDriverException($"\"{path}\" didn't appear within {PATIENCE_SECONDS} seconds") : false);
                break;
            case ["look"]:
                Console.WriteLine(SerializerBridge.ToJson(UiDriver.Look()));
                break;
            case ["console", ..]:
                var typed = line.Trim()["console".Length..].TrimStart();
                m_isReady = () =>
                {
                    if (Clock.RealNow < start + PATIENCE_SECONDS && !(IsPlayerLoaded() && CSRCommandProcessor.TryLoadLists(typed)))
                        return false;
                    Type(typed);
                    return true;
                };
                break;
            case ["quit"]:
                App.Current.Quit();
                break;
            default:
                UiDriver.Do(line);
                break;
        }
    }
}
