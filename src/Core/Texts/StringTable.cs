using System.Collections.Concurrent;

/// <summary>All words of the game, by section. A section's file is read when its first text is asked for.</summary>
/// <param name="readFile">Gives the text at a path of the content, such as "Strings/BOARD.txt"; null: there is none.</param>
public sealed class StringTable(Func<string, string?> readFile)
{
    public const string STRING_DIRECTORY = "Strings";
    public const string STRING_FILE_EXTENSION = ".txt";

    // Null records a section that has no file, so that nobody looks for it again.
    private readonly ConcurrentDictionary<string, StringSection?> m_stringTable = new();

    /// <summary>The table that texts are looked up in. Empty until the program sets its own: the service needs no words.</summary>
    public static StringTable Instance { get; set; } = new(_ => null);

    /// <summary>Counts how often it was cleared. Words that were looked up under an older count may be out of date.</summary>
    public int Revision { get; private set; }

    public static StringTable FromFolder(string contentFolder) => new(path =>
        Path.Combine(contentFolder, path) is var file && File.Exists(file) ? File.ReadAllText(file) : null);

    public string GetString(STKey key) => GetString(key, out _);

    /// <summary>A text that isn't there reads as its key: after "*" if the entry is missing, after "**" if the section is.</summary>
    public string GetString(STKey key, out bool found)
    {
        var section = GetSection(key.Section);
        string? text = null;
        found = section?.Dict.TryGetValue(key.Key, out text) == true;
        return text ?? (section is null ? "**" : "*") + key.Name;
    }

    public StringSection? GetSection(string name) => m_stringTable.GetOrAdd(name, static (name, table) => table.Load(name), this);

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

    private StringSection? Load(string name)
    {
        // Keys also arrive in messages: a section's name must not lead out of its folder.
        if (name.Length == 0 || !name.All(char.IsAsciiLetterOrDigit))
            return null;

        var path = $"{STRING_DIRECTORY}/{name}";
        var text = readFile($"{path}.{Locale.Instance.Name}{STRING_FILE_EXTENSION}") ?? readFile(path + STRING_FILE_EXTENSION);
        return text is null ? null : new StringSection(name, text);
    }

    /// <summary>One file of texts: a line with a key, a line with its words, and so on.</summary>
    public sealed class StringSection
    {
        public StringSection(string name, string file)
        {
            var entries = new Dictionary<string, string>();
            var lines = file.Split('\n');
            for (var i = 0; i + 1 < lines.Length; i += 2)
                entries.TryAdd(lines[i].Trim('\r'), lines[i + 1].Trim('\r').Replace(@"\n", "\n").Replace(@"\r", "\r"));
            (Name, Dict) = (name, entries);
        }

        public string Name { get; }

        public IReadOnlyDictionary<string, string> Dict { get; }
    }
}
