/// <summary>Writes the log to a file, as soon as its folder has been set.</summary>
public sealed class TextFileReactor(string fileName, LogLevel level) : log.Reactor(SUBSYS, level)
{
    public const string SUBSYS = "TextFile";
    public const string DEFAULT_HC_LOG = "Client.log";

    private volatile HardCopyLog? m_file;

    public TextFileReactor(LogLevel level) : this(DEFAULT_HC_LOG, level)
    {
    }

    public override bool IsSupported => m_file is not null;

    /// <summary>Sets the folder. The file is only created with the first line.</summary>
    public void SetFolder(string folder)
    {
        m_file?.Close();
        m_file = new(Path.Combine(folder, fileName));
    }

    /// <summary>Writes a line without secrets, because players may pass the file on.</summary>
    public override void Write(LogRecord record) => m_file?.WriteLine(Redaction.OfBody(Redaction.OfAddress(record.ToString())));

    protected override bool OnDeactivate()
    {
        m_file?.Close();
        return true;
    }
}
