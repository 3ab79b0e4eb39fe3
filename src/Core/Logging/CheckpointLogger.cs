using System.Diagnostics;

/// <summary>Traces how long the stages of some work take, from its making to its disposal.</summary>
public sealed class CheckpointLogger : IDisposable
{
    private readonly LogSubSystem m_log;
    private readonly string? m_disposeMessage;
    private readonly long m_start = Stopwatch.GetTimestamp();

    public CheckpointLogger(string subsystem, string? startMessage = null, string? disposeMessage = null)
    {
        (m_log, m_disposeMessage) = (LogSubSystem.Create(subsystem), disposeMessage);
        Checkpoint(startMessage);
    }

    /// <param name="write">Takes the line in place of the subsystem's trace.</param>
    public void Checkpoint(string? message, Action<string>? write = null)
    {
        if (message is not null)
            (write ?? m_log.Trace)($"{message} ({Stopwatch.GetElapsedTime(m_start).TotalMilliseconds:0} ms)");
    }

    public void Dispose() => Checkpoint(m_disposeMessage);
}
