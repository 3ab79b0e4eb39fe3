namespace MORV.Shared;

/// <summary>What hangs on the doors of the inhabitants' guilds, in another language than their own.</summary>
[CreateETLObjectType("guildnotes")]
public sealed class GuildNotes : TemplateObject
{
    [ReorderableListField] public List<Note> m_notes = [];

    /// <returns>The note as it is, if no inhabitant wrote it.</returns>
    public string Translate(string note) => m_notes.Find(known => known.m_original == note)?.m_text ?? note;

    public sealed class Note
    {
        /// <summary>As <see cref="GuildWorldSettings"/> has it.</summary>
        public string m_original = "";

        public string m_text = "";
    }
}
