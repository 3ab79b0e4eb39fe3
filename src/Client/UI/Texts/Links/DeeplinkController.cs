namespace MORV.Client;

/// <summary>Handles the links into the game that have a certain name: "NAME?KEY=value&amp;KEY=value".</summary>
public abstract class DeeplinkController : PolymorphicListEntry
{
    private const char PARAM_PARAM_SEPARATOR = '&', EQUALS_CHAR = '=';

    public abstract string LinkName { get; }

    /// <param name="linkParams">Everything after the question mark, or null if there is nothing.</param>
    public abstract void HandleLink(string? linkParams);

    public virtual bool CanHandleLink(string linkName) => string.Equals(linkName, LinkName, StringComparison.OrdinalIgnoreCase);

    /// <returns>The values by their keys, in upper case. If a key appears twice, the first value counts.</returns>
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
