using System.Text.RegularExpressions;
using Engine;
using TextBrowserHelpers;

namespace MORV.Texts;

/// <summary>Finds the places in the game's own files that refer to a text.</summary>
/// <param name="root">The repository's folder.</param>
internal sealed class GameReferences(string root)
{
    private static readonly string[] sm_codeFolders = ["src", "tests"];

    public string ContentFolder { get; } = Path.Combine(root, "content");

    private IEnumerable<string> ContentFiles => FilesIn("content", "*.json").Concat(FilesIn("content", "*.xml"));

    public TextReference FindInContent(STKey key) => Find(key, ContentFiles, InContent(key));

    /// <summary>A text that code refers to can't be renamed by a tool, because code may assemble the name from pieces, or test it.</summary>
    public TextReference FindInCode(STKey key) =>
        Find(key, sm_codeFolders.SelectMany(folder => FilesIn(folder, "*.cs")), new($@"""[^""]*(?<!\w){Regex.Escape(key.Name)}(?!\w)"));

    /// <summary>Renames a text in the string tables of all languages, and in all templates and layouts.</summary>
    /// <returns>The reasons why that isn't possible. If there are any, nothing has changed.</returns>
    public List<string> Rename(STKey key, STKey newKey)
    {
        var tables = TablesOfAllLanguages();
        if (tables[0][key.Section, key.Key] is null)
            return [$"there is no text {key}"];
        if (GameTables.FindFault(newKey) is { } fault)
            return [fault];
        if (tables.Exists(table => table[newKey.Section, newKey.Key] is not null))
            return [$"{newKey}: there is already a text with this key"];
        if (FindInCode(key) is { ReferenceCount: > 0 } inCode)
            return [.. inCode.References.Select(place => $"{place}: code uses this text, so rename it there by hand")];

        foreach (var file in ContentFiles)
        {
            var text = File.ReadAllText(file);
            if (InContent(key).Replace(text, newKey.Name) is var renamed && renamed != text)
                AtomicFile.Write(file, renamed);
        }
        foreach (var table in tables)
        {
            table[newKey.Section, newKey.Key] = table[key.Section, key.Key];
            table[key.Section, key.Key] = null;
            table.Save();
        }
        return [];
    }

    /// <summary>Matches the key if it is a whole value, or one of several values in a layout.</summary>
    private static Regex InContent(STKey key) => new($"""(?<=["\s;]){Regex.Escape(key.Name)}(?=["\s;])(?!"\s*:)""");

    private TextReference Find(STKey key, IEnumerable<string> files, Regex pattern)
    {
        var reference = new TextReference(key.Section, key.Key);
        foreach (var file in files)
        {
            foreach (var (index, line) in File.ReadLines(file).Index().Where(line => line.Item.Contains(key.Name) && pattern.IsMatch(line.Item)))
                reference.AddReference($"{Path.GetRelativePath(root, file)}:{index + 1}");
        }
        return reference;
    }

    private IEnumerable<string> FilesIn(string folder, string pattern) => Directory.Exists(Path.Combine(root, folder))
        ? Directory.EnumerateFiles(Path.Combine(root, folder), pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        : [];

    /// <summary>Returns the tables of all languages, English first.</summary>
    private List<GameTables> TablesOfAllLanguages() =>
    [
        new(ContentFolder),
        .. Directory.EnumerateFiles(Path.Combine(ContentFolder, StringTable.STRING_DIRECTORY))
            .Select(file => Path.GetFileName(file).Split('.'))
            .Where(parts => parts.Length == 3)
            .Select(parts => parts[1])
            .Distinct()
            .Select(culture => new GameTables(ContentFolder, culture)),
    ];
}
