/// <summary>Keeps the game's folders private: no other login on this machine can enter them, and nothing in them leads out.</summary>
public static class PrivateFolder
{
    public const UnixFileMode OWNER = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>Creates the folder, or closes an existing one to others. A folder for everybody's files, such as /tmp, stays open.</summary>
    /// <returns>The full path.</returns>
    /// <exception cref="IOException">The folder can't be created.</exception>
    /// <exception cref="UnauthorizedAccessException">
    /// The same, because of missing rights. Or the folder exists, but another login has put it into a folder like /tmp.
    /// </exception>
    public static string Create(string path)
    {
        if (OperatingSystem.IsWindows())
            return Directory.CreateDirectory(path).FullName;

        var folder = Directory.CreateDirectory(path, OWNER);

        // A link has rights and a place of its own, which mean nothing.
        var target = (DirectoryInfo)(folder.ResolveLinkTarget(returnFinalTarget: true) ?? folder);
        if (target.Parent?.UnixFileMode.HasFlag(UnixFileMode.StickyBit) == true)
        {
            target.UnixFileMode = OWNER; // only its owner can do this
            return folder.FullName;
        }
        try
        {
            if (target.UnixFileMode != OWNER && !target.UnixFileMode.HasFlag(UnixFileMode.StickyBit))
                target.UnixFileMode = OWNER;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // The folder belongs to another login, or its file system knows no rights.
        }
        return folder.FullName;
    }

    /// <summary>
    /// Looks for anything in a folder that the game never puts there. In a save or an update that somebody has sent, a link could make the
    /// game overwrite, delete or publish the player's other files, and whoever opens a pipe may wait for ever.
    /// </summary>
    /// <returns>
    /// The path of something that is neither a file nor a folder, or of a folder that can't be searched; null if there is neither. The folder
    /// itself may be a link, for example to another disk.
    /// </returns>
    public static string? FindSpecialFile(string path)
    {
        // Links are listed before the folders that they lead to, so none is followed.
        var everything = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.None };
        return !Directory.Exists(path) ? null
            : new DirectoryInfo(path).EnumerateFileSystemInfos("*", everything).FirstOrDefault(IsSpecial)?.FullName;
    }

    private static bool IsSpecial(FileSystemInfo entry) =>
        entry.LinkTarget is not null || (entry is DirectoryInfo ? IsClosed(entry) : FileKind.IsSpecial(entry.FullName));

    /// <summary>Whether it is a folder whose owner can't search it. They may still be able to open its files, or open it up later.</summary>
    private static bool IsClosed(FileSystemInfo folder) =>
        !OperatingSystem.IsWindows() && !folder.UnixFileMode.HasFlag(UnixFileMode.UserRead | UnixFileMode.UserExecute);
}
