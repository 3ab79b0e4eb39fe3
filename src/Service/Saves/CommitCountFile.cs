using System.Globalization;
using System.Text;

namespace MORV.Service;

/// <summary>
/// The store's <see cref="Commits"/>, copied to a file after each transaction. It may lag behind the store. If it is ahead, the store has
/// lost transactions.
/// </summary>
internal sealed class CommitCountFile(string folder) : IDisposable
{
    private const string FILE_NAME = "Service.commits";

    private readonly string m_file = Path.Combine(folder, FILE_NAME);
    private FileStream? m_stream;

    /// <summary>Whether the file counts transactions that this store doesn't have.</summary>
    public bool IsAheadOf(Commits commits)
    {
        try
        {
            return File.Exists(m_file) && File.ReadAllText(m_file).Split(' ') is [var origin, var count]
                && origin == commits.Origin && long.TryParse(count, out var counted) && counted > commits.Count;
        }
        catch (Exception unreadable) when (unreadable is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <remarks>This doesn't wait for the disk. A power cut may therefore leave an older count, which does no harm.</remarks>
    public void Set(Commits commits)
    {
        try
        {
            // The text always has the same length, so it can be overwritten even when the disk is full.
            m_stream ??= new(m_file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
            m_stream.Position = 0;
            m_stream.Write(Encoding.ASCII.GetBytes(string.Create(CultureInfo.InvariantCulture, $"{commits.Origin} {commits.Count:d19}")));
        }
        catch (Exception unwritable) when (unwritable is IOException or UnauthorizedAccessException)
        {
            // This does no harm: the transaction itself is on the disk.
        }
    }

    public void Dispose() => m_stream?.Dispose();
}
