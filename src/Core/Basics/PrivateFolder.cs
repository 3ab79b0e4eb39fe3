/// <summary>Creates folders that no other login on this machine can enter.</summary>
public static class PrivateFolder
{
    public const UnixFileMode OWNER = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>Creates the folder, or closes an existing one to others. A folder for everybody's files, such as /tmp, stays open.</summary>
    /// <returns>The full path.</returns>
    /// <exception cref="IOException">The folder can't be created.</exception>
    /// <exception cref="UnauthorizedAccessException">The same, because of missing rights.</exception>
    public static string Create(string path)
    {
        if (OperatingSystem.IsWindows())
            return Directory.CreateDirectory(path).FullName;

        var folder = Directory.CreateDirectory(path, OWNER);
        try
        {
            // A link has rights of its own, which mean nothing.
            var rights = (folder.ResolveLinkTarget(returnFinalTarget: true) ?? folder).UnixFileMode;
            if (rights != OWNER && !rights.HasFlag(UnixFileMode.StickyBit))
                folder.UnixFileMode = OWNER;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // The folder belongs to another login, or its file system knows no rights.
        }
        return folder.FullName;
    }
}
