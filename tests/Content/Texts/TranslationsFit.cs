using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>
/// Each language that the game offers has the same texts as English, with the same placeholders and tags, and no others. Only the console,
/// which is for developers, is always in English.
/// </summary>
internal sealed partial class TranslationsFit : IContentRule
{
    private const string ENGLISH_ONLY = "CONSOLE";

    /// <summary>Matches a placeholder with its number format, such as %t$AMT$.</summary>
    [GeneratedRegex(@"(?:%[-+0taz]+[0-9.]*)?(?<gap>\$[^#$&{}%\s]+\$)")]
    private static partial Regex Gap { get; }

    [GeneratedRegex("<[^>]+>")]
    private static partial Regex Tag { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        Func<string, string?> read = TestContent.Library.Index.ReadText;
        var offered = LocaleManifest.LocaleRegistry.FromFile(read);
        var tables = Directory.EnumerateFiles(Path.Combine(Repository.Content, StringTable.STRING_DIRECTORY), "*.txt")
            .Select(table => Path.GetFileName(table).Split('.')).ToList();

        foreach (var table in tables.Where(table => table.Length > 2 && offered.FindByCultureCode(table[1]) is null))
            report.Error(string.Join('.', table), $"{LocaleManifest.LocaleRegistry.LOCALE_REGISTRY_FILE} doesn't list {table[1]}");

        foreach (var section in tables.Select(table => table[0]).Distinct().Where(section => section != ENGLISH_ONLY))
        {
            var english = Entries(read($"{StringTable.STRING_DIRECTORY}/{section}.txt"));
            foreach (var language in offered.Where(language => language != offered.DefaultEntry))
            {
                var file = $"{StringTable.STRING_DIRECTORY}/{section}.{language.CultureIsoCode}.txt";
                Compare(english, Entries(read(file)), error => report.Error(file, error));
            }
        }
    }

    private static void Compare(IReadOnlyDictionary<string, string> english, IReadOnlyDictionary<string, string> translated, Action<string> error)
    {
        foreach (var key in translated.Keys.Where(key => !english.ContainsKey(key)))
            error($"{key}: the English table has no such entry; rename or remove it here too");

        foreach (var (key, original) in english)
        {
            if (!translated.TryGetValue(key, out var words))
            {
                if (HasWords(original))
                    error($"{key} is missing; in English it is \"{original}\"");
                continue;
            }
            foreach (var gap in GapsOf(words).Except(GapsOf(original)))
                error($"{key}: the English text has no {gap}, so nothing will fill it");
            foreach (var gap in GapsOf(original).Except(GapsOf(words)))
                error($"{key}: {gap} of the English text is missing");
            if (!TagsOf(words).SequenceEqual(TagsOf(original)))
                error($"{key}: its tags should be those of the English text: {string.Join(' ', TagsOf(original))}");
        }
    }

    /// <summary>A text without words, such as "$CUR$ / $MAX$", is the same in all languages.</summary>
    private static bool HasWords(string text) => Tag.Replace(Gap.Replace(text, ""), "").Replace(@"\n", "").Any(char.IsLetter);

    private static IEnumerable<string> GapsOf(string text) => Gap.Matches(text).Select(match => match.Groups["gap"].Value);

    private static IEnumerable<string> TagsOf(string text) => Tag.Matches(text).Select(match => match.Value).Order(StringComparer.Ordinal);

    private static IReadOnlyDictionary<string, string> Entries(string? file)
    {
        var section = new StringTable.StringSection("");
        section.AddFile(file ?? "");
        return section.Dict;
    }
}
