using System.Collections.Concurrent;
using System.Diagnostics;
using Desktop;

namespace MORV.Tests;

/// <summary><c>./test shots [--size WxH] [--language de-DE] [SCREEN]...</c> draws screens in a real window, and saves the pictures.</summary>
internal static class Shots
{
    public static string NameOf(IShot shot) => shot.GetType().Name.Replace("Shot", "");

    private static int Main(string[] arguments)
    {
        if (arguments is ["run", ..])
            return TestRun.Main(arguments);
        if (arguments is ["unreached"])
            return ReachedScreens.Report() ? 0 : 1;
        var isForTexts = arguments is ["cut", ..];
        var size = "1280x720";
        var language = LocaleManifest.DEFAULT_LOCALE;
        var words = isForTexts ? arguments[1..] : arguments;
        while (words is ["--size" or "--language", var given, .. var rest])
        {
            if (words[0] == "--size")
                size = given;
            else
                language = given;
            words = rest;
        }
        var shots = Picked.From<IShot>(typeof(Shots).Assembly, words);
        if (isForTexts)
            return CutTexts.Report(shots, Array.ConvertAll(size.Split('x'), int.Parse), language);
        if (shots.Find(shot => words is [var word] && word.Equals(NameOf(shot), StringComparison.OrdinalIgnoreCase)) is { } named)
            return Draw(named, Array.ConvertAll(size.Split('x'), int.Parse), language);
        if (shots is not [])
            return DrawSideBySide(shots.Select(NameOf), size, language);
        Console.Error.WriteLine($"Choose one of: {string.Join(", ", Picked.From<IShot>(typeof(Shots).Assembly).Select(NameOf))}");
        return 2;
    }

    /// <summary>Draws each screen in a process of its own, because a process can open only one window.</summary>
    private static int DrawSideBySide(IEnumerable<string> names, string size, string language)
    {
        var jobs = int.TryParse(Environment.GetEnvironmentVariable("MORV_JOBS"), out var given) ? given : Environment.ProcessorCount;
        var broken = new ConcurrentQueue<string>();
        var oneByOne = Partitioner.Create(names, EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(oneByOne, new() { MaxDegreeOfParallelism = jobs }, name =>
        {
            using var drawing = Process.Start(Environment.ProcessPath!, ["--size", size, "--language", language, name]);
            drawing.WaitForExit();
            if (drawing.ExitCode != 0)
                broken.Enqueue(name);
        });
        if (broken.IsEmpty)
            return 0;
        Console.Error.WriteLine($"Broken: {string.Join(", ", broken.Order())}");
        return 1;
    }

    private static int Draw(IShot shot, int[] size, string language)
    {
        // The window has the language from the start, because the service names a new player in it.
        using var game = new GameRig(data => new(
            new Window("MORV", size[0], size[1]) { DrawsOnlyScreenshots = true, Device = { Language = language } }, Repository.Content, data));
        shot.Show(game);
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(Repository.Artifacts, "shots")).FullName, $"{NameOf(shot)}.png");
        UiDriver.SaveScreenshot(file);
        Console.WriteLine(Path.GetRelativePath(Repository.Root, file));
        return 0;
    }
}
