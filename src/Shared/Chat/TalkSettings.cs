namespace MORV.Shared;

/// <summary>
/// What the inhabitants write in their guild's chat. A conversation has one or more lines, each of which answers the one before. No line is
/// repeated within a week, so there must be many.
/// </summary>
[CreateETLObjectType("talksettings")]
public sealed class TalkSettings : TemplateObject
{
    public const string PATH = "world/talk";

    /// <summary>The placeholder for a name, in lines about somebody.</summary>
    public const string NAME = "$NAME$";

    /// <summary>How many conversations per hour are started while most members are online.</summary>
    public float m_talksAnHour;

    /// <summary>How likely, in percent, members say something when they arrive in the evening and when they leave.</summary>
    public int m_greetingChance;

    [ReorderableListField] public List<List<string>> m_talks = [];
    [ReorderableListField] public List<List<string>> m_greetings = [];
    [ReorderableListField] public List<List<string>> m_farewells = [];

    /// <summary>Reactions to events in the guild.</summary>
    [ReorderableListField] public List<EventTalk> m_events = [];

    /// <summary>Answers to a player's message. The first one that fits is used.</summary>
    [ReorderableListField] public List<Answer> m_answers = [];

    public override void Check(ContentReport report)
    {
        var lines = m_talks.Concat(m_greetings).Concat(m_farewells).SelectMany(talk => talk)
            .Concat(m_events.SelectMany(happening => happening.m_lines)).Concat(m_answers.SelectMany(answer => answer.m_lines)).ToList();
        foreach (var twice in lines.CountBy(line => line).Where(line => line.Value > 1))
            report.Error(this, nameof(m_talks), $"\"{twice.Key}\" occurs twice, so it's unclear which answer follows");
        foreach (var empty in lines.Where(string.IsNullOrWhiteSpace))
            report.Error(this, nameof(m_talks), "a line is empty");
    }

    /// <summary>The reactions to one type of event.</summary>
    public sealed class EventTalk : AutoPropertyBase
    {
        /// <summary>The event's name in the service's message, such as "MemberJoined".</summary>
        public string m_event = "";

        /// <summary>The maximum number of members who react.</summary>
        public int m_most = 1;

        public List<string> m_lines = [];
    }

    /// <summary>The answers to a message that contains one of these words.</summary>
    public sealed class Answer : AutoPropertyBase
    {
        /// <summary>If empty, any message fits.</summary>
        public List<string> m_words = [];

        /// <summary>How likely, in percent, anybody answers.</summary>
        public int m_chance = 100;

        public List<string> m_lines = [];
    }
}
