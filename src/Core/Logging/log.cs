using System.Collections.Immutable;
using System.Text;

/// <summary>Passes log lines to the sinks that accept them.</summary>
public static partial class log
{
    // Always replaced and never modified, so that other threads can iterate over it safely.
    private static ImmutableArray<Reactor> sm_reactors = [];

    private static int sm_lastID;

    static log()
    {
        DebugReactor = new(LogLevel.All);
        DebugReactor.Activate();
        TextFileReactor = new(LogLevel.All);
        TextFileReactor.Activate();
    }

    /// <summary>Adds text to a log line. Only called if the line is written.</summary>
    public interface ILogExtension
    {
        void AppendTo(StringBuilder text);
    }

    /// <summary>Receives all lines until the program has set its filters at the start.</summary>
    public static DebugReactor DebugReactor { get; }

    public static TextFileReactor TextFileReactor { get; }

    public static bool DisableAll { get; set; }

    public static LogLevel MinimumTriggerLevel { get; set; }

    internal static ImmutableArray<Reactor> Reactors => sm_reactors;

    /// <summary>Returns a unique id for a subsystem or a sink, starting at 1.</summary>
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
                // Callers don't expect logging to fail, and the log can't report its own errors.
                Console.Error.WriteLine($"The log sink {reactor.Name} failed: {fault}");
            }
        }
    }
}
