using MORV.Art;
using MORV.Art.Sounds;

namespace MORV.Tests;

public sealed class WorkshopTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("morv-art");
    private readonly System.Collections.Concurrent.ConcurrentBag<string> m_made = [];

    public void Dispose() => m_folder.Delete(recursive: true);

    [Fact]
    public void Only_what_changed_or_is_missing_is_made_again_and_what_nobody_makes_goes()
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

    [Fact]
    public void A_faulty_description_is_named_each_time_and_stops_no_other()
    {
        Directory.CreateDirectory(Path.Combine(m_folder.FullName, "art/items"));
        File.WriteAllText(Path.Combine(m_folder.FullName, "art/items/odd.json"), """{ "shape": "ring", "materal": "brass" }""");
        var faulty = new Work("art/items/odd", "1", _ => new Descriptions(m_folder.FullName).Read<ItemLook>("art/items/odd"));

        Make(faulty, Note("sound", "1"));
        var fault = Assert.Single(Make(faulty, Note("sound", "1")));

        Assert.StartsWith("art/items/odd.json", fault);
        Assert.Contains("materal", fault);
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

    private IReadOnlyCollection<string> Make(params Work[] works) => new Workshop(m_folder.FullName).Make(works);

    private Work Note(string name, string recipe) => new(name, recipe, output =>
    {
        m_made.Add(name);
        output.Text($"notes/{name}.txt", recipe);
    });
}
