using System.Globalization;
using System.Text;

namespace Platform.Support;

/// <summary>One request for help. It's a text file with the information for the desk, an empty line, and the player's text.</summary>
public sealed record SupportTicket(DateTime Written, string Text)
{
    private const string NAME_FORMAT = "yyyy-MM-dd HH.mm.ss", EXTENSION = ".txt";

    public static string Folder => Path.Combine(OS.GetStableFilesDirectory(), "help");

    /// <returns>The path of the file, or null if it couldn't be written.</returns>
    public static string? Save(string text, IReadOnlyList<string> tags, IReadOnlyDictionary<long, string> customFields)
    {
        var now = Clock.UtcNow.ToLocalTime();
        var names = CustomerSupport.DefaultCustomFields.ToDictionary(field => field.Value, field => field.Key);
        List<string> lines = [$"about: {string.Join(", ", tags)}"];
        lines.AddRange(customFields.Select(field => $"{names.GetValueOrDefault(field.Key, $"{field.Key}")}: {field.Value}"));
        var file = Path.Combine(Folder, now.ToString(NAME_FORMAT, CultureInfo.InvariantCulture) + EXTENSION);
        return SafeFile.Write(file, Encoding.UTF8.GetBytes($"{string.Join('\n', lines)}\n\n{text}\n")) ? file : null;
    }

    /// <summary>Returns the newest first.</summary>
    public static List<SupportTicket> LoadAll() => !Directory.Exists(Folder) ? [] :
        [.. Directory.GetFiles(Folder, $"*{EXTENSION}").OrderDescending(StringComparer.Ordinal).Select(Load).OfType<SupportTicket>()];

    /// <returns>Null if it's a different kind of file, or can't be read.</returns>
    private static SupportTicket? Load(string file)
    {
        var isNamed = DateTime.TryParseExact(
            Path.GetFileNameWithoutExtension(file), NAME_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.None, out var written);
        return isNamed && SafeFile.Read(file) is { } bytes && Encoding.UTF8.GetString(bytes).Split("\n\n", 2) is [_, var text]
            ? new(written, text.Trim())
            : null;
    }
}
