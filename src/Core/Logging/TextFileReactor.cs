/// <summary>Writes the log to a file, which begins empty at each activation.</summary>
public sealed class TextFileReactor(string fileName, LogLevel level) : log.Reactor(SUBSYS, level)
{
    public const string SUBSYS = "TextFile";
    public const string DEFAULT_HC_LOG = "Client.log";

    private TextWriter? m_file;

    public override void Write(LogRecord record) => m_file?.WriteLine(record);

    protected override bool OnActivate()
    {
        m_file ??= TextWriter.Synchronized(new StreamWriter(fileName) { AutoFlush = true });
        return true;
    }

    protected override bool OnDeactivate()
    {
        Interlocked.Exchange(ref m_file, null)?.Dispose();
        return true;
    }
}
