using Platform.Patch;

/// <summary>The result of a check. From Valid on, the higher the value, the worse. Error means that there is no manifest yet.</summary>
public enum VerifyUnlockedContentResult { Error, Valid, MissingOptional, MissingRequired }

/// <summary>The bundles of one release: what they contain, which unlock codes require them, and whether they are on this machine.</summary>
/// <param name="statusCallback">Notified about every download of this manifest.</param>
public sealed partial class BundleManifest(AssetDownloader.StatusCallback? statusCallback)
{
    private List<BMEntry>? m_bundleList;
    private Dictionary<string, BMEntry> m_bundlesByName = [], m_bundlesByScene = [], m_bundlesByAssetName = [];

    public bool IsValid => m_bundleList is not null;

    /// <summary>The checksum of its file, which distinguishes it from other manifests.</summary>
    public uint Crc { get; private set; }

    /// <summary>The version number under which it was requested.</summary>
    public int Version { get; private set; }

    public PatcherEndState EndState { get; set; }

    public IReadOnlyList<BMEntry> BundleList => m_bundleList ?? [];

    /// <summary>The loaded bundle of this name; null if it isn't loaded or doesn't exist.</summary>
    public Bundle? this[string name] => m_bundlesByName.GetValueOrDefault(name)?.m_assetBundle;

    /// <summary>Reads a manifest file. If it can't be read, or contains a bundle or a scene twice, nothing changes.</summary>
    public void Load(byte[] file, ManifestType type, int version)
    {
        Dictionary<string, BMEntry> byName = [], byScene = [], byAsset = [];
        if (Read(file, type) is not { } list)
            return;
        foreach (var entry in list.items)
        {
            if (!byName.TryAdd(entry.m_name, entry)
                || entry.m_zscenes?.TrueForAll(scene => scene is not null && byScene.TryAdd(scene, entry)) is false)
                return;
            foreach (var asset in entry.m_zassets?.OfType<string>() ?? [])
                byAsset[asset] = entry;
            entry.m_zscenes = null;
            entry.m_zassets = null;
            BundleCache.Touch(entry.m_name, entry.m_version.Data);
        }
        m_bundleList = list.items;
        m_bundlesByName = byName;
        m_bundlesByScene = byScene;
        m_bundlesByAssetName = byAsset;
        Crc = ManifestFormat.Checksum(file);
        Version = version;
    }

    /// <summary>Tells each entry which version of its bundle is shipped with the game.</summary>
    public void ImportPlayerManifestSettings(BundleManifest player)
    {
        foreach (var shipped in player.BundleList)
            m_bundlesByName.GetValueOrDefault(shipped.m_name)?.SetRootBundleVersion(shipped);
    }

    /// <summary>Takes over the loaded bundles that are the same in both manifests. The others can be unloaded through the old one.</summary>
    public BundleManifest InheritState(BundleManifest other)
    {
        foreach (var old in other == this ? [] : other.BundleList.Where(old => old.m_loadedInMemory))
        {
            if (m_bundlesByName.GetValueOrDefault(old.m_name) is not { } own || own.m_version != old.m_version)
                continue;
            own.m_loadedInMemory = true;
            own.m_assetBundle = old.m_assetBundle;
            old.m_loadedInMemory = false;
            old.m_assetBundle = null;
        }
        return this;
    }

    /// <param name="assetPath">A path with its extension.</param>
    /// <returns>An empty text if no bundle contains it.</returns>
    public string GetBundleName(AssetPath? assetPath) => EntryOf(assetPath)?.m_name ?? "";

    public string? GetBundleNameForScene(string? sceneName) => m_bundlesByScene.GetValueOrDefault(sceneName ?? "")?.m_name;

    public bool IsBundleLoaded(string name) => m_bundlesByName.GetValueOrDefault(name) is { m_loadedInMemory: true };

    [PublicAPI]
    public bool IsSceneBundleLoaded(string? sceneName) => GetBundleNameForScene(sceneName) is { } name && IsBundleLoaded(name);

    /// <summary>Returns the size of all missing bundles, in bytes.</summary>
    public ulong DetermineDownloadSize(IReadOnlyCollection<string>? codes)
    {
        if (IsValid)
            return (ulong)BundleList.Where(entry => Verify(entry, codes) != VerifyUnlockedContentResult.Valid)
                .Sum(entry => (long)entry.m_size);
        AssetFactory.SubSys.Error("Attempt to DetermineDownloadSize before bundle list has been loaded");
        return ulong.MaxValue;
    }

    /// <param name="codes">The unlock codes. Without any, only those bundles are checked that are always required.</param>
    public VerifyUnlockedContentResult VerifyContent(IReadOnlyCollection<string>? codes) => IsValid
        ? BundleList.Select(entry => Verify(entry, codes)).Append(VerifyUnlockedContentResult.Valid).Max()
        : VerifyUnlockedContentResult.MissingRequired;

    public VerifyUnlockedContentResult VerifyContent_CheckCodes(IReadOnlyCollection<string>? codes, BMEntry entry) =>
        MissingFor(codes, entry).Any() ? VerifyUnlockedContentResult.MissingOptional : VerifyUnlockedContentResult.Valid;

    /// <summary>Returns whether this bundle, and all that are loaded together with it, are on this machine.</summary>
    public bool VerifyRequiredBundles(string? name, bool mustBeInMemory) =>
        !string.IsNullOrEmpty(name) && Find(name, nameof(VerifyRequiredBundles)) is { } named
        && LoadedWith(named).All(entry => (entry.m_loadedInMemory || !mustBeInMemory) && !entry.IsPatchingRequired);

    private static BMList? Read(byte[] file, ManifestType type)
    {
        try
        {
            var list = BMList.Read(file, type);
            if (list is null)
                AssetFactory.SubSys.Error("Failed to load BundleList class from asset.");
            return list;
        }
        catch (Exception fault) when (ManifestFormat.IsDamage(fault))
        {
            return null;
        }
    }

    private BMEntry? EntryOf(AssetPath? assetPath) => m_bundlesByAssetName.GetValueOrDefault(assetPath?.FactoryPath ?? "");

    private BMEntry? Find(string name, string askedBy)
    {
        if (!m_bundlesByName.TryGetValue(name, out var entry))
            AssetFactory.SubSys.Error($"{askedBy} {name} requested but it does not exist in the bundle manifest.");
        return entry;
    }

    private VerifyUnlockedContentResult Verify(BMEntry entry, IReadOnlyCollection<string>? codes) =>
        entry.IsPredownloadEligible ? VerifyUnlockedContentResult.MissingRequired : VerifyContent_CheckCodes(codes, entry);

    /// <summary>Returns what is missing of the entry and of the bundles that it requires, if any of the codes unlocks it.</summary>
    private IEnumerable<BMEntry> MissingFor(IReadOnlyCollection<string>? codes, BMEntry entry) =>
        entry.HasRequiredCodes && codes?.Any(entry.m_requiredCodes!.Contains) is true
            ? BundleList.Where(other => (other == entry || Needs(entry, other)) && other.IsPatchingRequired)
            : [];

    private static bool Needs(BMEntry entry, BMEntry other) => entry.m_requiredBundleNames?.Contains(other.m_name) is true;

    /// <summary>Returns the bundle itself, those that it requires, and those that are always loaded, in the order of the list.</summary>
    private List<BMEntry> LoadedWith(BMEntry named) =>
        [.. BundleList.Where(entry => entry == named || entry.m_alwaysLoaded || Needs(named, entry))];
}
