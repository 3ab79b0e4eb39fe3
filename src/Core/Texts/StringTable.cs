using System.Collections.Concurrent;

/// <summary>All texts of the game, by section. The files of a section are read on first use.</summary>
/// <param name="readFile">Returns the text of a content file, such as "Strings/BOARD.txt", or null if it doesn't exist.</param>
/// <param name="localize">Returns the localised version of a path without extension, or the same path. If null, texts are in English.</param>
public sealed partial class StringTable(Func<string, string?> readFile, Func<string, string>? localize = null)
{
    public const string STRING_DIRECTORY = "Strings";
    public const string STRING_FILE_EXTENSION = ".txt";

    // A section without a file is stored as null, so that it isn't searched for again.
    private readonly ConcurrentDictionary<string, StringSection?> m_stringTable = new();

    /// <summary>
    /// The table that is used for all lookups. Empty until the program sets its own. The service doesn't use it, because each of its
    /// players has their own language.
    /// </summary>
    public static StringTable Instance { get; set; } = new(_ => null);

    /// <summary>How many times the table was cleared. Texts that were looked up at an earlier revision may be out of date.</summary>
    public int Revision { get; private set; }

    public string GetString(STKey key) => GetString(key, out _);

    /// <summary>Returns the text. If it is missing, returns its key after "*", or after "**" if the whole section is missing.</summary>
    public string GetString(STKey key, out bool found)
    {
        found = false;
        if (m_stringTable.GetOrAdd(key.Section, static (name, table) => table.Read(name), this) is not { } section)
            return "**" + key.Name;

        var text = section.GetString(key.Key, out found);
        return found ? text : "*" + key.Name;
    }

    public string GetStringWithFormat(STKey key, MadlibBlock? args) => FormatString(GetString(key), args);

    [PublicAPI]
    public string GetStringWithFormat(STKey key, MadlibBlockList? args) => FormatString(GetString(key), args);

    /// <summary>Returns the section if it is loaded, otherwise null. Doesn't read any file.</summary>
    public StringSection? GetSection(string name) => m_stringTable.GetValueOrDefault(name);

    /// <summary>Returns the names of all loaded sections, and of those that don't exist.</summary>
    [PublicAPI]
    public string[] GetLoadedStrings() => [.. m_stringTable.Keys];

    /// <returns>False if there is already a section of that name, or if it was previously found missing.</returns>
    public bool AddStringSection(StringSection section) => m_stringTable.TryAdd(section.Name, section);

    /// <summary>Clears the table. Loads in progress continue, and add their sections afterwards.</summary>
    public void Clear()
    {
        m_stringTable.Clear();
        Revision++;
    }

    public static string FormatString(string format, MadlibBlock? args) => FormatString(format, [args ?? new()]);

    public static string FormatString(string format, MadlibBlockList? args)
    {
        var grammar = new Grammar();
        foreach (var block in args ?? [])
        {
            foreach (var argument in block.ArgumentList)
                grammar.AddMadlibArg(block.GetToken(), argument);
        }
        return grammar.Parse(format);
    }

    /// <summary>Replaces typographic dashes, quotes and spaces by plain ones.</summary>
    public static void ReplaceSpecialCharacters(ref string? text)
    {
        if (text is null)
            return;

        text = string.Concat(text.Select(letter => letter switch
        {
            '\u2013' or '\u2014' or '\u2015' => "-",
            '\u2017' => "_",
            '\u2018' or '\u2019' or '\u201B' or '\u2032' => "'",
            '\u201A' => ",",
            '\u201C' or '\u201D' or '\u201E' or '\u2033' => "\"",
            '\u2026' => "...",
            '\uFFFD' or '\u00A0' => " ",
            _ => letter.ToString(),
        }));
    }

    /// <summary>Reads a section. Keys that the translation lacks keep their English text.</summary>
    private StringSection? Read(string name)
    {
        // Keys may also come from messages, so a section's name must not lead to another folder.
        if (name.Length == 0 || !name.All(char.IsAsciiLetterOrDigit))
            return null;

        var english = $"{STRING_DIRECTORY}/{name}";
        StringSection? section = null;
        foreach (var path in new[] { localize?.Invoke(english) ?? english, english }.Distinct())
        {
            if (readFile(path + STRING_FILE_EXTENSION) is { } file)
                (section ??= new(name)).AddFile(file);
        }
        return section;
    }
}
