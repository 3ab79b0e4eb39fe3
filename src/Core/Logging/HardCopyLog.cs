/// <summary>A file of log lines. It begins empty with its first line. Safe on any thread.</summary>
public sealed class HardCopyLog(string fileName)
{
    private readonly Lock m_lock = new();
    private StreamWriter? m_file;
    private bool m_hasBegun;

    /// <summary>In which a viewer shows a line of this level.</summary>
    public static Color GetColor(LogLevel level) => level switch
    {
        < LogLevel.Status => Grey((int)level / 200f + 0.2f),
        LogLevel.Status => Grey(1),
        <= LogLevel.Warning => new(1, 1, 0, 1),
        <= LogLevel.Abort => new(1, 0, 0, 1),
        _ => Grey(0.5f),
    };

    /// <summary>Null while the file is closed.</summary>
    public Stream? GetPhysLog() => m_file?.BaseStream;

    public void WriteLine(string line)
    {
        lock (m_lock)
        {
            m_file ??= new(fileName, append: m_hasBegun) { AutoFlush = true };
            m_hasBegun = true;
            m_file.WriteLine(line);
        }
    }

    /// <summary>A later line opens it again.</summary>
    public void Close()
    {
        lock (m_lock)
        {
            m_file?.Dispose();
            m_file = null;
        }
    }

    private static Color Grey(float light) => new(light, light, light, 1);
}
