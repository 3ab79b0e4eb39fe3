using System.Globalization;
using System.Text;

namespace MORV.Service;

/// <summary>The store's <see cref="Commits"/>, written down beside it after each one. It may be a little behind, but never ahead.</summary>
internal sealed class CommitCountFile(string folder) : IDisposable
{
    private const string FILE_NAME = "Service.commits";

    private readonly string m_file = Path.Combine(folder, FILE_NAME);
    private FileStream? m_stream;

    /// <summary>It knows of transactions that this store doesn't have.</summary>
    public bool IsAheadOf(Commits commits)
    {
        try
        {
            return File.Exists(m_file) && File.ReadAllText(m_file).Split(' ') is [var origin, var count]
                && origin == commits.Origin && long.TryParse(count, out var marked) && marked > commits.Count;
        }
        catch (Exception unreadable) when (unreadable is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <remarks>It doesn't wait for the disk: after a power cut the mark is an older one, which does no harm.</remarks>
    public void Set(Commits commits)
    {
        try
        {
            // Always of one length, so there is room for it on a full disk, too.
            m_stream ??= new(m_file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
            m_stream.Position = 0;
            m_stream.Write(Encoding.ASCII.GetBytes(string.Create(CultureInfo.InvariantCulture, $"{commits.Origin} {commits.Count:d19}")));
        }
        catch (Exception unwritable) when (unwritable is IOException or UnauthorizedAccessException)
        {
            // The transaction itself is on the disk.
        }
    }

    public void Dispose() => m_stream?.Dispose();
}
