using System.Collections.Concurrent;
using System.Text;

/// <summary>The name under which a class writes to the log, and its minimum level. Safe on any thread.</summary>
public sealed class LogSubSystem : IComparable<LogSubSystem>
{
    public const string UNKNOWN_SUBSYS = "Unknown";

    private static readonly ConcurrentDictionary<string, LogSubSystem> sm_byName = [];
    private static readonly ConcurrentDictionary<string, int> sm_idsByName = [];

    private LogSubSystem(string name, LogLevel level)
    {
        Id = GetSubsysID(name, createIfNotFound: true);
        Name = name;
        Level = level;
    }

    public int Id { get; }

    public string Name { get; }

    public LogLevel Level { get; set; }

    /// <summary>The lowest filter level that any sink has for this subsystem. It applies to all sinks, including those without a filter.</summary>
    public LogLevel ReactorLevel => log.LowestFilterOf(Name);

    /// <summary>Returns the subsystem of this name, and creates it if necessary.</summary>
    public static LogSubSystem Create(string? name, LogLevel initialLevel = LogLevel.All) =>
        sm_byName.GetOrAdd(string.IsNullOrEmpty(name) ? UNKNOWN_SUBSYS : name, name => new(name, initialLevel));

    [PublicAPI]
    public static LogSubSystem? Find(string name) => sm_byName.GetValueOrDefault(name);

    [PublicAPI]
    public static LogSubSystem? Find(int id) => sm_byName.Values.FirstOrDefault(subsystem => subsystem.Id == id);

    /// <summary>Returns the subsystem's id, or 0 if the name is unknown.</summary>
    [PublicAPI]
    public static int FindID(string name) => GetSubsysID(name, createIfNotFound: false);

    public static int GetSubsysID(string name, bool createIfNotFound) =>
        createIfNotFound ? sm_idsByName.GetOrAdd(name, _ => log.GetNextID()) : sm_idsByName.GetValueOrDefault(name);

    /// <summary>Whether a line of this level would be written. Check this before composing an expensive text.</summary>
    public bool IsWriteable(LogLevel level) => level >= Level && log.IsWanted(level, Name);

    public void Log(LogLevel level, string message, Exception? fault = null)
    {
        if (IsWriteable(level))
            log.Dispatch(new(Name, level, fault is null ? message : $"{message}\n{TextOf(fault)}"));
    }

    [PublicAPI]
    public void Log(LogLevel level, string message, log.ILogExtension extension)
    {
        if (!IsWriteable(level))
            return;
        var text = new StringBuilder(message);
        extension.AppendTo(text);
        Log(level, text.ToString());
    }

    public void Trace(string message) => Log(LogLevel.Trace, message);

    public void DebugHigh(string message) => Log(LogLevel.DebugHigh, message);

    [PublicAPI]
    public void DebugMed(string message) => Log(LogLevel.DebugMed, message);

    public void DebugLow(string message) => Log(LogLevel.DebugLow, message);

    public void Status(string message) => Log(LogLevel.Status, message);

    public void Warning(string message, Exception? fault = null) => Log(LogLevel.Warning, message, fault);

    public void Error(string message, Exception? fault = null) => Log(LogLevel.Error, message, fault);

    public void Critical(string message, Exception? fault = null) => Log(LogLevel.Critical, message, fault);

    public void Abort(string message, Exception? fault = null) => Log(LogLevel.Abort, message, fault);

    /// <summary>Writes the message if the condition is false, like the methods below.</summary>
    [PublicAPI]
    public void TraceAssert(bool condition, string message) => Assert(condition, message, LogLevel.Trace);

    [PublicAPI]
    public void DebugHighAssert(bool condition, string message) => Assert(condition, message, LogLevel.DebugHigh);

    [PublicAPI]
    public void DebugMedAssert(bool condition, string message) => Assert(condition, message, LogLevel.DebugMed);

    [PublicAPI]
    public void DebugLowAssert(bool condition, string message) => Assert(condition, message, LogLevel.DebugLow);

    [PublicAPI]
    public void StatusAssert(bool condition, string message) => Assert(condition, message, LogLevel.Status);

    [PublicAPI]
    public void WarningAssert(bool condition, string message) => Assert(condition, message, LogLevel.Warning);

    [PublicAPI]
    public void ErrorAssert(bool condition, string message) => Assert(condition, message, LogLevel.Error);

    [PublicAPI]
    public void CriticalAssert(bool condition, string message) => Assert(condition, message, LogLevel.Critical);

    [PublicAPI]
    public void AbortAssert(bool condition, string message) => Assert(condition, message, LogLevel.Abort);

    public int CompareTo(LogSubSystem? other) => other is null ? 1 : Id.CompareTo(other.Id);

    public override int GetHashCode() => Id;

    public override string ToString() => $"{Name} [{Id} @ {Level} & {ReactorLevel}]";

    /// <summary>Returns the type, message and stack trace of an exception, and then of each inner one.</summary>
    private static string TextOf(Exception fault)
    {
        var text = $"{fault.GetType()}: {fault.Message}\n{fault.StackTrace}";
        return fault.InnerException is { } inner ? $"{text}---- Inner exception ----{TextOf(inner)}" : text;
    }

    private void Assert(bool condition, string message, LogLevel level)
    {
        if (!condition)
            Log(level, message);
    }
}
