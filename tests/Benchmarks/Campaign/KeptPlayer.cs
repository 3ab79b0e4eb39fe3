using System.Globalization;
using MORV.Service;

namespace MORV.Tests;

/// <summary>
/// A player, saved at some point of the campaign. Playing that far takes minutes, so it is done once, and later runs find the player in
/// artifacts/players. Delete that folder after a change to what players earn or how heroes grow.
/// </summary>
public sealed class KeptPlayer : IDisposable
{
    private const string CLOCK = "clock", STORE = "service/Service.db";

    private readonly ServiceRig m_service;

    private KeptPlayer(ServiceRig service) => Game = new(service: m_service = service);

    public GameRig Game { get; }

    /// <summary>Returns a player who is about to meet the boss at a board's end for the first time.</summary>
    /// <param name="board">The board's number in the campaign, from 1.</param>
    public static KeptPlayer BeforeBoss(int seed, int board)
    {
        Ensure(seed, board);
        return Open(seed, BossFolder(seed, board));
    }

    /// <summary>Returns a player who has finished that many boards, at the end of that evening.</summary>
    /// <param name="boards">The journeys follow after the campaign's boards, from Normal to Veteran. 0 for a new player.</param>
    public static KeptPlayer After(int seed, int boards)
    {
        if (boards == 0)
            return new(ServiceRig.Unchecked(seed));
        Ensure(seed, boards);
        return Open(seed, Folder(seed, boards));
    }

    public void Dispose()
    {
        Game.Dispose();
        m_service.Dispose();
    }

    private static string Folder(int seed, int boards) => Path.Combine(Repository.Artifacts, "players", $"{seed}", $"after-{boards}");

    private static string BossFolder(int seed, int board) => Folder(seed, board) + "-boss";

    private static void Ensure(int seed, int boards)
    {
        if (Directory.Exists(Folder(seed, boards)))
            return;
        using var player = After(seed, boards - 1);
        var game = player.Game;
        var places = game.Session.AdventureMapSettings.MapNodes;
        var (mode, place) = Math.DivRem(boards - 1, places.Count);
        new EveningBot(game, seed + boards) { FirstBoardToRehearse = int.MaxValue, BeforeBoss = board => Keep(game, BossFolder(seed, board + 1)) }
            .PlayUntilOver(places[place].Levels[mode].BoardTID);
        Keep(game, Folder(seed, boards));
        Console.Error.WriteLine($"player {seed} has finished {boards} boards");
    }

    /// <summary>Only the first call counts, because a player who meets a boss again has trained for it.</summary>
    private static void Keep(GameRig game, string folder)
    {
        if (Directory.Exists(folder))
            return;
        game.Settle();
        var unfinished = folder + ".new";
        if (Directory.Exists(unfinished))
            Directory.Delete(unfinished, recursive: true);
        Directory.CreateDirectory(Path.Combine(unfinished, Path.GetDirectoryName(STORE)!));
        // Leave out journals and files that are still being written: they may be gone before they are copied.
        foreach (var file in Directory.GetFiles(game.Folder).Where(file => !file.EndsWith("-journal") && !file.EndsWith(".new")))
            File.Copy(file, Path.Combine(unfinished, Path.GetFileName(file)));
        game.Service.Query(store => store.Execute("VACUUM INTO ?", Path.Combine(unfinished, STORE)));
        File.WriteAllText(Path.Combine(unfinished, CLOCK), $"{game.Service.Clock.UtcNow.Ticks}");
        Directory.Move(unfinished, folder);
    }

    private static KeptPlayer Open(int seed, string folder)
    {
        var clock = new DateTime(long.Parse(File.ReadAllText(Path.Combine(folder, CLOCK)), CultureInfo.InvariantCulture), DateTimeKind.Utc);
        return new(new(seed, adjust: options =>
        {
            Copy(folder, Path.Combine(options.DataFolder, ".."));
            return options with { ChecksUntouchedContainers = false, Clock = ServiceClock.StoppedAt(clock) };
        }));
    }

    private static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
