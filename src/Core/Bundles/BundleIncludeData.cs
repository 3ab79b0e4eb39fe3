/// <summary>The contents of a bundle. If several bundles include a file, it belongs to the one that specifies it most precisely.</summary>
public sealed class BundleIncludeData : IComparable<BundleIncludeData>
{
    public string m_name = "";

    /// <summary>The names of scenes, without their folder.</summary>
    public List<string> m_scenes = [];

    /// <summary>The paths of layouts, templates and materials, without extension.</summary>
    public List<string> m_objects = [], m_assets = [], m_materials = [];

    /// <summary>The paths of other files, with extension.</summary>
    public List<string> m_files = [];

    public List<SearchPath> m_paths = [];
    public List<string> m_unlockCodes = [BundleNames.MAIN_GAME_UNLOCK_CODE];
    public List<string> m_requiredBundles = [];

    /// <summary>The smallest build that includes this bundle.</summary>
    public PatcherBuildLevel m_buildLevel = PatcherBuildLevel.Minimal;

    public bool m_includeInPlayer;

    public int CompareTo(BundleIncludeData? other) => string.CompareOrdinal(m_name, other?.m_name);

    /// <returns>How precisely the bundle specifies the file: higher is more precise, and a negative value means not at all.</returns>
    public int MatchPrecision(AssetPath file)
    {
        var isNamed = m_files.Contains(file.Path) || m_objects.Concat(m_assets).Concat(m_materials).Contains(file.PathWithoutExtension)
            || (file.IsScene && m_scenes.Contains(file.FileNameWithoutExtension));
        return isNamed ? int.MaxValue : m_paths.Where(folder => folder.Holds(file)).Max(folder => (int?)folder.m_path.Length) ?? -1;
    }
}

/// <summary>A folder of the content, or "" for the whole content.</summary>
public sealed class SearchPath
{
    public string m_path = "";
    public bool m_recursive;

    public bool Holds(AssetPath file)
    {
        var folder = new AssetPath(m_path, directory: true).Path;
        return m_recursive ? file.Directory.StartsWith(folder, StringComparison.Ordinal) : file.Directory == folder;
    }
}

public enum PatcherBuildLevel { Full = 0, Large = 50, Medium = 100, Small = 150, Minimal = 200 }
