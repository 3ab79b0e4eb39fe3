namespace MORV.Shared;

/// <summary>Who the others at the table are, and their habits.</summary>
[CreateETLObjectType("inhabitantsettings")]
public sealed class InhabitantSettings : TemplateObject
{
    public const string PATH = "world/inhabitants";

    /// <summary>
    /// One for each inhabitant. A world writes them down when it begins, so whoever is known already keeps their name. How many there are
    /// must stay as it is.
    /// </summary>
    public List<string> m_names = [];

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

    public override void Check(ContentReport report)
    {
        if (m_names.Count < 2)
            report.Error(this, nameof(m_names), "a world needs two inhabitants or more");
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
