namespace MORV.Shared;

/// <summary>Calculates how many trophies a fight wins or costs. The less likely the result was, the higher the number.</summary>
public static class TournamentHelpers
{
    /// <summary>The minimum number of trophies for a victory, unless it gives none.</summary>
    public const long MIN_TROPHY_GAIN = 5;

    /// <summary>The difference in trophies that makes a victory ten times as likely as a defeat.</summary>
    private const double TROPHIES_FOR_TEN_TO_ONE = 400;

    /// <returns>The first player's chance of winning, from 0 to 1.</returns>
    public static double ComputeWinChance(long p1Trophies, long p2Trophies) =>
        1 / (Math.Pow(10, (p2Trophies - p1Trophies) / TROPHIES_FOR_TEN_TO_ONE) + 1);

    /// <param name="expectedScore">The player's chance of winning before the fight.</param>
    public static long ComputeIndividualTrophyCountChange(TournamentSettings settings, bool isVictory, double expectedScore)
    {
        var change = isVictory ? (1 - expectedScore) * settings.TrophyGainConstantWin : -expectedScore * settings.TrophyGainConstantLoss;
        var rounded = (long)Math.Round(change, MidpointRounding.ToEven);
        return rounded > 0 ? Math.Max(rounded, MIN_TROPHY_GAIN) : rounded;
    }

    public static (long Winner, long Loser) ComputeTrophyCountChange(TournamentSettings settings, long winnerTrophyCount, long loserTrophyCount) => (
        ComputeIndividualTrophyCountChange(settings, true, ComputeWinChance(winnerTrophyCount, loserTrophyCount)),
        ComputeIndividualTrophyCountChange(settings, false, ComputeWinChance(loserTrophyCount, winnerTrophyCount)));
}
