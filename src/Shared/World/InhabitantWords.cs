namespace MORV.Shared;

/// <summary>
/// Translations of the names that inhabitants have given themselves and their guilds, and of their guilds' texts. Names are unique, so
/// anyone who has one of these names is an inhabitant.
/// </summary>
[CreateETLObjectType("inhabitantwords")]
public sealed class InhabitantWords : TemplateObject
{
    /// <summary>The names of guilds, and of those inhabitants whose name is a joke.</summary>
    [ReorderableListField] public List<Pair> m_names = [];

    [ReorderableListField] public List<Pair> m_notes = [];

    /// <returns>Null if the words aren't those of an inhabitant.</returns>
    public string? Translate(string words) => m_names.Concat(m_notes).FirstOrDefault(known => known.m_original == words)?.m_text;

    /// <returns>Null if nobody has that name.</returns>
    public string? FindOriginalName(string name) =>
        m_names.Find(known => known.m_text.Equals(name, StringComparison.OrdinalIgnoreCase))?.m_original;

    /// <summary>Returns the original names of all whose translated name begins with <paramref name="prefix"/>.</summary>
    public IEnumerable<string> FindOriginalNames(string prefix) =>
        m_names.Where(known => known.m_text.StartsWith(prefix, StringComparison.OrdinalIgnoreCase)).Select(known => known.m_original);

    public sealed class Pair : AutoPropertyBase
    {
        /// <summary>The text as it is in <see cref="InhabitantSettings"/> or <see cref="GuildWorldSettings"/>.</summary>
        public string m_original = "";

        public string m_text = "";
    }
}
