using System.Text.RegularExpressions;
using Platform.Guilds;

namespace MORV.Service;

/// <summary>What a guild's inhabitants say in its channel: to each other, about recent events, and to real players.</summary>
internal sealed partial class GuildChatSimulation(Transaction transaction, GuildChannel channel, ChatRoom room, string talkPath) : ISimulation
{
    private const int DAYS_WITHOUT_REPEATS = 7;

    /// <summary>How many time slots an answer can take at most. Until then, nobody starts another topic.</summary>
    private const int MAX_ANSWER_SLOTS = 3;

    /// <summary>The hour from which members say hello and goodbye. Those who drop in earlier don't.</summary>
    private const int EVENING = 17;

    private readonly Population m_population = transaction.World.Population;
    private readonly TalkSettings m_settings = transaction.Catalogue.Loader.Require<TalkSettings>(tid.Of(talkPath));

    /// <summary>The recent lines, oldest first. They cover the time in which no line may be repeated.</summary>
    private List<ChatRow>? m_lines;

    private List<(Inhabitant Who, GuildStayRow Stay)> m_stays = [];

    [GeneratedRegex(@"[^\p{L}\p{N}?']+")]
    private static partial Regex PunctuationRegex { get; }

    public string Key => KeyOf(channel.Name);

    /// <summary>Starts a day early, so that new members find conversations that are already under way.</summary>
    public int SlotsBeforeStart => TimeSlot.PER_DAY;

    public static string KeyOf(string channelName) => $"chat/{channelName}";

    public void Play(TimeSlot slot, StableRandom random)
    {
        if (m_lines is null)
            Read(slot);
        var time = slot.Start.ToUnixMS();
        var online = m_stays.FindAll(member =>
                member.Stay.Joined <= time && (member.Stay.Left == 0 || member.Stay.Left > time) && member.Who.IsOnline(slot))
            .ConvertAll(member => member.Who);
        if (online.Count == 0)
            return;

        AnswerRecentLines(slot, random.For("answer"), online);
        GreetAndLeave(slot, random.For("greeting"), online);

        // If only a few members are around, they talk less, and a single one doesn't talk at all.
        var chance = online.Count < 2 ? 0 : m_settings.m_talksAnHour / TimeSlot.PER_HOUR * Math.Min(online.Count / 4f, 1);
        var topic = random.For("topic").For(slot.Number);
        if (topic.Below(1000) < chance * 1000 && RecentLines(slot).Count == 0)
            Begin(m_settings.m_talks, slot, topic, ChooseSpeaker(online, topic));
    }

    private void Read(TimeSlot slot)
    {
        m_lines = room.Since(slot.Start.AddDays(-DAYS_WITHOUT_REPEATS).ToUnixMS());
        m_stays = [.. from stay in transaction.Database.Query<GuildStayRow>("SELECT * FROM guild_stays WHERE GuildID = ?", channel.GuildID)
                      let who = m_population.Find(stay.PlayerID) where who is not null select (who, stay)];
    }

    /// <summary>Answers recent lines. The delay of each answer is derived from the line itself.</summary>
    private void AnswerRecentLines(TimeSlot slot, StableRandom random, List<Inhabitant> online)
    {
        foreach (var line in RecentLines(slot))
        {
            var (answers, most, chance) = AnswersTo(line);
            for (var i = 0; i < most; i++)
            {
                var answer = random.For(line.Created).For(i);
                if (TimeSlot.At(line.Time).Number + 1 + answer.For("delay").Below(MAX_ANSWER_SLOTS) != slot.Number || !answer.For("at all").Chance(chance))
                    continue;
                var others = online.FindAll(member =>
                    member.PlayerID != line.AuthorID && !line.Text.Contains(member.PlayerID) && !HasSpoken(member, slot));
                if (others.Count > 0 && Unsaid(answers, slot) is [_, ..] unsaid)
                    Say(slot, FindPartner(line, others) ?? ChooseSpeaker(others, answer), answer.For("words").Pick(unsaid));
            }
        }
    }

    private List<ChatRow> RecentLines(TimeSlot slot)
    {
        var first = new TimeSlot(slot.Number - MAX_ANSWER_SLOTS).Start;
        return m_lines!.FindAll(line => line.Time >= first && line.Time <= slot.Start);
    }

    private bool HasSpoken(Inhabitant member, TimeSlot slot) => m_lines!.Exists(line => line.AuthorID == member.PlayerID && line.Time >= slot.Start);

