using System.Text.RegularExpressions;

namespace MORV.Tests;

/// <summary>String tables consist of pairs of lines, sorted by key, and their texts are well formed.</summary>
internal sealed partial class TextsAreValid : IContentRule
{
    [GeneratedRegex("^[A-Z0-9_]+$")]
    private static partial Regex Key { get; }

    public void Check(ContentLibrary content, ContentReport report)
    {
        var parser = new Parser(new Scanner());
        foreach (var path in content.Index.Paths.Where(path => path.StartsWith(StringTable.STRING_DIRECTORY + "/")))
        {
            var file = path + StringTable.STRING_FILE_EXTENSION;
            var before = "";
            foreach (var (index, pair) in File.ReadLines(Path.Combine(Repository.Content, file)).Chunk(2).Index())
            {
                var place = $"line {index * 2 + 1}: {pair[0]}";
                if (pair is not [var key, var words] || !Key.IsMatch(key))
                {
                    // Everything after this would be out of step, too.
                    report.Error(file, $"{place}: expected a key here, with its text in the next line");
                    break;
                }
                if (key == before)
                    report.Error(file, $"{place}: this key occurs twice");
                else if (string.CompareOrdinal(key, before) < 0)
                    report.Error(file, $"{place}: it belongs before {before}; tools/sort-texts sorts the keys");
                before = key;
                foreach (var error in parser.Parse(words.Replace(@"\n", "\n")).Errors)
                    report.Error(file, $"{place}: {error.Message}, at character {error.Token.StartPos + 1}");
            }
        }
    }
}
