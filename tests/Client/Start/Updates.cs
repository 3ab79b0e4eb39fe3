using Newtonsoft.Json.Linq;

namespace MORV.Tests;

/// <summary>Creates real updates of the game's content, and publishes them on a test's service.</summary>
internal static class Updates
{
    public const string HERO = "heroes/maud-lanternhand";

    /// <summary>Returns the hero's file, with this factor for her first stat.</summary>
    public static (string File, string Text) HeroWith(double factor)
    {
        var hero = JObject.Parse(TestContent.Library.Index.ReadText($"{HERO}.json")!);
        hero["m_stats"]!["m_statAdjustments"]![0] = factor;
        return ($"{HERO}.json", $"{hero}");
    }

    public static string Folder(ServiceRig service) => Path.Combine(service.Folder, "service", "published");

    /// <summary>The service uses the update from its next start on.</summary>
    /// <param name="shipped">The manifest that the update is based on, or null for the game's own.</param>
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
