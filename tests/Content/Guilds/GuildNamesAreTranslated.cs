namespace MORV.Tests;

/// <summary>
/// The name and the message of each initial guild are translated into every language. Only some of the inhabitants' own names are
/// translated, but each of them to a name that nobody else has.
/// </summary>
public sealed class GuildNamesAreTranslated : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var guilds = content.All<GuildWorldSettings>("world").SelectMany(world => world.m_guilds).ToList();
        var people = content.All<InhabitantSettings>("world").SelectMany(world => world.m_names).ToList();
        foreach (var words in content.All<InhabitantWords>("world"))
        {
            if (words.m_notes.Count == 0)
            {
                CheckPeople(words);
                continue;
            }
            Compare(words, nameof(words.m_names), guilds.Select(guild => guild.m_name), words.m_names);
            Compare(words, nameof(words.m_notes), guilds.Select(guild => guild.m_messageOfTheDay), words.m_notes);
        }

        void Compare(InhabitantWords words, string field, IEnumerable<string> originals, List<InhabitantWords.Pair> translated)
        {
            foreach (var text in originals.Except(translated.Select(pair => pair.m_original)))
                report.Error(words, field, $"\"{text}\" is missing");
        }

        void CheckPeople(InhabitantWords words)
        {
            foreach (var name in words.m_names.Select(pair => pair.m_original).Except(people))
                report.Error(words, nameof(words.m_names), $"no inhabitant is called \"{name}\"");
            foreach (var name in words.m_names.Select(pair => pair.m_text).Concat(people).GroupBy(name => name).Where(same => same.Count() > 1))
                report.Error(words, nameof(words.m_names), $"two inhabitants are called \"{name.Key}\"");
        }
    }
}
