namespace MORV.Shared;

/// <summary>The strength of a league's generated teams. For each team, the values are taken from the same relative position in all ranges.</summary>
[PublicAPI]
[DataSheetObject(AllFields = true)]
public sealed class TournamentTeamGenerator : AutoPropertyBase
{
    /// <inheritdoc cref="PvPTeamGenerator.PLAYER_ID_PREFIX"/>
    public const string PLAYER_ID_PREFIX = PvPTeamGenerator.PLAYER_ID_PREFIX;

    // Zero-based.
    public Range? m_level, m_stars, m_skillLevel, m_gearLevel, m_dieLevel;

    /// <summary>The probability that a hero is of the host's faction, from 0 to 1.</summary>
    private readonly float m_factionMatchChance;

    /// <summary>
    /// The relative position of the next team in all ranges, from 0 to 1. Must not be set on a template that several threads use.
    /// </summary>
    [JsonIgnore] public float PowerPerc { get; set; }

    public int Level => GetValue(m_level);
    public int Stars => GetValue(m_stars);
    public int SkillLevel => GetValue(m_skillLevel);
    public int GearLevel => GetValue(m_gearLevel);
    public int DieLevel => GetValue(m_dieLevel);
    public float FactionMatchChance => m_factionMatchChance;

    /// <param name="powerPerc">The relative position in the range, from 0 to 1.</param>
    public static int GetValue(Range? range, float powerPerc) =>
        range is null ? 0 : Math.Min((int)(range.Min + powerPerc * (range.Max - range.Min + 1f)), range.Max);

    public void RandomizePowerLevel(RNGContainer random) => PowerPerc = (float)random.NextDouble();

    public int GetValue(Range? range) => GetValue(range, PowerPerc);
}
