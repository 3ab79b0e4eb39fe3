namespace MORV.Tests;

/// <summary>
/// Tests a sample of <c>./test shots</c> against all laws. There are samples for all screens, even for those that players rarely reach.
/// </summary>
public static class LawTrial
{
    /// <param name="seed">The same seed repeats the same clicks.</param>
    /// <returns>The breaches, and all errors in the log.</returns>
    public static List<string> Run(IShot sample, int seed)
    {
        if (!sample.IsMetInPlay)
            return [];

        using var game = new GameRig(seed: seed);
        sample.Show(game);

        // Some samples show something that no player can reach.
        if (!GameManager.HasInstance || GameManager.Instance.CurrentGamePhase is null)
            return Leave(game, []);

        var random = new Random(seed);
        var laws = Law.All.ToArray();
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
