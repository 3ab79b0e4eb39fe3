namespace MORV.Tests;

/// <summary>How long the fights of the first board take on auto-play, and how often the Paperweight falls.</summary>
public sealed class CandleRowBenchmark : IBenchmark
{
    private const int BATTLES = 400;

    private static readonly string[] sm_heroes = ["maud-lanternhand", "pip-cinderbrush", "sel-threewater", "ysk-of-the-long-grass"];

    public void Run()
    {
        Measure("step-1", heroes: 3, heroLevel: 1, enemyLevel: 1, stars: 1, "pinlet", "pinlet");
        Measure("step-2", heroes: 3, heroLevel: 1, enemyLevel: 1, stars: 2, "pinlet", "lint", "pinlet");
        Measure("step-3", heroes: 4, heroLevel: 2, enemyLevel: 2, stars: 3, "clip", "pinlet", "lint");
        Measure("step-4", heroes: 4, heroLevel: 2, enemyLevel: 2, stars: 3, "creaseman", "clip", "pinlet", "lint");
        Measure("step-5", heroes: 4, heroLevel: 3, enemyLevel: 3, stars: 4, "creaseman", "creaseman", "clip", "lint");
        foreach (int level in (int[])[1, 3, 5])
            Measure($"boss-at-level-{level}", heroes: 4, level, enemyLevel: 4, stars: 4, "pinlet", "the-paperweight", "pinlet");
    }

    private static void Measure(string name, int heroes, int heroLevel, int enemyLevel, int stars, params string[] enemies)
    {
        var outcomes = Enumerable.Range(1, BATTLES).Select(seed =>
        {
            var skirmish = new Skirmish(seed) { HasSuddenDeath = false };
            foreach (string hero in sm_heroes[..heroes])
                skirmish.Add(skirmish.Heroes, TestContent.Library.Get<CombatantTemplate>("heroes/" + hero), heroLevel - 1, rank: 2);
            var wave = skirmish.AddWave();
            foreach (string enemy in enemies)
                skirmish.Add(wave, TestContent.Library.Get<CombatantTemplate>("enemies/" + enemy), enemyLevel - 1, stars - 1);
            return skirmish.Fight();
        }).ToList();

        var won = outcomes.FindAll(outcome => outcome.EndState == CombatEndState.Victory);
        Figures.Print($"candle-row-{name}", 100.0 * won.Count / BATTLES, FormattableString.Invariant(
            $"% won, in {outcomes.Average(it => it.Turns):0} turns, with {won.Average(it => (float?)it.HeroesHealthLeft):0%} health left"));
    }
}
