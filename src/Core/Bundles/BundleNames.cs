/// <summary>The names that the writer of bundles, the service and the game agree on.</summary>
public static class BundleNames
{
    public const string MANIFEST_FILE = "BundleManifest";
    public const string ROOT_NAME = "root", ROOT_BUNDLE = ROOT_NAME + AssetPath.BUNDLE_EXT;
    public const string LANG_NAME = "lang", LANG_BUNDLE = LANG_NAME + AssetPath.BUNDLE_EXT;
    public const string STREAMING_ASSET_BUNDLE_PREFIX = "Player_", PLAYER_ROOT_BUNDLE = STREAMING_ASSET_BUNDLE_PREFIX + ROOT_BUNDLE;
    public const string LOGIN_UNLOCK_CODE = "UnlLogin", PATCHING_EXPERIENCE_UNLOCK_CODE = "UnlPE", MAIN_GAME_UNLOCK_CODE = "UnlMainGame";

    /// <summary>In the root bundle of a release: the checksum of the shipped manifest that it was made over.</summary>
    public const string BASE_CHECKSUM_FILE = "MadeOver.txt";

    /// <summary>A line for each client that is served: "VERSION RELEASE SHEETS".</summary>
    public const string VERSION_FILE = "versions.txt";

    /// <summary>What the engine reads of each bundle.</summary>
    public const string HEAD_FILE = "manifest.json";

    public const string SCENES_FOLDER = "scenes/";

    /// <summary>By <see cref="ManifestType"/>.</summary>
    public static readonly IReadOnlyList<string> MANIFEST_FILES = [MANIFEST_FILE + ".bytes", MANIFEST_FILE + "JSON.txt"];

    public static string BinaryManifest => MANIFEST_FILES[(int)ManifestType.BINARY];

    /// <summary>Names of bundles and releases become parts of addresses and paths: they must be nothing but a name.</summary>
    public static bool IsSafeName(string? name) =>
        name is [not '.', ..] && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '-' or '_');

    /// <summary>The lists of the content are no part of what they list.</summary>
    public static bool IsGenerated(string file) =>
        file is HEAD_FILE or PLAYER_ROOT_BUNDLE || file == BinaryManifest || AssetManifest.MANIFEST_PATHS.Contains(file)
        || file.StartsWith($"{StringTable.STRING_DIRECTORY}/{LocaleManifest.MANIFEST_FILE_NAME}.", StringComparison.Ordinal);
}
