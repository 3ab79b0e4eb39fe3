namespace MORV.Shared;

/// <summary>The strength of a league's generated teams. For each team, the values are taken from the same relative position in all ranges.</summary>
[DataSheetObject(AllFields = true)]
public sealed class TournamentTeamGenerator : AutoPropertyBase
{
    /// <inheritdoc cref="PvPTeamGenerator.PLAYER_ID_PREFIX"/>
    public const string PLAYER_ID_PREFIX = PvPTeamGenerator.PLAYER_ID_PREFIX;

    // Zero-based.
    public Range? m_level, m_stars, m_skillLevel, m_gearLevel, m_dieLevel;

    /// <summary>The probability that a hero is of the host's faction, from 0 to 1.</summary>
    public float m_factionMatchChance;

    /// <param name="powerPerc">The relative position in the range, from 0 to 1.</param>
    public static int GetValue(Range? range, float powerPerc) =>
        range is null ? 0 : Math.Min(range.Min + (int)(powerPerc * (range.Size + 1)), range.Max);
}
