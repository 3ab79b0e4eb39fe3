namespace MORV.Tests;

/// <summary>Each guild that is there from the beginning has its note in each language.</summary>
public sealed class NotesAreTranslated : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var originals = content.All<GuildWorldSettings>("world").SelectMany(world => world.m_guilds, (_, guild) => guild.m_messageOfTheDay).ToList();
        foreach (var notes in content.All<GuildNotes>("world"))
        {
            foreach (var note in originals.Except(notes.m_notes.Select(note => note.m_original)))
                report.Error(notes, nameof(notes.m_notes), $"\"{note}\" is missing");
        }
    }
}
