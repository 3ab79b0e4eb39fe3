using System.Diagnostics.CodeAnalysis;
using System.Runtime.Serialization;
using System.Text;
using Newtonsoft.Json;

/// <summary>The normalised path of a content file. An empty path equals null.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed partial class AssetPath : IEqualityComparer<AssetPath>, IEquatable<AssetPath>, IComparable<AssetPath>
{
    public const string ASSET_PATH = "Assets/", BUNDLE_PATH = "Assets/Bundles/";
    public const string RESOURCE_PATH = "Assets/Resources/", SCENE_PATH = "Assets/Scenes/";
    public const string BUNDLE_EXT = ".ab", ASSET_EXT = ".asset";
    [PublicAPI] public const string MANIFEST_EXT = ".manifest";
    public const string JSON_EXT = ".json", XML_EXT = ".xml";
    [PublicAPI] public const string TEXT_EXT = ".txt";
    public const char PATH_SEP = '/', EXT_SEP = '.', DOS_PATH_SEP = '\\';
    public const string PATH_SEP_STRING = "/";
    [PublicAPI] public const string EXT_SEP_STRING = ".", DOS_PATH_SEP_STRING = "\\";
    public const string EMPTY_PATH = "";

    [JsonProperty] private string m_path = EMPTY_PATH;
    private int m_nameIdx;
    private int m_extIdx;

    /// <param name="prefixFolder">Prepended unless the text begins with <see cref="ASSET_PATH"/>.</param>
    public AssetPath(string? text, string? prefixFolder = null, bool directory = false) => Import(text, prefixFolder, directory);

    public AssetPath(string? text, bool directory) => Import(text, null, directory);

    [JsonConstructor]
    private AssetPath()
    {
    }

    public string Path => m_path;

    /// <summary>The directory with a trailing "/", or an empty text if there is none.</summary>
    public string Directory => m_path[..m_nameIdx];

    public string FileName => m_path[m_nameIdx..];

    /// <summary>The extension with its dot, or an empty text if there is none.</summary>
    [PublicAPI] public string Extension => HasExtension ? m_path[m_extIdx..] : "";

    public bool HasExtension => m_extIdx >= 0;

    public string PathWithoutExtension => HasExtension ? m_path[..m_extIdx] : m_path;

    public string FileNameWithoutExtension => HasExtension ? m_path[m_nameIdx..m_extIdx] : FileName;

    /// <summary>The path as the content uses it, without the leading bundle or resource folder.</summary>
    public string FactoryPath => StartsWith(BUNDLE_PATH) ? m_path[BUNDLE_PATH.Length..] : Without(RESOURCE_PATH);

    public bool IsAssetPath => StartsWith(ASSET_PATH);

    public bool IsEmpty => m_path.Length == 0;

    public bool IsDirectory => m_nameIdx == m_path.Length;

    public static implicit operator AssetPath(string? text) => new(text);

    public static implicit operator string(AssetPath path) => path.m_path;

    public static bool operator ==(AssetPath? left, AssetPath? right) => DefaultPath(left) == DefaultPath(right);

    public static bool operator !=(AssetPath? left, AssetPath? right) => !(left == right);

    public static string DefaultPath(AssetPath? path) => path?.m_path ?? EMPTY_PATH;

    public static AssetPath ToAssetPath(string text) => new(text, ASSET_PATH);

    public static AssetPath ToBundlePath(string text) => new(text, BUNDLE_PATH);

    public static AssetPath ToResourcePath(string text) => new(text, RESOURCE_PATH);

    public AssetPath ToAssetPath() => IsAssetPath ? this : ToAssetPath(m_path);

    [PublicAPI]
    public AssetPath ToBundlePath() => IsAssetPath ? this : ToBundlePath(m_path);

    [PublicAPI]
    public AssetPath ToResourcePath() => IsAssetPath ? this : ToResourcePath(m_path);

    /// <summary>Sets the path. Spaces around it are removed, and separators are replaced by single forward slashes.</summary>
    public void Import(string? text, string? prefixFolder, bool directory)
    {
        text = (text ?? EMPTY_PATH).Trim(' ') + (directory ? PATH_SEP_STRING : "");
        if (!string.IsNullOrEmpty(prefixFolder) && !text.StartsWith(ASSET_PATH, StringComparison.Ordinal))
            text = prefixFolder + PATH_SEP + text;

        // PERF: each start reads thousands of paths, all of which are already normalised.
        var isPlain = !text.StartsWith(PATH_SEP) && !text.Contains(DOS_PATH_SEP) && !text.Contains("//");
        m_path = isPlain ? text : WithSingleSeparators(text);
        m_nameIdx = m_path.LastIndexOf(PATH_SEP) + 1;
        m_extIdx = m_path.LastIndexOf(EXT_SEP) is var dot && dot >= m_nameIdx ? dot : -1;
    }

    public override string ToString() => m_path;

    public override bool Equals([NotNullWhen(true)] object? other) => other switch
    {
        string text => m_path == text,
        AssetPath path => !path.IsEmpty && m_path == path.m_path,
        _ => false,
    };

    public bool Equals(AssetPath? other) => this == other;

    public bool Equals(AssetPath? left, AssetPath? right) => left == right;

    public override int GetHashCode() => m_path.GetHashCode();

    public int GetHashCode(AssetPath? path) => DefaultPath(path).GetHashCode();

    public int CompareTo(AssetPath? other) => string.Compare(m_path, DefaultPath(other), StringComparison.CurrentCulture);

    [PublicAPI]
    [OnDeserialized]
    public void OnPostLoad(StreamingContext context) => Import(m_path, null, false);

    private static string WithSingleSeparators(string text)
    {
        var single = new StringBuilder(text.Length);
        foreach (var letter in text.Replace(DOS_PATH_SEP, PATH_SEP))
        {
            if (letter != PATH_SEP || (single.Length > 0 && single[^1] != PATH_SEP))
                single.Append(letter);
        }
        return single.ToString();
    }

    private bool StartsWith(string folder) => m_path.StartsWith(folder, StringComparison.OrdinalIgnoreCase);

    private string Without(string folder) => StartsWith(folder) ? m_path[folder.Length..] : m_path;
}
