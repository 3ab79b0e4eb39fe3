namespace MORV.Art.Sounds;

/// <summary>Makes "music/NAME" of each score, and "sounds/NAME/1" and its further takes of each sound.</summary>
internal static class SoundTasks
{
    private const int Takes = 3;

    /// <summary>A piece of music takes a quarter of a gigabyte until it is written, so no more are made at once.</summary>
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
                        .SavePacked(output.Place(path + ".flac"));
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
                var (maker, sound) = (new SoundMaker(content.Read<Palette>("palette")), content.Read<Sound>(path));
                for (var take = 0; take < (sound.Loop > 0 ? 1 : Takes); take++)
                    maker.Make(name, sound, take).Save(output.Place($"{path}/{take + 1}.wav"));
            });
        }
    }
}
