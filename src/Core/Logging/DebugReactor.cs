/// <summary>Writes the log to standard error.</summary>
public sealed class DebugReactor(LogLevel level) : log.Reactor(SUBSYS, level)
{
    public const string SUBSYS = "LogDebug";

    public override void Write(LogRecord record) => Console.Error.WriteLine($"MORV {record.Line}");
}
