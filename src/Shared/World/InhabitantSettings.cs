namespace MORV.Shared;

/// <summary>Who the others at the table are, and their habits. There is one for each pair of a first and a last name.</summary>
[CreateETLObjectType("inhabitantsettings")]
public sealed class InhabitantSettings : TemplateObject
{
    public const string PATH = "world/inhabitants";

    /// <summary>Their order gives each inhabitant's number, which saves hold: new ones go at the end of this list only.</summary>
    public List<string> m_firstNames = [];

    /// <summary>Must stay as it is.</summary>
    public List<string> m_lastNames = [];

    /// <summary>When they are about. One that stands there twice is twice as common.</summary>
    [ReorderableListField] public List<Hours> m_hours = [];

    /// <summary>On how many days of a hundred the laziest does what can be done daily.</summary>
    public int m_leastDiligence;

    /// <summary>In percent: how many invitations they accept.</summary>
    public int m_acceptChance;

    public int m_slowestAnswerMinutes;

    /// <summary>On average, so long passes until the next one invites the player.</summary>
    public int m_hoursBetweenInvitations;

    /// <summary>While so many invitations wait for the player, none of them adds another.</summary>
    public int m_mostWaitingInvitations;

    /// <summary>How often they go into the league's ring, on a day on which they are diligent every time.</summary>
    public int m_leagueFightsADay;

    /// <summary>The same for whole fight cards in a tournament.</summary>
    public int m_tournamentCardsADay;

    /// <summary>How often one of them attacks a player who is in a tournament.</summary>
    public int m_tournamentAttacksADay;

    public int Count => m_firstNames.Count * m_lastNames.Count;

    public string NameOf(int number) => $"{m_firstNames[number / m_lastNames.Count]} {m_lastNames[number % m_lastNames.Count]}";

    public override void Check(ContentReport report)
    {
        if (Count < 2)
            report.Error(this, nameof(m_firstNames), "a world needs two inhabitants or more");
        if (m_hours.Count == 0 || !m_hours.TrueForAll(hours => hours.m_from >= 0 && hours.m_from < hours.m_until && hours.m_until <= 24))
            report.Error(this, nameof(m_hours), "give one stretch or more, each within 0 to 24");
    }

    /// <summary>Hours of the local day.</summary>
    public sealed class Hours
    {
        public int m_from;
        public int m_until;
    }
}
