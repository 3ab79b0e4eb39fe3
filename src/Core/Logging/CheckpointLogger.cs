using System.Diagnostics;

/// <summary>Logs the time that has passed at each stage of a task, from its creation to its disposal.</summary>
public sealed class CheckpointLogger : IDisposable
{
    private readonly LogSubSystem m_log;
    private readonly string? m_disposeMessage;
    private readonly long m_start = Stopwatch.GetTimestamp();

    public CheckpointLogger(string subsystem, string? startMessage = null, string? disposeMessage = null)
    {
        m_log = LogSubSystem.Create(subsystem);
        m_disposeMessage = disposeMessage;
        Checkpoint(startMessage);
    }

    /// <param name="write">Writes the line. If null, it is traced in the subsystem's log.</param>
    public void Checkpoint(string? message, Action<string>? write = null)
    {
        if (message is not null)
            (write ?? m_log.Trace)($"{message} ({Stopwatch.GetElapsedTime(m_start).TotalMilliseconds:0} ms)");
    }

    public void Dispose() => Checkpoint(m_disposeMessage);
}
