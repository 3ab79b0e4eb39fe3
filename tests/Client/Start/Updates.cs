using Newtonsoft.Json.Linq;

namespace MORV.Tests;

/// <summary>Makes real updates of the game's content, and publishes them with a test's service.</summary>
internal static class Updates
{
    public const string HERO = "heroes/maud-lanternhand";

    /// <summary>The hero, with this factor on her first stat.</summary>
    public static (string File, string Text) HeroWith(double factor)
    {
        var hero = JObject.Parse(TestContent.Library.Index.ReadText($"{HERO}.json")!);
        hero["m_stats"]!["m_statAdjustments"]![0] = factor;
        return ($"{HERO}.json", $"{hero}");
    }

    public static string Folder(ServiceRig service) => Path.Combine(service.Folder, "service", "published");

    /// <summary>The service goes by it from its next start.</summary>
    /// <param name="shipped">The manifest that it is made over; null: the game's.</param>
    public static List<string> Publish(ServiceRig service, string release, (string File, string Text)[] changes, byte[]? shipped = null)
    {
        var edits = Path.Combine(service.Folder, $"edits-{release}");
        foreach (var (file, text) in changes)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(edits, file))!);
            File.WriteAllText(Path.Combine(edits, file), text);
        }
        var content = TestContent.Library.Index;
        return new BundleBuilder(ContentIndex.Scan([.. content.Sources, FileSource.OfFolder(edits)])).WriteRelease(
            release, shipped
                ?? content.ReadBytes(BundleNames.BinaryManifest)!, Device.EngineVersion, Folder(service));
    }
}
