namespace MORV.Shared;

/// <summary>How many trophies change hands: the less a victory was expected, the more.</summary>
public static class TournamentHelpers
{
    /// <summary>Of a victory that brings anything at all.</summary>
    public const long MIN_TROPHY_GAIN = 5;

    /// <summary>So many trophies more make a victory ten times as likely as a defeat.</summary>
    private const double TROPHIES_FOR_TEN_TO_ONE = 400;

    /// <returns>The first player's, from 0 to 1.</returns>
    public static double ComputeWinChance(long p1Trophies, long p2Trophies) =>
        1 / (Math.Pow(10, (p2Trophies - p1Trophies) / TROPHIES_FOR_TEN_TO_ONE) + 1);

    /// <param name="expectedScore">The chance that there was to win.</param>
    public static long ComputeIndividualTrophyCountChange(TournamentSettings settings, bool isVictory, double expectedScore)
    {
        var change = isVictory ? (1 - expectedScore) * settings.m_trophyGainConstantWin : -expectedScore * settings.m_trophyGainConstantLoss;
        var rounded = (long)Math.Round(change, MidpointRounding.ToEven);
        return rounded > 0 ? Math.Max(rounded, MIN_TROPHY_GAIN) : rounded;
    }

    public static (long Winner, long Loser) ComputeTrophyCountChange(TournamentSettings settings, long winnerTrophyCount, long loserTrophyCount) => (
        ComputeIndividualTrophyCountChange(settings, true, ComputeWinChance(winnerTrophyCount, loserTrophyCount)),
        ComputeIndividualTrophyCountChange(settings, false, ComputeWinChance(loserTrophyCount, winnerTrophyCount)));
}
