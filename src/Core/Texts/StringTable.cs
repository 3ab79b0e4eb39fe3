using System.Collections.Concurrent;

/// <summary>All words of the game, by section. A section's files are read when its first text is asked for.</summary>
/// <param name="readFile">Gives the text at a path of the content, such as "Strings/BOARD.txt"; null: there is none.</param>
/// <param name="localize">Gives the player's language's version of a path without extension, or the path itself. Null: English.</param>
public sealed partial class StringTable(Func<string, string?> readFile, Func<string, string>? localize = null)
{
    public const string STRING_DIRECTORY = "Strings";
    public const string STRING_FILE_EXTENSION = ".txt";

    // Null records a section that has no file, so that nobody looks for it again.
    private readonly ConcurrentDictionary<string, StringSection?> m_stringTable = new();

    /// <summary>The table that texts are looked up in. Empty until the program sets its own: the service needs no words.</summary>
    public static StringTable Instance { get; set; } = new(_ => null);

    /// <summary>Counts how often it was cleared. Words that were looked up under an older count may be out of date.</summary>
    public int Revision { get; private set; }

    public string GetString(STKey key) => GetString(key, out _);

    /// <summary>A text that isn't there reads as its key: after "*" if the entry is missing, after "**" if the section is.</summary>
    public string GetString(STKey key, out bool found)
    {
        found = false;
        if (m_stringTable.GetOrAdd(key.Section, static (name, table) => table.Read(name), this) is not { } section)
            return "**" + key.Name;

        var text = section.GetString(key.Key, out found);
        return found ? text : "*" + key.Name;
    }

    public string GetStringWithFormat(STKey key, MadlibBlock? args) => FormatString(GetString(key), args);

    public string GetStringWithFormat(STKey key, MadlibBlockList? args) => FormatString(GetString(key), args);

    /// <summary>Null unless it is loaded: this reads no file.</summary>
    public StringSection? GetSection(string name) => m_stringTable.GetValueOrDefault(name);

    /// <summary>The names of the loaded sections, and of those that were found missing.</summary>
    public string[] GetLoadedStrings() => [.. m_stringTable.Keys];

    /// <returns>False: it has a section of that name, or has found it missing.</returns>
    public bool AddStringSection(StringSection section) => m_stringTable.TryAdd(section.Name, section);

    /// <summary>Loads that are under way go on, and bring their sections into the cleared table.</summary>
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

    /// <summary>Turns a typesetter's dashes, quotes and blanks into those of a typewriter.</summary>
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

    /// <summary>The translation is laid over the English texts: a key that it lacks keeps those.</summary>
    private StringSection? Read(string name)
    {
        // Keys also arrive in messages: a section's name must not lead out of its folder.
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
