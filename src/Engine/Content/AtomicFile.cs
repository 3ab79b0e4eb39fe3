using System.Text;

namespace Engine;

/// <summary>
/// Writes files safely: even a power cut leaves either the old or the new contents, because the new file is written beside the old one and
/// then moved over it.
/// </summary>
public static class AtomicFile
{
    /// <summary>Creates the folder if necessary. The new contents are on the disk before they replace the old ones.</summary>
    /// <param name="isPrivate">Whether to hide the file from other users of this machine.</param>
    /// <exception cref="IOException">Writing failed, and the old file is unchanged.</exception>
    /// <exception cref="UnauthorizedAccessException">The same, because of missing rights.</exception>
    public static void Write(string file, ReadOnlySpan<byte> bytes, bool isPrivate = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);

        // There may be a link in its place, and opening that would overwrite the file that it leads to.
        File.Delete($"{file}.new");
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (isPrivate && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream($"{file}.new", options))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        File.Move($"{file}.new", file, overwrite: true);
    }

    /// <param name="encoding">Written with its byte order mark. Null for UTF-8 without one, as in the game's own files.</param>
    /// <inheritdoc cref="Write(string, ReadOnlySpan{byte}, bool)"/>
    public static void Write(string file, string text, Encoding? encoding = null)
    {
        encoding ??= new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
        Write(file, [.. encoding.GetPreamble(), .. encoding.GetBytes(text)]);
    }
}
