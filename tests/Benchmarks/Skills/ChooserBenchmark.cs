namespace MORV.Tests;

/// <summary>Lets the computer fight somebody who chooses at random, with the same five heroes on both sides.</summary>
public sealed class ChooserBenchmark : IBenchmark
{
    private const int BATTLES = 1000;

    public void Run()
    {
        var computerWins = Enumerable.Range(1, BATTLES).Count(ComputerWins);
        Figures.Print("computer-wins", computerWins, $"of {BATTLES}");
        Figures.Print("computer-to-random", (double)computerWins / (BATTLES - computerWins), "to 1");
    }

    private static bool ComputerWins(int seed)
    {
        var skirmish = new Skirmish(seed);
        var mirror = skirmish.AddWave(new LocalPlayerTeam());
        var random = new Random(seed);
        foreach (var hero in Skirmish.AllHeroes.OrderBy(_ => random.Next()).Take(5))
        {
            skirmish.Add(skirmish.Heroes, hero, level: 9, rank: 2).Progress.m_passivesUnlocked = true;
            skirmish.Add(mirror, hero, level: 9, rank: 2).Progress.m_passivesUnlocked = true;
        }

        // Only the player's side can be played by hand. It also acts first if two fighters have the same initiative.
        var player = new RandomPlayer(seed, longestFrame: 1);
        return skirmish.Fight(player, beforeUpdate: _ => player.NextFrame()).EndState == CombatEndState.Defeat;
    }
}
