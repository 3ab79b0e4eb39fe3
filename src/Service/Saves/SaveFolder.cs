using System.Globalization;

namespace MORV.Service;

/// <summary>The service's data folder, locked against other services. A store is never deleted from it, only set aside.</summary>
internal sealed class SaveFolder : IDisposable
{
    private const string LOCK_FILE = "Service.lock";

    /// <summary>The error codes of Linux, macOS and Windows for a file that another process has locked.</summary>
    private static readonly int[] sm_heldByAnother = [11, 35, unchecked((int)0x80070020)];

    private readonly string m_path;
    private readonly FileStream m_claim;

    /// <exception cref="SaveFaultException">Another service is using the folder.</exception>
    public SaveFolder(string path)
    {
        m_path = PrivateFolder.Create(path);
        try
        {
            m_claim = new(Path.Combine(path, LOCK_FILE), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException fault) when (sm_heldByAnother.Contains(fault.HResult))
        {
            throw new SaveFaultException(SaveFault.AlreadyRunning, fault.Message, fault);
        }
    }

    /// <summary>Whether the store is missing or empty while its journal isn't. Creating a new store would destroy that journal.</summary>
    public bool HasOrphanedJournal => !HasData(StoreFile) && HasData(JournalFile);

    public int StoresSetAside => Directory.Exists(AsideFolder) ? Directory.GetDirectories(AsideFolder).Length : 0;

    private string AsideFolder => Path.Combine(m_path, SaveReport.SET_ASIDE_FOLDER);
    private string StoreFile => Path.Combine(m_path, SaveStore.FILE_NAME);
    private string JournalFile => $"{StoreFile}-wal";

    /// <summary>Moves the store, which must be closed, into a new folder of its own.</summary>
    /// <returns>The new folder.</returns>
    public string SetStoreAside(DateTime utcNow)
    {
        var name = Path.Combine(AsideFolder, utcNow.ToString("yyyy-MM-dd_HHmmss", CultureInfo.InvariantCulture));
        var aside = name;
        for (var number = 2; Directory.Exists(aside); number++)
            aside = $"{name}_{number}";
        Directory.CreateDirectory(aside);

        // The journal goes first: if it were left behind alone, the next store would take it for its own.
        foreach (var file in new[] { JournalFile, $"{StoreFile}-shm", StoreFile }.Where(File.Exists))
            File.Move(file, Path.Combine(aside, Path.GetFileName(file)));
        return aside;
    }

    /// <summary>Replaces the store with a copy, and sets the old store aside. If there isn't enough space for the copy, nothing changes.</summary>
    public void Restore(string copy, DateTime utcNow)
    {
        var arriving = $"{StoreFile}.new";
        try
        {
            File.Copy(copy, arriving, overwrite: true);
            Flush(arriving);
        }
        catch
        {
            File.Delete(arriving);
            throw;
        }
        SetStoreAside(utcNow);
        File.Move(arriving, StoreFile);
    }

    public void Dispose() => m_claim.Dispose();

    public static void Flush(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.ReadWrite);
        stream.Flush(flushToDisk: true);
    }

    private static bool HasData(string file) => new FileInfo(file) is { Exists: true, Length: > 0 };
}
