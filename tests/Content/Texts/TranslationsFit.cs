using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>A translation is for a language that the game offers, has only keys of the English table, and only gaps that those have.</summary>
internal sealed partial class TranslationsFit : IContentRule
{
    [GeneratedRegex(@"\$[^#$&{}%\s]+\$")]
    private static partial Regex Gap { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        Func<string, string?> read = TestContent.Library.Index.ReadText;
        var offered = LocaleManifest.LocaleRegistry.FromFile(read);
        var tables = Directory.EnumerateFiles(Path.Combine(Repository.Content, StringTable.STRING_DIRECTORY), "*.txt");
        foreach (var name in tables.Select(table => Path.GetFileName(table)))
        {
            if (name.Split('.') is not [var section, var culture, _])
                continue;

            var file = $"{StringTable.STRING_DIRECTORY}/{name}";
            if (offered.FindByCultureCode(culture) is null)
                report.Error(file, $"{LocaleManifest.LocaleRegistry.LOCALE_REGISTRY_FILE} doesn't list {culture}");

            var english = Entries(read($"{StringTable.STRING_DIRECTORY}/{section}.txt"));
            foreach (var (key, words) in Entries(read(file)))
            {
                if (!english.TryGetValue(key, out var original))
                    report.Error(file, $"{key}: {section}.txt has no such entry; rename or remove it here too");
                else if (GapsOf(words).Except(GapsOf(original)).FirstOrDefault() is { } gap)
                    report.Error(file, $"{key}: the English text has no {gap}, so nothing will fill it");
            }
        }
    }

    private static IEnumerable<string> GapsOf(string words) => Gap.Matches(words).Select(gap => gap.Value);

    private static IReadOnlyDictionary<string, string> Entries(string? file)
    {
        var section = new StringTable.StringSection("");
        section.AddFile(file ?? "");
        return section.Dict;
    }
}
