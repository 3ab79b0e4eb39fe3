namespace MORV.Client;

/// <summary>Keeps the latest lines that commands have written, and raises an event for each new one. Thread-safe.</summary>
public sealed class CSRLogReactor : log.Reactor
{
    private readonly List<string> m_csrLogs = [];
    private readonly int m_csrLogLimit;

    public CSRLogReactor(int limit, string name, LogLevel defaultTriggerLevel) : base(name, defaultTriggerLevel)
    {
        m_csrLogLimit = limit;
        AddFilter(CSR.SubSys.Name, LogLevel.All);
    }

    /// <summary>Raised on the thread that wrote the line.</summary>
    public event Action<string>? m_onLogMessage;

    /// <summary>Oldest first.</summary>
    public List<string> Lines
    {
        get
        {
            lock (m_csrLogs)
                return [.. m_csrLogs];
        }
    }

    public override void Write(LogRecord record)
    {
        lock (m_csrLogs)
        {
            m_csrLogs.Add(record.Line);
            if (m_csrLogs.Count > m_csrLogLimit)
                m_csrLogs.RemoveAt(0);
        }
        m_onLogMessage?.Invoke(record.Line);
    }
}
