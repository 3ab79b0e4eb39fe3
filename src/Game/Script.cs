using System.Collections.Concurrent;

namespace MORV.Game;

/// <summary>Plays the game from lines of text, one between two frames: the steps of <see cref="Hand.Do"/>, "until", "look", "console" and "quit".</summary>
internal sealed class Script
{
    private const double PATIENCE_SECONDS = 60;

    private readonly ConcurrentQueue<string> m_lines = [];
    private Func<bool>? m_isReady;

    /// <param name="file">"-": standard input, as the lines come; its end ends the game.</param>
    public Script(string file)
    {
        var reader = file == "-" ? Console.In : File.OpenText(file);
        new Thread(() =>
        {
            while (reader.ReadLine() is { } line)
                m_lines.Enqueue(line);
            // Who gave the lines is gone, perhaps killed, and would leave a window behind.
            if (file == "-")
                m_lines.Enqueue("quit");
        }) { IsBackground = true }.Start();
    }

    /// <summary>A step couldn't be done. The game was ended, unless it was a line for the console: that one only answers.</summary>
    public bool HasFailed { get; private set; }

    public void Step()
    {
        try
        {
            if (m_isReady?.Invoke() == false)
                return;

            // Also while no line is waiting: what has been waited for is over, and mustn't be asked, or done, again.
            m_isReady = null;
            if (m_lines.TryDequeue(out var line))
                Do(line);
        }
        catch (HandException fault)
        {
            Console.Error.WriteLine(fault.Message);
            HasFailed = true;
            App.Current.Quit();
        }
    }

    /// <summary>While the game starts, or loads the player anew, there are no commands, or they would find nobody to obey them for.</summary>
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
                m_isReady = () => Hand.Look().Exists(sight => sight.IsControl && sight.Is(path))
                    || (Clock.RealNow > start + PATIENCE_SECONDS ? throw new HandException($"\"{path}\" never came") : false);
                break;
            case ["look"]:
                Console.WriteLine(SerializerBridge.ToJson(Hand.Look()));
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
                Hand.Do(line);
                break;
        }
    }
}
