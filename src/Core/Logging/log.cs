using System.Collections.Immutable;

/// <summary>Hands finished lines to the sinks that want them.</summary>
public static partial class log
{
    // Replaced, never changed: a line on another thread walks a list that stands still.
    private static ImmutableArray<Reactor> sm_reactors = [];

    static log()
    {
        DebugReactor = new(LogLevel.Warning);
        DebugReactor.Activate();
    }

    public static DebugReactor DebugReactor { get; }

    public static bool DisableAll { get; set; }

    public static LogLevel MinimumTriggerLevel { get; set; }

    internal static ImmutableArray<Reactor> Reactors => sm_reactors;

    internal static bool IsWanted(LogLevel level, string subsystem)
    {
        if (DisableAll || level < MinimumTriggerLevel || level == LogLevel.None)
            return false;
        // The lowest filter that any sink has for a subsystem binds all sinks, also those without one.
        LogLevel? bound = null;
        var isTaken = false;
        foreach (var reactor in sm_reactors)
        {
            if (reactor.FilterOf(subsystem) is { } filter && (bound is null || filter < bound))
                bound = filter;
            isTaken |= reactor.CheckIfEligible(level, subsystem);
        }
        return isTaken && level >= (bound ?? LogLevel.All);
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
