namespace MORV.Shared;

/// <summary>
/// What the inhabitants say in the chat of their guild. A talk is one line or more: each after the first is somebody's answer to the
/// one before. No line is said twice within a week, so there must be many.
/// </summary>
[CreateETLObjectType("talksettings")]
public sealed class TalkSettings : TemplateObject
{
    public const string PATH = "world/talk";

    /// <summary>In a line about somebody it stands for their name.</summary>
    public const string NAME = "$NAME$";

    /// <summary>So often somebody begins a talk while most are about.</summary>
    public float m_talksAnHour;

    /// <summary>How many in a hundred say something when they come in the evening, and when they go.</summary>
    public int m_greetingChance;

    [ReorderableListField] public List<List<string>> m_talks = [];
    [ReorderableListField] public List<List<string>> m_greetings = [];
    [ReorderableListField] public List<List<string>> m_farewells = [];

    /// <summary>What is said when something has happened in the guild.</summary>
    [ReorderableListField] public List<EventTalk> m_events = [];

    /// <summary>How they answer a player's line. The first that fits counts.</summary>
    [ReorderableListField] public List<Answer> m_answers = [];

    public override void Check(ContentReport report)
    {
        var lines = m_talks.Concat(m_greetings).Concat(m_farewells).SelectMany(talk => talk)
            .Concat(m_events.SelectMany(happening => happening.m_lines)).Concat(m_answers.SelectMany(answer => answer.m_lines)).ToList();
        foreach (var twice in lines.CountBy(line => line).Where(line => line.Value > 1))
            report.Error(this, nameof(m_talks), $"\"{twice.Key}\" stands there twice, so nobody would know which answer follows");
        foreach (var empty in lines.Where(string.IsNullOrWhiteSpace))
            report.Error(this, nameof(m_talks), "a line is empty");
    }

    /// <summary>What is said about one kind of event.</summary>
    public sealed class EventTalk
    {
        /// <summary>As the service's line names it: "MemberJoined".</summary>
        public string m_event = "";

        /// <summary>So many say something, at most.</summary>
        public int m_most = 1;

        public List<string> m_lines = [];
    }

    /// <summary>What is said to a player who writes one of these words.</summary>
    public sealed class Answer
    {
        /// <summary>None: it fits any line.</summary>
        public List<string> m_words = [];

        /// <summary>In how many of a hundred cases anybody answers.</summary>
        public int m_chance = 100;

        public List<string> m_lines = [];
    }
}
