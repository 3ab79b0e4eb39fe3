using System.Text;

namespace Engine;

/// <summary>Files that a power cut leaves as they were, or as they should be: written beside the old one, and then moved over it.</summary>
public static class AtomicFile
{
    /// <summary>It is on the disk when this returns. Its folder is made.</summary>
    /// <param name="isPrivate">Nobody else on this machine can read it.</param>
    /// <exception cref="IOException">The old file is still there, as for an <see cref="UnauthorizedAccessException"/>.</exception>
    public static void Write(string file, ReadOnlySpan<byte> bytes, bool isPrivate = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (isPrivate && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new FileStream($"{file}.new", options))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        File.Move($"{file}.new", file, overwrite: true);
    }

    /// <param name="encoding">With its mark at the beginning. Null: UTF-8 without one, as the game's own files are.</param>
    /// <inheritdoc cref="Write(string, ReadOnlySpan{byte}, bool)"/>
    public static void Write(string file, string text, Encoding? encoding = null)
    {
        encoding ??= new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
        Write(file, [.. encoding.GetPreamble(), .. encoding.GetBytes(text)]);
    }
}
