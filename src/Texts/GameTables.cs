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

    /// <param name="culture">As "de-DE"; null: English.</param>
    /// <exception cref="LocDoc.LocDocException">It becomes part of each file's name: no document may lead that elsewhere.</exception>
    public GameTables(string contentFolder, string? culture = null)
    {
        if (culture is not null && !Culture.IsMatch(culture))
            throw LocDoc.CreateException($"\"{culture}\" is no language, as de-DE is");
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

    /// <summary>With real line breaks.</summary>
    public IEnumerable<(string Section, string Key, string Text)> Texts =>
        m_sections.SelectMany(section => section.Value.Select(entry => (section.Key, entry.Key, entry.Value)));

    /// <summary>Null: there is no such text; so it is taken away, too.</summary>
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

    /// <summary>A section's name becomes that of a file: no document may lead it elsewhere.</summary>
    /// <returns>Null: a table can hold this key.</returns>
    public static string? FindFault(STKey key) => WellFormed.IsMatch(key.Name)
        ? null
        : $"{key}: a key is a section, an underscore, and then capitals, digits and underscores";

    /// <summary>Only the files whose texts have changed; one without any goes.</summary>
    public void Save()
    {
        foreach (var (name, entries) in m_sections)
        {
            var file = Path.Combine(m_folder, name + m_ending);
            var text = string.Concat(entries.Select(entry => $"{entry.Key}\n{entry.Value.Replace("\n", @"\n").Replace("\r", @"\r")}\n"));
            if (text.Length == 0)
                File.Delete(file);
            else if (!File.Exists(file) || File.ReadAllText(file) != text)
                WholeFile.Write(file, text);
        }
    }
}
