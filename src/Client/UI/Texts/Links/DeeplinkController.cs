namespace MORV.Client;

/// <summary>Follows the links of one name that lead into the game: "NAME?KEY=value&amp;KEY=value".</summary>
public abstract class DeeplinkController : PolymorphicListEntry
{
    private const char PARAM_PARAM_SEPARATOR = '&', EQUALS_CHAR = '=';

    public abstract string LinkName { get; }

    /// <param name="linkParams">What stands after the question mark; null: nothing does.</param>
    public abstract void HandleLink(string? linkParams);

    public virtual bool CanHandleLink(string linkName) => string.Equals(linkName, LinkName, StringComparison.OrdinalIgnoreCase);

    /// <returns>By their keys in capitals. Of two with one key the first counts.</returns>
    protected static Dictionary<string, string> ProcessParamString(string? linkParams)
    {
        Dictionary<string, string> values = [];
        foreach (var pair in (linkParams ?? "").Split(PARAM_PARAM_SEPARATOR))
        {
            var parts = pair.Split(EQUALS_CHAR);
            if (parts[0] != "")
                values.TryAdd(parts[0].ToUpperInvariant(), parts.ElementAtOrDefault(1) ?? "");
        }
        return values;
    }
}
