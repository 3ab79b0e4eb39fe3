namespace MORV.Shared;

/// <summary>How strong a league's made-up teams are: all its ranges are drawn at the same point.</summary>
[DataSheetObject(AllFields = true)]
public sealed class TournamentTeamGenerator : AutoPropertyBase
{
    /// <inheritdoc cref="PvPTeamGenerator.PLAYER_ID_PREFIX"/>
    public const string PLAYER_ID_PREFIX = PvPTeamGenerator.PLAYER_ID_PREFIX;

    // All count from 0.
    public Range? m_level, m_stars, m_skillLevel, m_gearLevel, m_dieLevel;

    /// <summary>How often a place goes to the host's faction, from 0 to 1.</summary>
    public float m_factionMatchChance;

    /// <param name="powerPerc">Where in the range the team is, from 0 to 1.</param>
    public static int GetValue(Range? range, float powerPerc) =>
        range is null ? 0 : Math.Min(range.Min + (int)(powerPerc * (range.Size + 1)), range.Max);
}
