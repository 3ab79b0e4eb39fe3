using System.Diagnostics;

namespace MORV.Tests;

/// <summary>Measures how long the real program takes from its start until the title accepts a click.</summary>
internal sealed class LaunchBenchmark : IBenchmark
{
    private const int SECONDS_FOR_TABLE = 3;
    private const int WIDTH = 640, HEIGHT = 360;

    public void Run()
    {
        var data = Directory.CreateTempSubdirectory();
        Figures.Print("launch-first", Launch(data.FullName).Seconds, "s");
        var (seconds, bytes) = Enumerable.Range(0, 3).Select(_ => Launch(data.FullName)).Order().ElementAt(1);
        Figures.Print("launch-again", seconds, "s");
        Figures.Print("launch-memory", bytes / 1e6, "MB");
        using (EmptyWindow.Open(data.FullName, WIDTH, HEIGHT, out var windowBytes))
            Figures.Print("launch-memory-without-renderer", (bytes - windowBytes) / 1e6, "MB");
        data.Delete(recursive: true);
    }

    private static (double Seconds, long Bytes) Launch(string data)
    {
        var watch = Stopwatch.StartNew();
        string[] options = ["--data", data, "--size", $"{WIDTH}x{HEIGHT}", "--script", "-"];
        using var game = Process.Start(new ProcessStartInfo(Path.Combine(Repository.Artifacts, "publish/Game/release/Game"), options)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            // The same setting as in ./play.
            Environment = { ["GLIBC_TUNABLES"] = "glibc.malloc.hugetlb=1" },
        })!;
        game.StandardInput.WriteLine("until TitleUI/m_start\nlook");
        game.StandardOutput.ReadLine();
        var seconds = watch.Elapsed.TotalSeconds;

        // The title's table is still loading when its button appears.
        game.StandardInput.WriteLine($"wait {SECONDS_FOR_TABLE}\nlook");
        game.StandardOutput.ReadLine();
        var bytes = game.WorkingSet64;
        game.StandardInput.WriteLine("quit");
        game.WaitForExit();
        return (seconds, bytes);
    }
}
