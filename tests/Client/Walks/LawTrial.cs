namespace MORV.Tests;

/// <summary>Puts a sample of <c>./test shots</c> under all laws: there is one for each screen, also for those that hardly anybody reaches.</summary>
public static class LawTrial
{
    /// <param name="seed">The same one presses the same again.</param>
    /// <returns>The breaches, and whatever was logged as an error.</returns>
    public static List<string> Run(IShot sample, int seed)
    {
        if (!sample.IsMetInPlay)
            return [];

        using var game = new GameRig(seed: seed);
        sample.Show(game);

        // Some samples are no place where a player can be.
        if (!GameManager.HasInstance || GameManager.Instance.CurrentGamePhase is null)
            return Leave(game, []);

        var (random, laws) = (new Random(seed), Law.All.ToArray());
        random.Shuffle(laws);
        List<string> breaches = [];
        foreach (var law in laws.TakeWhile(_ => !game.App.IsQuitting))
        {
            game.ComesToRest(5);
            breaches.AddRange(laws.SelectMany(watching => watching.Watch(game)));
            breaches.AddRange(law.Try(game, random));
        }
        return Leave(game, breaches);
    }

    private static List<string> Leave(GameRig game, List<string> breaches)
    {
        breaches.AddRange(game.App.Errors.Select(error => error.Text));
        game.App.Errors.Clear();
        return [.. breaches.Distinct()];
    }
}
