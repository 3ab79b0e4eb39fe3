using System.Globalization;

namespace MORV.Service;

/// <summary>The service's folder, for as long as this service has it to itself. Nothing of a save in it is ever deleted.</summary>
internal sealed class SaveFolder : IDisposable
{
    private const string LOCK_FILE = "Service.lock";

    /// <summary>What Linux, macOS and Windows say of a file that somebody else holds.</summary>
    private static readonly int[] sm_heldByAnother = [11, 35, unchecked((int)0x80070020)];

    private readonly string m_path;
    private readonly FileStream m_claim;

    /// <exception cref="SaveFaultException">Another service has it.</exception>
    public SaveFolder(string path)
    {
        m_path = Directory.CreateDirectory(path).FullName;
        try
        {
            m_claim = new(Path.Combine(path, LOCK_FILE), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException fault) when (sm_heldByAnother.Contains(fault.HResult))
        {
            throw new SaveFaultException(SaveFault.AlreadyRunning, fault.Message, fault);
        }
    }

    /// <summary>The store is gone or empty, but its journal isn't. A new store would destroy that.</summary>
    public bool HasOrphanedJournal => !HasData(StoreFile) && HasData(JournalFile);

    public int StoresSetAside => Directory.Exists(AsideFolder) ? Directory.GetDirectories(AsideFolder).Length : 0;

    private string AsideFolder => Path.Combine(m_path, SaveReport.SET_ASIDE_FOLDER);
    private string StoreFile => Path.Combine(m_path, SaveStore.FILE_NAME);
    private string JournalFile => $"{StoreFile}-wal";

    /// <summary>Moves the store, which must be closed, into a new folder of its own.</summary>
    /// <returns>That folder.</returns>
    public string SetStoreAside(DateTime utcNow)
    {
        var name = Path.Combine(AsideFolder, utcNow.ToString("yyyy-MM-dd_HHmmss", CultureInfo.InvariantCulture));
        var aside = name;
        for (var number = 2; Directory.Exists(aside); number++)
            aside = $"{name}_{number}";
        Directory.CreateDirectory(aside);

        // The journal first: left behind alone, it would be taken for that of the next store.
        foreach (var file in new[] { JournalFile, $"{StoreFile}-shm", StoreFile }.Where(File.Exists))
            File.Move(file, Path.Combine(aside, Path.GetFileName(file)));
        return aside;
    }

    /// <summary>The copy takes the place of the store, which is set aside. If there is no room for it, nothing has changed.</summary>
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
