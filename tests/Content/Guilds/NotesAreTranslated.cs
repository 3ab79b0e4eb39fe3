namespace MORV.Tests;

/// <summary>Each guild that is there from the beginning has its name and its note in each language.</summary>
public sealed class NotesAreTranslated : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var guilds = content.All<GuildWorldSettings>("world").SelectMany(world => world.m_guilds).ToList();
        foreach (var notes in content.All<GuildNotes>("world"))
        {
            Compare(notes, nameof(notes.m_names), guilds.Select(guild => guild.m_name), notes.m_names);
            Compare(notes, nameof(notes.m_notes), guilds.Select(guild => guild.m_messageOfTheDay), notes.m_notes);
        }

        void Compare(GuildNotes notes, string field, IEnumerable<string> originals, List<GuildNotes.Note> translated)
        {
            foreach (var words in originals.Except(translated.Select(note => note.m_original)))
                report.Error(notes, field, $"\"{words}\" is missing");
        }
    }
}
