namespace Platform.Utility;

/// <summary>
/// Reads and writes the player's private files. They are never left half written, and errors are caught, so that they never end the game.
/// </summary>
public static class SafeFile
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SafeFile));

    /// <param name="onFault">Receives the exception if writing fails. If null, it is logged.</param>
    public static bool Write(string file, byte[] bytes, Action<Exception>? onFault = null) =>
        Try(file, () => AtomicFile.Write(file, bytes, isPrivate: true), onFault);

    /// <returns>Null if the file is missing or can't be read.</returns>
    public static byte[]? Read(string file)
    {
        byte[]? bytes = null;
        if (File.Exists(file))
            Try(file, () => bytes = File.ReadAllBytes(file));
        return bytes;
    }

    /// <returns>False also if there was no file.</returns>
    public static bool Delete(string file) => File.Exists(file) && Try(file, () => File.Delete(file));

    private static bool Try(string file, Action work, Action<Exception>? onFault = null)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            if (onFault is not null)
                onFault(fault);
            else
                sm_log.Warning(Path.GetFileName(file), fault);
            return false;
        }
    }
}
