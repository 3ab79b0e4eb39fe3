using System.Text;
using Engine;

namespace TextBrowserHelpers;

// Handles YAML files, which refer to a text in a field of its own, or in a change to a nested asset.
public sealed partial class TextReference
{
    public const string SECTION_KEY_FIELD = "m_sectionKey";
    public const string YAML_SECTION_KEY_DECL = SECTION_KEY_FIELD + ": ";
    public const string YAML_MODIFICATION_TARGET_DECL = "- target:";
    public const string YAML_PROPERTY_PATH_DECL = "propertyPath:";
    public const string YAML_PROPERTY_VALUE_DECL = "value:";
    public const char NL = '\n';

    private const string YAML = "%YAML";

    /// <summary>The length of "Assets", the last folder of the project's path, with which an asset's name begins.</summary>
    private const int ASSETS_LENGTH = 6;

    /// <param name="projectPath">The folder that contains the files, without a slash at its end.</param>
    /// <param name="onStep">Called before each file.</param>
    [PublicAPI]
    public static void SearchFilesForReferences(string projectPath, IEnumerable<string> filePaths, Dictionary<string, TextReference> references,
        Action? onStep = null, Action? onComplete = null)
    {
        foreach (var path in filePaths)
        {
            onStep?.Invoke();
            ScanYAMLFile(path, NameOf(path, projectPath), references);
        }
        onComplete?.Invoke();
    }

    public static void ScanYAMLFile(string filePath, string assetName, Dictionary<string, TextReference> references)
    {
        foreach (var entry in ReadEntries(filePath))
        {
            if (entry.FindKey() is { } key)
                AddReference(key.Section, key.Key, assetName, references);
        }
    }

    /// <param name="replacements">The new text for each old one, or null to keep the old one.</param>
    /// <inheritdoc cref="SearchFilesForReferences"/>
    [PublicAPI]
    public static void ReplaceReferencesInFiles(string projectPath, IEnumerable<string> filePaths,
        IReadOnlyDictionary<TextReference, TextReference?> replacements, Action? onStep = null, Action? onComplete = null)
    {
        foreach (var path in filePaths)
        {
            onStep?.Invoke();
            ReplaceReferencesInYAMLFile(path, NameOf(path, projectPath), replacements);
        }
        onComplete?.Invoke();
    }

    /// <summary>Doesn't write a file that refers to none of these texts.</summary>
    public static void ReplaceReferencesInYAMLFile(
        string filePath, string assetName, IReadOnlyDictionary<TextReference, TextReference?> replacements)
    {
        var content = new StringBuilder();
        var hasChanged = false;
        foreach (var entry in ReadEntries(filePath))
        {
            if (entry.FindKey() is { } key && FindReplacement(replacements, key) is { } replacement)
            {
                entry.Write(new(replacement.Section, replacement.Key));
                hasChanged = true;
            }
            foreach (var line in entry.Lines)
                content.AppendLine(line);
        }
        if (hasChanged)
            AtomicFile.Write(filePath, content.ToString());
    }

    private static TextReference? FindReplacement(IReadOnlyDictionary<TextReference, TextReference?> replacements, STKey key) =>
        replacements.FirstOrDefault(pair => pair.Key.Section == key.Section && pair.Key.Key == key.Key).Value;

    private static string NameOf(string path, string projectPath) => path[(projectPath.Length - ASSETS_LENGTH)..];

    /// <returns>All lines in their order, or none if the file isn't in YAML.</returns>
    private static IEnumerable<Entry> ReadEntries(string filePath)
    {
        using var reader = new StreamReader(filePath);
        if (reader.ReadLine() is not { } first || !first.StartsWith(YAML, StringComparison.Ordinal))
            yield break;

        yield return new([first]);
        while (reader.ReadLine() is { } line)
        {
            if (line.IndexOf(YAML_SECTION_KEY_DECL, StringComparison.Ordinal) is >= 0 and var start)
                yield return new([line], 0, start + YAML_SECTION_KEY_DECL.Length);
            else if (line.Contains(YAML_MODIFICATION_TARGET_DECL))
                yield return ReadModification([line, .. Enumerable.Range(0, 4).Select(_ => reader.ReadLine() ?? "")]);
            else
                yield return new([line]);
        }
    }

    /// <param name="lines">Two lines with the target of the change, and three that say what changes, and to what value.</param>
    private static Entry ReadModification(string[] lines)
    {
        var path = Array.FindIndex(lines, 2, line => line.Contains(YAML_PROPERTY_PATH_DECL));
        if (path < 0 || !lines[path].Contains(SECTION_KEY_FIELD))
            return new(lines);

        for (var i = 2; i < lines.Length; i++)
        {
            if (i != path && lines[i].IndexOf(YAML_PROPERTY_VALUE_DECL, StringComparison.Ordinal) is >= 0 and var start)
                return new(lines, i, start + YAML_PROPERTY_VALUE_DECL.Length);
        }
        return new(lines);
    }

    /// <summary>Lines that belong together. One of them may refer to a text, from the character <paramref name="Start"/> on.</summary>
    private sealed record Entry(string[] Lines, int Line = -1, int Start = 0)
    {
        private string Value => Lines[Line][Start..].Trim();

        /// <returns>Null if the entry refers to no text, or to one without section or key.</returns>
        public STKey? FindKey() =>
            Line >= 0 && Value.Contains(STKey.SECTION_SPLIT) && new STKey(Value) is { Section: not "", Key: not "" } key ? key : null;

        public void Write(STKey key)
        {
            var line = Lines[Line];
            var start = line.IndexOf(Value, Start, StringComparison.Ordinal);
            Lines[Line] = line[..start] + key.Name + line[(start + Value.Length)..];
        }
    }
}
