using System.Text.RegularExpressions;

/// <summary>
/// Recognises a database that does more than hold data. The game never makes one, but somebody may have sent it: a view in place of a table
/// may never end, and neither may a condition, a computed column or an index of an expression.
/// </summary>
public static partial class PlainTables
{
    private const int LONGEST_QUOTE = 80;

    /// <summary>Looks for anything but plain tables and indexes. This has to come before SQLite's own check, which computes.</summary>
    /// <param name="query">Returns the texts that a query selects.</param>
    /// <returns>How the statement begins that defines it; null if there is none.</returns>
    public static string? FindOther(Func<string, IEnumerable<string>> query) =>
        query("SELECT sql FROM sqlite_master WHERE sql IS NOT NULL").FirstOrDefault(sql => !Plain().IsMatch(sql)) is { } other
            ? other[..Math.Min(other.Length, LONGEST_QUOTE)]
            : null;

    /// <summary>Matches a table or an index with nothing but names and types in its only parentheses.</summary>
    [GeneratedRegex("""^CREATE (TABLE "?\w+"? ?\([\w\s",]+\)|(UNIQUE )?INDEX "\w+" on "\w+"\("\w+"(, "\w+")*\))\z""")]
    private static partial Regex Plain();
}
