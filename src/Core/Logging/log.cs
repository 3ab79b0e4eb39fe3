using System.Collections.Immutable;
using System.Text;

/// <summary>Hands finished lines to the sinks that want them.</summary>
public static partial class log
{
    // Replaced, never changed: a line on another thread walks a list that stands still.
    private static ImmutableArray<Reactor> sm_reactors = [];

    private static int sm_lastID;

    static log()
    {
        DebugReactor = new(LogLevel.All);
        DebugReactor.Activate();
        TextFileReactor = new(LogLevel.All);
        TextFileReactor.Activate();
    }

    /// <summary>Adds itself to a line, and is asked for its text only if the line is written.</summary>
    public interface ILogExtension
    {
        void AppendTo(StringBuilder text);
    }

    /// <summary>It takes every line until a program's start says which it wants.</summary>
    public static DebugReactor DebugReactor { get; }

    public static TextFileReactor TextFileReactor { get; }

    public static bool DisableAll { get; set; }

    public static LogLevel MinimumTriggerLevel { get; set; }

    internal static ImmutableArray<Reactor> Reactors => sm_reactors;

    /// <summary>For subsystems and sinks alike, from 1 on.</summary>
    internal static int GetNextID() => Interlocked.Increment(ref sm_lastID);

    internal static bool IsWanted(LogLevel level, string subsystem)
    {
        if (DisableAll || level < MinimumTriggerLevel || level == LogLevel.None)
            return false;
        foreach (var reactor in sm_reactors)
        {
            if (reactor.CheckIfEligible(level, subsystem))
                return level >= LowestFilterOf(subsystem) && Enum.IsDefined(level);
        }
        return false;
    }

    internal static LogLevel LowestFilterOf(string subsystem)
    {
        LogLevel? lowest = null;
        foreach (var reactor in sm_reactors)
        {
            if (reactor.FilterOf(subsystem) is { } filter && (lowest is null || filter < lowest))
                lowest = filter;
        }
        return lowest ?? LogLevel.All;
    }

    internal static void Dispatch(LogRecord record)
    {
        foreach (var reactor in sm_reactors)
        {
            try
            {
                if (reactor.CheckIfEligible(record.Severity, record.Subsystem))
                    reactor.Write(record);
            }
            catch (Exception fault)
            {
                // Nobody expects a log line to fail, and the log can't tell of its own fault.
                Console.Error.WriteLine($"The log sink {reactor.Name} failed: {fault}");
            }
        }
    }
}
