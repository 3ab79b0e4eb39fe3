namespace Platform.Utility;

/// <summary>The player's own files: never half written, readable by nobody else, and a fault with one never ends the game.</summary>
public static class SafeFile
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SafeFile));

    /// <param name="onFault">Hears why it failed, in the log's place.</param>
    public static bool Write(string file, byte[] bytes, Action<Exception>? onFault = null) =>
        Try(file, () => WholeFile.Write(file, bytes, isPrivate: true), onFault);

    /// <returns>Null: it is missing, or can't be read.</returns>
    public static byte[]? Read(string file)
    {
        byte[]? bytes = null;
        if (File.Exists(file))
            Try(file, () => bytes = File.ReadAllBytes(file));
        return bytes;
    }

    /// <returns>False also where there was none.</returns>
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
