using System.Runtime.InteropServices;

/// <summary>Recognises what .NET takes for a file although it is none.</summary>
internal static class FileKind
{
    private const int RELATIVE_TO_CURRENT_FOLDER = -100, DONT_FOLLOW_LINKS = 0x100, ONLY_THE_KIND = 1;
    private const int LENGTH_OF_ANSWER = 256, PLACE_OF_KIND = 28;
    private const int KIND = 0xF000, FILE = 0x8000;

    /// <summary>Whether it is a pipe, a socket or a device. Always false if there is nothing at this path, and on other systems than Linux.</summary>
    public static bool IsSpecial(string path)
    {
        var answer = new byte[LENGTH_OF_ANSWER];
        return OperatingSystem.IsLinux()
            && statx(RELATIVE_TO_CURRENT_FOLDER, path, DONT_FOLLOW_LINKS, ONLY_THE_KIND, answer) == 0
            && (BitConverter.ToUInt16(answer, PLACE_OF_KIND) & KIND) != FILE;
    }

    [DllImport("libc")]
    private static extern int statx(int folder, [MarshalAs(UnmanagedType.LPUTF8Str)] string path, int flags, uint wanted, byte[] answer);
}
