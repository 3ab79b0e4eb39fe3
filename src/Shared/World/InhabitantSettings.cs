namespace MORV.Shared;

/// <summary>The inhabitants, who are players that the game itself controls, and their habits.</summary>
[CreateETLObjectType("inhabitantsettings")]
public sealed class InhabitantSettings : TemplateObject
{
    public const string PATH = "world/inhabitants";

    /// <summary>
    /// One name for each inhabitant. A world stores them when it is created, so inhabitants who exist already keep their names. The number
    /// of names must not change.
    /// </summary>
    public List<string> m_names = [];

    /// <summary>The hours at which inhabitants are active. Hours that are listed twice are twice as common.</summary>
    [ReorderableListField] public List<Hours> m_hours = [];

    /// <summary>On how many days out of a hundred the laziest inhabitant does the daily activities.</summary>
    public int m_leastDiligence;

    /// <summary>The percentage of invitations that they accept.</summary>
    public int m_acceptChance;

    public int m_slowestAnswerMinutes;

    /// <summary>The average number of hours between two invitations to the player.</summary>
    public int m_hoursBetweenInvitations;

    /// <summary>How many invitations can wait for the player before nobody sends another.</summary>
    public int m_mostWaitingInvitations;

    /// <summary>How many league fights they start on a day on which they are as diligent as possible.</summary>
    public int m_leagueFightsADay;

    /// <summary>How many whole fight cards they play in a tournament on a day on which they are as diligent as possible.</summary>
    public int m_tournamentCardsADay;

    /// <summary>How many times a day one of them attacks a player who is in a tournament.</summary>
    public int m_tournamentAttacksADay;

    public override void Check(ContentReport report)
    {
        if (m_names.Count < 2)
            report.Error(this, nameof(m_names), "a world needs at least two inhabitants");
        if (m_hours.Count == 0 || !m_hours.TrueForAll(hours => hours.m_from >= 0 && hours.m_from < hours.m_until && hours.m_until <= 24))
            report.Error(this, nameof(m_hours), "needs at least one period, each within 0 to 24 and ending after it begins");
    }

    /// <summary>Hours of the local day.</summary>
    public sealed class Hours : AutoPropertyBase
    {
        public int m_from;
        public int m_until;
    }
}
