using SQLite;

namespace MORV.Service;

/// <summary>Thrown if the save can't be read or written for a reason that the player can be told.</summary>
internal sealed class SaveFaultException(SaveFault fault, string message, Exception? cause = null) : Exception(message, cause)
{
    /// <summary>If less space than this is left, a failed write without a known reason is blamed on a full disk.</summary>
    private const long NEARLY_FULL_BYTES = 256 * 1024;

    public SaveFault Fault => fault;

    /// <summary>Returns what an exception says about the save.</summary>
    /// <returns><see cref="SaveFault.None"/> if the exception is a bug in the program, and not a problem with the save.</returns>
    public static SaveFault FaultOf(Exception thrown, string folder) => thrown switch
    {
        SaveFaultException known => known.Fault,
        SQLiteException { Result: SQLite3.Result.Full } => SaveFault.DiskFull,
        SQLiteException { Result: SQLite3.Result.Corrupt or SQLite3.Result.NonDBFile } => SaveFault.Damaged,
        SQLiteException { Result: SQLite3.Result.Busy } => SaveFault.AlreadyRunning,
        SQLiteException { Result: SQLite3.Result.IOError or SQLite3.Result.ReadOnly or SQLite3.Result.CannotOpen or SQLite3.Result.Perm } =>
            WhyUnwritable(folder),
        _ => SaveFault.None,
    };

    public static SaveFault WhyUnwritable(string folder)
    {
        var existing = new DirectoryInfo(folder);
        while (existing is { Exists: false, Parent: { } parent })
            existing = parent;
        try
        {
            return new DriveInfo(existing.FullName).AvailableFreeSpace < NEARLY_FULL_BYTES
                ? SaveFault.DiskFull
                : SaveFault.FolderNotWritable;
        }
        catch (Exception)
        {
            // Error handlers call this method, so it must not fail itself, whatever the system reports when it runs out of something.
            return SaveFault.FolderNotWritable;
        }
    }
}
