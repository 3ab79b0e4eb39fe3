namespace MORV.Shared;

/// <summary>
/// What the inhabitants call themselves, or their guilds, and what hangs on the guilds' doors, in another language than their own.
/// Nobody can take a name that is in use: who has one of these is an inhabitant.
/// </summary>
[CreateETLObjectType("inhabitantwords")]
public sealed class InhabitantWords : TemplateObject
{
    /// <summary>Of people only those with a joke in them.</summary>
    [ReorderableListField] public List<Pair> m_names = [];

    [ReorderableListField] public List<Pair> m_notes = [];

    /// <returns>Null: they are none of the inhabitants'.</returns>
    public string? Translate(string words) => m_names.Concat(m_notes).FirstOrDefault(known => known.m_original == words)?.m_text;

    /// <returns>Null: none is called so.</returns>
    public string? FindOriginalName(string name) =>
        m_names.Find(known => known.m_text.Equals(name, StringComparison.OrdinalIgnoreCase))?.m_original;

    /// <summary>Of all whose names begin like that.</summary>
    public IEnumerable<string> FindOriginalNames(string prefix) =>
        m_names.Where(known => known.m_text.StartsWith(prefix, StringComparison.OrdinalIgnoreCase)).Select(known => known.m_original);

    public sealed class Pair
    {
        /// <summary>As <see cref="InhabitantSettings"/> or <see cref="GuildWorldSettings"/> has it.</summary>
        public string m_original = "";

        public string m_text = "";
    }
}
