namespace MORV.Shared;

/// <summary>The tuning of the tournaments.</summary>
public sealed class TournamentSettings : TemplateObject
{
    public static readonly int DefaultTID = tid.Of("settings/tournaments");

    /// <summary>From the bottom upwards.</summary>
    [TemplateIDField(typeof(TournamentDivisionTemplate))] public List<int> m_divisionTIDs = [];
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_unlockRequirementsTID;
}

/// <summary>One division of a tournament.</summary>
public sealed class TournamentDivisionTemplate : TemplateObject
{
    /// <summary>How many teams a player fields in it.</summary>
    public int m_maxTeamCount;
}
