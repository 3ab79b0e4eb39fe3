namespace MORV.Art.Sounds;

/// <summary>Makes "music/NAME" from each score, and "sounds/NAME/1" and further takes from each sound.</summary>
internal static class SoundTasks
{
    private const int Takes = 3;

    /// <summary>Limits how many pieces of music are made at once, because each takes a quarter of a gigabyte until it is written.</summary>
    private static readonly SemaphoreSlim sm_music = new(4);

    public static IEnumerable<BuildTask> All(Descriptions content)
    {
        var common = BuildTask.SourceHash("Sounds") + content.Text("palette");
        var instruments = content.Names("instruments").ToList();
        var orchestra = common + string.Concat(instruments.Select(name => name + content.Text($"instruments/{name}")));
        foreach (var name in content.Names("music"))
        {
            var path = $"music/{name}";
            yield return new(path, orchestra + content.Text(path), output =>
            {
                sm_music.Wait();
                try
                {
                    new ScoreRenderer(content.Read<Palette>("palette"),
                        instruments.ToDictionary(one => one, one => content.Read<Sound>($"instruments/{one}")))
                        .Play(name, content.Read<Score>(path), 0)
                        .SavePacked(output.PathFor(path + ".flac"));
                }
                finally
                {
                    sm_music.Release();
                }
            });
        }

        foreach (var name in content.Names("sounds"))
        {
            var path = $"sounds/{name}";
            yield return new(path, common + content.Text(path), output =>
            {
                var maker = new SoundMaker(content.Read<Palette>("palette"));
                var sound = content.Read<Sound>(path);
                for (var take = 0; take < (sound.Loop > 0 ? 1 : Takes); take++)
                    maker.Make(name, sound, take).Save(output.PathFor($"{path}/{take + 1}.wav"));
            });
        }
    }
}
