using MORV.Art;
using MORV.Art.Sounds;

namespace MORV.Tests;

public sealed class IncrementalBuildTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("morv-art");
    private readonly System.Collections.Concurrent.ConcurrentBag<string> m_made = [];

    public void Dispose() => m_folder.Delete(recursive: true);

    [Fact]
    public void Only_changed_or_missing_files_are_made_again_and_obsolete_ones_are_deleted()
    {
        Make(Note("kept", "1"), Note("changed", "1"), Note("lost", "1"), Note("dropped", "1"));
        File.Delete(Path.Combine(m_folder.FullName, "notes/lost.txt"));
        m_made.Clear();

        Make(Note("kept", "1"), Note("changed", "2"), Note("lost", "1"));

        Assert.Equal(["changed", "lost"], m_made.Order());
        Assert.False(File.Exists(Path.Combine(m_folder.FullName, "notes/dropped.txt")));
        using var app = App.Headless();
        Assert.Equal(["notes/changed", "notes/kept", "notes/lost"], Bundle.Open(m_folder.FullName)!.Paths.Order());
    }

    [Theory]
    [InlineData("""{ "shape": "ring", "materal": "brass" }""", "materal")]
    [InlineData("""{ "shape": "rign" }""", "Bow, Helm, Hood")] // the valid words
    public void A_faulty_description_is_reported_each_time_and_does_not_stop_the_others(string description, string hint)
    {
        Directory.CreateDirectory(Path.Combine(m_folder.FullName, "art/items"));
        File.WriteAllText(Path.Combine(m_folder.FullName, "art/items/odd.json"), description);
        var faulty = new BuildTask("art/items/odd", "1", _ => new Descriptions(m_folder.FullName).Read<ItemLook>("art/items/odd"));

        Make(faulty, Note("sound", "1"));
        var fault = Assert.Single(Make(faulty, Note("sound", "1")));

        Assert.StartsWith("art/items/odd.json", fault);
        Assert.Contains(hint, fault);
        Assert.Equal(["sound"], m_made);
    }

    [Fact]
    public void Takes_of_a_sound_differ_but_each_is_the_same_in_every_run_and_leaves_headroom()
    {
        var content = new Descriptions(Repository.Content);
        float[] Take(int take) =>
            new SoundMaker(content.Read<Palette>("palette")).Make("hop", content.Read<Sound>("sounds/hop"), take).Channels[0];

        Assert.Equal(Take(0), Take(0));
        Assert.NotEqual(Take(0), Take(1));
        Assert.InRange(Take(0).Max(Math.Abs), 0.02, SoundMaker.Ceiling + 1e-6);
    }

    [Theory]
    [InlineData(1, 4096)]
    [InlineData(2, 3 * 4096 + 1)] // the last block has a single frame
    [InlineData(2, 200 * 4096 + 300)] // the numbers of the blocks first take one byte, and then two
    public void Packed_music_can_be_read_from_any_position_to_the_last_sample(int channels, int frames)
    {
        var random = new Random(1);
        // A tone, silence, the steepest possible steps, and noise.
        Func<int, int>[] kinds = [i => (int)(20_000 * Math.Sin(i / 30.0)), _ => 0, i => i % 2 == 0 ? short.MinValue : short.MaxValue, _ => random.Next(-9000, 9000)];
        short[][] samples = [.. Enumerable.Range(0, channels).Select(c => Enumerable.Range(0, frames).Select(i => (short)kinds[(i / 3000 + c) % 4](i)).ToArray())];

        var clip = SoundClip.Read(new MemoryStream(Flac.Pack(samples, 32_000)))!;
        using var packed = clip.Open();

        Assert.Equal(frames / 32_000f, clip.Length);
        foreach (var start in (int[])[frames - 1, frames / 2, 0])
        {
            var read = new short[channels * (frames - start)];
            packed.Read(start, read);
            Assert.Equal(read, Enumerable.Range(start, frames - start).SelectMany(i => samples.Select(channel => channel[i])));
        }
    }

    private IReadOnlyCollection<string> Make(params BuildTask[] works) => new IncrementalBuild(m_folder.FullName).Make(works);

    private BuildTask Note(string name, string recipe) => new(name, recipe, output =>
    {
        m_made.Add(name);
        output.Text($"notes/{name}.txt", recipe);
    });
}
