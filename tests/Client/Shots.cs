using System.Diagnostics;
using Desktop;

namespace MORV.Tests;

/// <summary><c>./test shots [--size WxH] [SCREEN]...</c>: draws screens in a real window and keeps the pictures.</summary>
internal static class Shots
{
    private static int Main(string[] arguments)
    {
        var (size, words) = arguments is ["--size", var given, .. var rest] ? (given, rest) : ("1280x720", arguments);
        var shots = Picked.From<IShot>(typeof(Shots).Assembly, words);
        if (shots.Find(shot => words is [var word] && word.Equals(NameOf(shot), StringComparison.OrdinalIgnoreCase)) is { } named)
            return Draw(named, Array.ConvertAll(size.Split('x'), int.Parse));
        if (shots is [])
            Console.Error.WriteLine($"There are: {string.Join(", ", Picked.From<IShot>(typeof(Shots).Assembly).Select(NameOf))}");

        // A process has one window in its life.
        return shots.Select(shot =>
        {
            using var drawing = Process.Start(Environment.ProcessPath!, ["--size", size, NameOf(shot)]);
            drawing.WaitForExit();
            return drawing.ExitCode;
        }).DefaultIfEmpty(2).Max();
    }

    private static int Draw(IShot shot, int[] size)
    {
        using var game = new GameRig(data => new(new Window("MORV", size[0], size[1]) { DrawsOnlyShots = true }, Repository.Content, data));
        shot.Show(game);
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(Repository.Artifacts, "shots")).FullName, $"{NameOf(shot)}.png");
        Hand.Shot(file);
        Console.WriteLine(Path.GetRelativePath(Repository.Root, file));
        return 0;
    }

    private static string NameOf(IShot shot) => shot.GetType().Name.Replace("Shot", "");
}
