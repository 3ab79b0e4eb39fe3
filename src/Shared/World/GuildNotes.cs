namespace MORV.Shared;

/// <summary>What the inhabitants' guilds are called, and what hangs on their doors, in another language than their own.</summary>
[CreateETLObjectType("guildnotes")]
public sealed class GuildNotes : TemplateObject
{
    [ReorderableListField] public List<Note> m_names = [], m_notes = [];

    /// <returns>The note as it is, if no inhabitant wrote it.</returns>
    public string Translate(string note) => m_notes.Find(known => known.m_original == note)?.m_text ?? note;

    /// <returns>The name as it is, if a player has given it.</returns>
    public string TranslateName(string name) => m_names.Find(known => known.m_original == name)?.m_text ?? name;

    /// <returns>Null: none begins like that.</returns>
    public string? FindOriginalName(string prefix) =>
        m_names.Find(known => known.m_text.StartsWith(prefix, StringComparison.OrdinalIgnoreCase))?.m_original;

    public sealed class Note
    {
        /// <summary>As <see cref="GuildWorldSettings"/> has it.</summary>
        public string m_original = "";

        public string m_text = "";
    }
}
