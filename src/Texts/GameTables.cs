using System.Text.RegularExpressions;
using Engine;
using TextResourceEditorHelpers;

namespace MORV.Texts;

/// <summary>The string tables of one language, as the game reads them.</summary>
internal sealed partial class GameTables
{
    private readonly string m_folder;
    private readonly string m_ending;
    private readonly SortedDictionary<string, SortedDictionary<string, string>> m_sections = new(StringComparer.Ordinal);

    /// <param name="culture">A language such as "de-DE", or null for English.</param>
    /// <exception cref="LocDoc.LocDocException">The culture isn't a valid name. As it becomes part of file names, a document mustn't be
    /// able to lead them elsewhere.</exception>
    public GameTables(string contentFolder, string? culture = null)
    {
        if (culture is not null && !Culture.IsMatch(culture))
            throw LocDoc.CreateException($"\"{culture}\" isn't a language code like de-DE");
        m_folder = Path.Combine(contentFolder, StringTable.STRING_DIRECTORY);
        m_ending = (culture is null ? "" : LocaleManifest.MANIFEST_FILE_LOCALE_SEP + culture) + StringTable.STRING_FILE_EXTENSION;
        foreach (var file in Directory.EnumerateFiles(m_folder, $"*{m_ending}"))
        {
            var name = Path.GetFileName(file)[..^m_ending.Length];
            if (name.Contains('.'))
                continue;
            var section = new StringTable.StringSection(name);
            section.AddFile(File.ReadAllText(file));
            m_sections[name] = new(section.Dict.ToDictionary(), StringComparer.Ordinal);
        }
    }

    [GeneratedRegex(@"^[A-Z0-9]+_[A-Z0-9_]+\z")]
    private static partial Regex WellFormed { get; }

    [GeneratedRegex(@"^[A-Za-z]+(-[A-Za-z0-9]+)*\z")]
    private static partial Regex Culture { get; }

    /// <summary>All texts, with real line breaks.</summary>
    public IEnumerable<(string Section, string Key, string Text)> Texts =>
        m_sections.SelectMany(section => section.Value.Select(entry => (section.Key, entry.Key, entry.Value)));

    /// <summary>Null if there is no such text. Setting null removes the text.</summary>
    public string? this[string section, string key]
    {
        get => m_sections.GetValueOrDefault(section)?.GetValueOrDefault(key);
        set
        {
            if (value is null)
                m_sections.GetValueOrDefault(section)?.Remove(key);
            else if (m_sections.TryGetValue(section, out var entries))
                entries[key] = value;
            else
                m_sections[section] = new(StringComparer.Ordinal) { [key] = value };
        }
    }

    /// <summary>Checks a key, because its section becomes a file name, which no document may lead elsewhere.</summary>
    /// <returns>Null if a table can hold this key.</returns>
    public static string? FindFault(STKey key) => WellFormed.IsMatch(key.Name)
        ? null
        : $"{key}: a key must be a section, an underscore, and then capitals, digits and underscores";

    /// <summary>Writes only the files whose texts have changed, and deletes those without texts.</summary>
    public void Save()
    {
        foreach (var (name, entries) in m_sections)
        {
            var file = Path.Combine(m_folder, name + m_ending);
            var text = string.Concat(entries.Select(entry => $"{entry.Key}\n{entry.Value.Replace("\n", @"\n").Replace("\r", @"\r")}\n"));
            if (text.Length == 0)
                File.Delete(file);
            else if (!File.Exists(file) || File.ReadAllText(file) != text)
                AtomicFile.Write(file, text);
        }
    }
}
