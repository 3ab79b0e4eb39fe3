using System.Collections.Concurrent;

/// <summary>The name and threshold under which a class writes to the log. Safe on any thread.</summary>
public sealed class LogSubSystem
{
    public const string UNKNOWN_SUBSYS = "Unknown";

    private static readonly ConcurrentDictionary<string, LogSubSystem> sm_byName = [];

    private LogSubSystem(string name, LogLevel level) => (Name, Level) = (name, level);

    public string Name { get; }

    public LogLevel Level { get; set; }

    /// <summary>One that has this name already is given as it is.</summary>
    public static LogSubSystem Create(string? name, LogLevel initialLevel = LogLevel.All) =>
        sm_byName.GetOrAdd(string.IsNullOrEmpty(name) ? UNKNOWN_SUBSYS : name, name => new(name, initialLevel));

    public static LogSubSystem? Find(string name) => sm_byName.GetValueOrDefault(name);

    /// <summary>Ask before putting a costly text together.</summary>
    public bool IsWriteable(LogLevel level) => level >= Level && log.IsWanted(level, Name);

    public void Log(LogLevel level, string message, Exception? fault = null)
    {
        if (IsWriteable(level))
            log.Dispatch(new(Name, level, fault is null ? message : $"{message}\n{fault}"));
    }

    public void Trace(string message) => Log(LogLevel.Trace, message);

    public void DebugHigh(string message) => Log(LogLevel.DebugHigh, message);

    public void DebugMed(string message) => Log(LogLevel.DebugMed, message);

    public void DebugLow(string message) => Log(LogLevel.DebugLow, message);

    public void Status(string message) => Log(LogLevel.Status, message);

    public void Warning(string message, Exception? fault = null) => Log(LogLevel.Warning, message, fault);

    public void Error(string message, Exception? fault = null) => Log(LogLevel.Error, message, fault);

    public void Critical(string message, Exception? fault = null) => Log(LogLevel.Critical, message, fault);

    public void Abort(string message, Exception? fault = null) => Log(LogLevel.Abort, message, fault);

    /// <summary>Writes only when the condition fails.</summary>
    public void Assert(bool condition, string message, LogLevel level = LogLevel.Error)
    {
        if (!condition)
            Log(level, message);
    }
}
