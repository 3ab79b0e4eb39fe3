/// <summary>The names that the bundle builder, the service and the game share.</summary>
public static class BundleNames
{
    public const string MANIFEST_FILE = "BundleManifest";
    public const string ROOT_NAME = "root", ROOT_BUNDLE = ROOT_NAME + AssetPath.BUNDLE_EXT;
    public const string LANG_NAME = "lang", LANG_BUNDLE = LANG_NAME + AssetPath.BUNDLE_EXT;
    public const string STREAMING_ASSET_BUNDLE_PREFIX = "Player_", PLAYER_ROOT_BUNDLE = STREAMING_ASSET_BUNDLE_PREFIX + ROOT_BUNDLE;
    public const string LOGIN_UNLOCK_CODE = "UnlLogin", PATCHING_EXPERIENCE_UNLOCK_CODE = "UnlPE", MAIN_GAME_UNLOCK_CODE = "UnlMainGame";

    /// <summary>A file in a release's root bundle. It contains the checksum of the shipped manifest on which the release is based.</summary>
    public const string BASE_CHECKSUM_FILE = "MadeOver.txt";

    /// <summary>Contains one line for each supported client: "VERSION RELEASE SHEETS". The last one or two can be missing.</summary>
    public const string VERSION_FILE = "versions.txt";

    /// <summary>The file that describes a bundle to the engine.</summary>
    public const string HEAD_FILE = "manifest.json";

    public const string SCENES_FOLDER = "scenes/";

    /// <summary>The file names, indexed by <see cref="ManifestType"/>.</summary>
    public static readonly IReadOnlyList<string> MANIFEST_FILES = [MANIFEST_FILE + ".bytes", MANIFEST_FILE + "JSON.txt"];

    public static string BinaryManifest => MANIFEST_FILES[(int)ManifestType.BINARY];

    /// <summary>Whether a bundle or release has a safe name, as it becomes part of URLs and paths.</summary>
    public static bool IsSafeName(string? name) =>
        name is [not '.', ..] && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '-' or '_');

    /// <summary>Whether the file is a generated list of the content, which isn't itself part of the content.</summary>
    public static bool IsGenerated(string file) =>
        file is HEAD_FILE or PLAYER_ROOT_BUNDLE || file == BinaryManifest || AssetManifest.MANIFEST_PATHS.Contains(file)
        || file.StartsWith($"{StringTable.STRING_DIRECTORY}/{LocaleManifest.MANIFEST_FILE_NAME}.", StringComparison.Ordinal);
}
