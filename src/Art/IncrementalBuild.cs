using System.Collections.Concurrent;
using System.Text.Json;

namespace MORV.Art;

/// <summary>Keeps a folder up to date with the works: makes what changed, removes what nobody makes, lists the rest.</summary>
internal sealed class IncrementalBuild(string folder)
{
    private static readonly JsonSerializerOptions sm_json = new(JsonSerializerDefaults.Web) { WriteIndented = true };

    private string ManifestFile => System.IO.Path.Combine(folder, "manifest.json");

    /// <returns>What went wrong, a line for each work; the others are made all the same.</returns>
    public IReadOnlyCollection<string> Make(IReadOnlyList<BuildTask> works)
    {
        var before = ReadManifest();
        var made = new ConcurrentDictionary<string, Made>();
        var due = new List<BuildTask>();
        foreach (var work in works)
        {
            if (before.TryGetValue(work.Name, out var old) && old.Hash == work.Hash && old.Files.All(Exists))
                made[work.Name] = old;
            else
                due.Add(work);
        }

        var faults = new ConcurrentQueue<string>();
        if (due.Count == 0 && made.Count == before.Count)
            return faults;
        if (due.Count > 20)
            Console.WriteLine($"Drawing and recording {due.Count} pieces");

        // One at a time to whoever is free: a piece of music takes a thousand times as long as an icon.
        Parallel.ForEach(Partitioner.Create(due, EnumerablePartitionerOptions.NoBuffering), work =>
        {
            try
            {
                var output = new Output(folder);
                work.Make(output);
                made[work.Name] = new(work.Hash, output.Files);
            }
            catch (InvalidDataException fault)
            {
                faults.Enqueue(fault.Message.StartsWith(work.Name) ? fault.Message : $"{work.Name}: {fault.Message}");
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

    /// <summary>Nothing, when it is missing or damaged: then all is made anew.</summary>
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

    /// <summary>Name and paths are what the engine reads of a bundle.</summary>
    private sealed record Manifest(string Name, string[] Paths, SortedDictionary<string, Made> Works);

    private sealed record Made(string Hash, List<string> Files);
}
