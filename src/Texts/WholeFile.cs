using System.Text;

namespace MORV.Texts;

/// <summary>Files that people have worked on: a power cut leaves the old one or the new one.</summary>
internal static class WholeFile
{
    public static void Write(string path, string text, Encoding encoding)
    {
        File.WriteAllText($"{path}.new", text, encoding);
        File.Move($"{path}.new", path, overwrite: true);
    }

    /// <summary>UTF-8 without a mark at its beginning, as the game's own files are.</summary>
    public static void Write(string path, string text) => Write(path, text, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false));
}
