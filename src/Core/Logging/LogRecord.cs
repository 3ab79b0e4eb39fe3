using System.Globalization;

/// <summary>One line of the log.</summary>
public sealed record LogRecord(string Subsystem, LogLevel Severity, string Message)
{
    public DateTime TimeStamp { get; } = DateTime.UtcNow;

    /// <summary>The line as text, such as "[WARN] Ledger: the upload failed".</summary>
    public string Line => $"[{(Severity == LogLevel.All ? "ALL " : LogLevelToString())}] {Subsystem}: {Message}";

    public string LogLevelToString() => Severity switch
    {
        LogLevel.DebugHigh => "DBGH",
        LogLevel.DebugMed => "DBGM",
        LogLevel.DebugLow => "DBGL",
        not (LogLevel.All or LogLevel.None) when Enum.IsDefined(Severity) => Severity.ToString()[..4].ToUpperInvariant(),
        _ => "????",
    };

    public string TimeStampToString(bool utc) =>
        (utc ? TimeStamp : TimeStamp.ToLocalTime()).ToString("MM/dd/yy HH:mm:ss.fff", CultureInfo.InvariantCulture);

    public override string ToString() =>
        $"{TimeStampToString(utc: false)}[{LogLevelToString()}] {Subsystem[..Math.Min(15, Subsystem.Length)],-16}{Message}";
}
