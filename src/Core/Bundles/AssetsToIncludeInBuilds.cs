using Newtonsoft.Json;

/// <summary>Which files belong to which bundle, as written in <c>content/bundles.json</c>. Not used by the game itself.</summary>
public sealed class AssetsToIncludeInBuilds
{
    public const string FILE = "bundles.json";

    private static readonly JsonSerializerSettings sm_strict =
        new() { MissingMemberHandling = MissingMemberHandling.Error, ObjectCreationHandling = ObjectCreationHandling.Replace };

    /// <summary>Scenes that are shown before any bundle is loaded, so that updates can't change them.</summary>
    public List<string> PlayerScenes = [];

    public List<BundleIncludeData> BundleBuildData = [];

    /// <exception cref="InvalidDataException">The file is missing or invalid.</exception>
    public static AssetsToIncludeInBuilds Read(ContentIndex content)
    {
        try
        {
            return JsonConvert.DeserializeObject<AssetsToIncludeInBuilds>(content.ReadText(FILE) ?? "", sm_strict)
                ?? throw new InvalidDataException($"{FILE} is missing");
        }
        catch (JsonException fault)
        {
            throw new InvalidDataException($"{FILE}: {fault.Message}");
        }
    }
}
