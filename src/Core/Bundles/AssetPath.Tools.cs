// Members that only tools need.
public sealed partial class AssetPath
{
    [PublicAPI] public string ShortPath => Without(ASSET_PATH);

    public string FileNameSort => $"{FileName}, {Directory}";

    [PublicAPI] public bool IsRelativePath => !IsAssetPath;

    [PublicAPI] public bool IsAsset => IsExtension(ASSET_EXT);

    [PublicAPI] public bool IsCode => IsExtension(".cs");

    [PublicAPI] public bool IsMeta => IsExtension(".meta");

    public bool IsLayout => IsExtension(XML_EXT);

    /// <summary>Whether the file is a scene, which means a layout in the scenes folder.</summary>
    public bool IsScene =>
        IsLayout && (StartsWith(SCENE_PATH) || FactoryPath.StartsWith(BundleNames.SCENES_FOLDER, StringComparison.Ordinal));

    [PublicAPI] public bool IsEditorDefaultResourcesPath => StartsWith("Assets/Editor Default Resources/");

    [PublicAPI] public bool IsGizmosPath => StartsWith("Assets/Gizmos/");

    [PublicAPI] public bool IsPluginsPath => StartsWith("Assets/Plugins/");

    [PublicAPI] public bool IsPackagesPath => StartsWith("Packages/");

    [PublicAPI] public bool Exists => IsDirectory ? System.IO.Directory.Exists(m_path) : File.Exists(m_path);

    [PublicAPI] public FileInfo FileInfo => new(m_path);

    public static AssetPath ToScenePath(string text) => new(text, SCENE_PATH);

    public static string[] ToStringArray(IEnumerable<AssetPath?> paths) => [.. paths.Select(DefaultPath).Where(text => text.Length > 0)];

    /// <summary>Joins the parts, below the directory of <paramref name="ap"/> and below <see cref="ASSET_PATH"/>.</summary>
    public static AssetPath? Combine(AssetPath? ap, IReadOnlyList<string> args) =>
        args.Count == 0 ? ap : ToAssetPath((ap is { IsEmpty: false } ? ap.Directory + PATH_SEP : "") + string.Join(PATH_SEP, args));

    [PublicAPI]
    public static AssetPath? Combine(params string[] args) => Combine(null, args);

    [PublicAPI]
    public AssetPath ToScenePath() => IsAssetPath ? this : ToScenePath(m_path);

    public bool IsExtension(string extension) => m_path.EndsWith(extension, StringComparison.OrdinalIgnoreCase);

    /// <summary>Returns the path up to the end of this subfolder. Null if it doesn't contain it, or begins or ends with it.</summary>
    [PublicAPI]
    public string? FindRoot(string subfolder)
    {
        var start = Directory.IndexOf(subfolder, StringComparison.OrdinalIgnoreCase);
        return start > 0 && start + subfolder.Length < m_path.Length ? m_path[..(start + subfolder.Length)] : null;
    }

    /// <returns>False if the directory already exists, or the path contains none.</returns>
    [PublicAPI]
    public bool CreateDirectory() =>
        Directory.Length > 0 && !System.IO.Directory.Exists(Directory) && System.IO.Directory.CreateDirectory(Directory).Exists;

    [PublicAPI]
    public string ToFileSystemPath() => ToAssetPath().m_path.Replace(PATH_SEP, System.IO.Path.DirectorySeparatorChar);

    /// <summary>Returns the text for a line in a table of files.</summary>
    [PublicAPI]
    public string ToAlignedString(int id) => id == tid.NULL ? $"{FileName,-68} {Directory}" : $"{FileName,-55}[{id,11}] {Directory}";

    public sealed class FileNameFirstComprarer : IComparer<AssetPath>
    {
        public int Compare(AssetPath? left, AssetPath? right) =>
            string.Compare(left?.FileNameSort, right?.FileNameSort, StringComparison.CurrentCulture);
    }
}
