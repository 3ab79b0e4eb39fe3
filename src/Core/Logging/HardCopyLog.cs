using System.Globalization;

/// <summary>A log file. Each start of the program begins a new one and keeps the previous one beside it. Safe on any thread.</summary>
public sealed class HardCopyLog(string fileName)
{
    /// <summary>The maximum size. A file that reaches it loses lines from its middle, so it always has the first and the last ones.</summary>
    private const int MAX_BYTES = 4_000_000;

    private const int BEGINNING_BYTES = 2_000_000, END_BYTES = 1_000_000;

    private readonly Lock m_lock = new();
    private StreamWriter? m_file;
    private bool m_hasBegun;
    private long m_bytesLeftOut;

    /// <summary>The first line of the file, which identifies the program and the system.</summary>
    private static string Heading => $"MORV {Device.EngineVersion}, {Device.System}, {CultureInfo.CurrentUICulture.Name}";

    /// <summary>Returns the colour in which a viewer shows lines of this level.</summary>
    [PublicAPI]
    public static Color GetColor(LogLevel level) => level switch
    {
        < LogLevel.Status => Grey((int)level / 200f + 0.2f),
        LogLevel.Status => Grey(1),
        <= LogLevel.Warning => new(1, 1, 0, 1),
        <= LogLevel.Abort => new(1, 0, 0, 1),
        _ => Grey(0.5f),
    };

    /// <summary>Returns the underlying stream, or null while the file is closed.</summary>
    [PublicAPI]
    public Stream? GetPhysLog() => m_file?.BaseStream;

    public void WriteLine(string line)
    {
        lock (m_lock)
        {
            m_file ??= Open();
            if (m_file.BaseStream.Length >= MAX_BYTES)
                LeaveOutMiddle(m_file);
            m_file.WriteLine(line);
        }
    }

    /// <summary>Closes the file. The next line opens it again.</summary>
    public void Close()
    {
        lock (m_lock)
        {
            m_file?.Dispose();
            m_file = null;
        }
    }

    private StreamWriter Open()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(fileName))!);
        if (!m_hasBegun && File.Exists(fileName))
            File.Move(fileName, Path.ChangeExtension(fileName, $"before{Path.GetExtension(fileName)}"), overwrite: true);
        var stream = new FileStream(fileName, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read);
        stream.Seek(0, SeekOrigin.End);
        var file = new StreamWriter(stream) { AutoFlush = true };
        if (!m_hasBegun)
            file.WriteLine(Heading);
        m_hasBegun = true;
        return file;
    }

    private void LeaveOutMiddle(StreamWriter file)
    {
        var stream = file.BaseStream;
        var end = new byte[END_BYTES];
        stream.Seek(-END_BYTES, SeekOrigin.End);
        stream.ReadExactly(end);
        m_bytesLeftOut += stream.Length - BEGINNING_BYTES - END_BYTES;

        stream.SetLength(BEGINNING_BYTES);
        stream.Seek(0, SeekOrigin.End);
        file.WriteLine($"...\n{m_bytesLeftOut / 1000} KB were left out here, because the log was full. The latest lines follow:");
        stream.Write(end.AsSpan(end.IndexOf((byte)'\n') + 1));
    }

    private static Color Grey(float light) => new(light, light, light, 1);
}
