using System.Collections.Concurrent;
using System.Text.Json;

namespace MORV.Art;

/// <summary>Keeps a folder up to date: makes what has changed, deletes what is no longer made, and lists all files in a manifest.</summary>
internal sealed class IncrementalBuild(string folder)
{
    private static readonly JsonSerializerOptions sm_json = new(JsonSerializerDefaults.Web) { WriteIndented = true };

    private string ManifestFile => System.IO.Path.Combine(folder, "manifest.json");

    /// <returns>The errors, one line for each task that failed. The others are still made.</returns>
    public IReadOnlyCollection<string> Make(IReadOnlyList<BuildTask> tasks)
    {
        var before = ReadManifest();
        var made = new ConcurrentDictionary<string, Made>();
        var due = new List<BuildTask>();
        foreach (var task in tasks)
        {
            if (before.TryGetValue(task.Name, out var old) && old.Hash == task.Hash && old.Files.All(Exists))
                made[task.Name] = old;
            else
                due.Add(task);
        }

        var faults = new ConcurrentQueue<string>();
        if (due.Count == 0 && made.Count == before.Count)
            return faults;
        if (due.Count > 20)
            Console.WriteLine($"Making {due.Count} pictures and sounds");

        // Hand out the tasks one by one to free threads, because a piece of music takes a thousand times as long as an icon.
        Parallel.ForEach(Partitioner.Create(due, EnumerablePartitionerOptions.NoBuffering), task =>
        {
            try
            {
                var output = new Output(folder);
                task.Make(output);
                made[task.Name] = new(task.Hash, output.Files);
            }
            catch (InvalidDataException fault)
            {
                faults.Enqueue(fault.Message.StartsWith(task.Name) ? fault.Message : $"{task.Name}: {fault.Message}");
            }
        });

        var files = made.Values.SelectMany(one => one.Files).ToHashSet();
        foreach (var stale in before.Values.SelectMany(one => one.Files).Where(file => !files.Contains(file) && Exists(file)))
            File.Delete(System.IO.Path.Combine(folder, stale));
        string[] paths = [.. files.Select(file => System.IO.Path.ChangeExtension(file, null)).Order(StringComparer.Ordinal)];
        Directory.CreateDirectory(folder);
        File.WriteAllText(ManifestFile, JsonSerializer.Serialize(new Manifest("art", paths, new(made, StringComparer.Ordinal)), sm_json));
        return faults;
    }

    private bool Exists(string file) => File.Exists(System.IO.Path.Combine(folder, file));

    /// <summary>Returns an empty dictionary if the manifest is missing or damaged, so that everything is made again.</summary>
    private SortedDictionary<string, Made> ReadManifest()
    {
        try
        {
            return JsonSerializer.Deserialize<Manifest>(File.ReadAllText(ManifestFile), sm_json)?.Works ?? [];
        }
        catch (Exception fault) when (fault is IOException or JsonException)
        {
            return [];
        }
    }

    /// <summary>The engine only reads the bundle's name and paths.</summary>
    private sealed record Manifest(string Name, string[] Paths, SortedDictionary<string, Made> Works);

    private sealed record Made(string Hash, List<string> Files);
}