    /// <summary>Finds the other speaker of a conversation, because the two take turns.</summary>
    /// <returns>Null if the conversation has only just begun, or the other speaker has left.</returns>
    private Inhabitant? FindPartner(ChatRow line, List<Inhabitant> others)
    {
        var talk = FindTalk(line.Text);
        var before = talk?.ElementAtOrDefault(talk.IndexOf(line.Text) - 1);
        return before is null ? null : others.Find(member => member.PlayerID == m_lines!.FindLast(known => known.Text == before)?.AuthorID);
    }

    private (IEnumerable<string> Lines, int Most, int Chance) AnswersTo(ChatRow line)
    {
        if (line.IsFromSystem)
        {
            var (happening, name) = ParseEvent(line.Text);
            if (m_settings.m_events.Find(talk => talk.m_event == happening) is not { } about)
                return ([], 0, 0);
            var lines = about.m_lines.Where(text => name.Length > 0 || !text.Contains(TalkSettings.NAME));
            return (lines.Select(text => text.Replace(TalkSettings.NAME, name)), about.m_most, 100);
        }
        if (m_population.Find(line.AuthorID) is not null)
            return NextLineAfter(line.Text) is { } next ? ([next], 1, 100) : ([], 0, 0);

        var words = $" {PunctuationRegex.Replace(line.Text.ToLowerInvariant(), " ").Replace("?", " ? ")} ";
        return m_settings.m_answers.Find(answer => answer.m_words.Count == 0 || answer.m_words.Exists(word => words.Contains($" {word} "))) is { } fitting
            ? (fitting.m_lines, 1, fitting.m_chance)
            : ([], 0, 0);
    }

    /// <returns>The event, and the name of the member it is about, which can be empty.</returns>
    private (string Event, string Name) ParseEvent(string text)
    {
        if (text.StartsWith('[') && GuildEventLine.Read(text) is { } read)
            return ($"{read.Type}", FirstNameIn(read.Parameters.FirstOrDefault(pair => pair.Key == "MEMBER").Value ?? ""));
        var parts = text.Trim('$').Split('|', '=');
        return parts switch
        {
            [GuildEventLine.WEEK_COMPLETE, var scores] => (parts[0], FirstNameIn(scores.Split(',')[^1])),
            [var id, var playerID] => (id, FirstNameIn(Handles.Find(transaction.Database, playerID)?.Name ?? "")),
            _ => (parts[0], ""),
        };
    }

    private static string FirstNameIn(string name) => name.Split(' ')[0];

    private List<string>? FindTalk(string text) =>
        m_settings.m_talks.Concat(m_settings.m_greetings).Concat(m_settings.m_farewells).FirstOrDefault(talk => talk.Contains(text));

    private string? NextLineAfter(string text)
    {
        var talk = FindTalk(text);
        return talk?.ElementAtOrDefault(talk.IndexOf(text) + 1);
    }

    private void GreetAndLeave(TimeSlot slot, StableRandom random, List<Inhabitant> online)
    {
        foreach (var member in online)
        {
            var own = random.For(member.Number).For(slot.Number);
            if (member.HourAt(slot) < EVENING || !own.Chance(m_settings.m_greetingChance))
                continue;
            if (!member.IsOnline(new(slot.Number - 1)))
                Begin(m_settings.m_greetings, slot, own.For("hello"), member);
            else if (!member.IsOnline(new(slot.Number + 1)))
                Begin(m_settings.m_farewells, slot, own.For("bye"), member);
        }
    }

    private void Begin(List<List<string>> talks, TimeSlot slot, StableRandom random, Inhabitant speaker)
    {
        if (Unsaid(talks.Select(talk => talk[0]), slot) is [_, ..] unsaid)
            Say(slot, speaker, random.For("words").Pick(unsaid));
    }

    private List<string> Unsaid(IEnumerable<string> texts, TimeSlot slot)
    {
        var first = slot.Start.AddDays(-DAYS_WITHOUT_REPEATS);
        var said = m_lines!.Where(line => line.Time > first).Select(line => line.Text).ToHashSet();
        return [.. texts.Where(text => !said.Contains(text))];
    }

    private void Say(TimeSlot slot, Inhabitant speaker, string text)
    {
        var line = room.Say(speaker.PlayerID, text, slot.Start);
        var after = m_lines!.FindIndex(known => known.Created > line.Created);
        m_lines.Insert(after < 0 ? m_lines.Count : after, line);
    }

    /// <summary>Picks a random speaker. Talkative members are chosen more often.</summary>
    private static Inhabitant ChooseSpeaker(List<Inhabitant> online, StableRandom random) =>
        online.MaxBy(member => random.For("speaker").For(member.Number).Below(100) + member.Talkativeness)!;
}
