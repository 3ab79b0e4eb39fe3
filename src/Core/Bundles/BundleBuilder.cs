using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json.Linq;

/// <summary>Assigns the content files to bundles. Bundles that are shipped with the game are only listed; those of an update are packed.</summary>
public sealed class BundleBuilder
{
    // A fixed time, so that the same files always result in the same zip.
    private static readonly DateTimeOffset sm_fileTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly ContentIndex m_content;
    private readonly Dictionary<string, byte[]> m_generated = [];
    private readonly Dictionary<string, string> m_sourceHashes;
    private readonly BMList m_bundles = new();

    /// <param name="content">The result of <see cref="ContentIndex.Scan"/>.</param>
    /// <exception cref="InvalidDataException">The list of bundles is invalid.</exception>
    public BundleBuilder(ContentIndex content, PatcherBuildLevel level = PatcherBuildLevel.Full)
    {
        m_content = content;
        m_sourceHashes = ReadSourceHashes(content);
        m_generated[AssetManifest.MANIFEST_PATHS[(int)ManifestType.BINARY]] = content.Manifest.ToList().ToByteArray();
        foreach (var locale in LocaleManifest.LocaleRegistry.FromFile(content.ReadText))
        {
            var manifest = new LocaleManifest(content.ReadText, locale);
            manifest.AddByName(content.Paths);
            m_generated[manifest.ManifestFile] = Encoding.UTF8.GetBytes(manifest.ToDocument());
        }
        CreateBundles(AssetsToIncludeInBuilds.Read(content), level);
    }

    /// <summary>Writes the manifests for the shipped game. Unchanged files aren't touched.</summary>
    public void WriteShipped(string folder)
    {
        var manifest = m_bundles.ToByteArray();
        foreach (var (file, bytes) in m_generated)
            Write(folder, file, bytes);
        Write(folder, BundleNames.BinaryManifest, manifest);
        Write(folder, BundleNames.PLAYER_ROOT_BUNDLE, Pack(BundleNames.ROOT_BUNDLE, new(), [(BundleNames.BinaryManifest, manifest)]));
    }

    /// <summary>Packs all differences from a shipped game into a folder, and assigns this release to clients of that version.</summary>
    /// <param name="shippedManifest">The bundle manifest of the shipped game.</param>
    /// <returns>The names of the packed bundles.</returns>
    public List<string> WriteRelease(string name, byte[] shippedManifest, string clientVersion, string publishedFolder)
    {
        if (!BundleNames.IsSafeName(name) || name == "r0")
            throw new InvalidDataException($"\"{name}\" isn't a valid name for a release");
        var shipped = BMList.FromByteArray(shippedManifest) ?? throw new InvalidDataException("the shipped manifest is empty");
        var release = BMList.FromByteArray(m_bundles.ToByteArray())!;
        List<string> packed = [];
        foreach (var bundle in release.items)
        {
            // A new bundle must be downloaded, even if later versions of the game will include it.
            var before = shipped.items.Find(old => old.m_name == bundle.m_name && old.m_includedInPlayer);
            bundle.m_alwaysDownloaded = bundle.m_includedInPlayer && before is null;
            bundle.m_includedInPlayer &= before is not null;
            if (bundle.m_includedInPlayer && before!.m_version == bundle.m_version)
                continue;

            var zip = Pack(bundle.m_name, bundle.m_version, [.. (bundle.m_zassets ?? []).Select(file => (file, Read(file)))]);
            bundle.m_size = (uint)zip.Length;
            bundle.m_crc = ManifestFormat.Checksum(zip);
            Write(publishedFolder, $"{name}/{bundle.m_name}", zip);
            packed.Add(bundle.m_name);
        }

        (string, byte[])[] root =
        [
            (BundleNames.BinaryManifest, release.ToByteArray()),
            (BundleNames.BASE_CHECKSUM_FILE, Encoding.UTF8.GetBytes(Release.ChecksumText(ManifestFormat.Checksum(shippedManifest)))),
        ];
        Write(publishedFolder, $"{name}/{BundleNames.ROOT_BUNDLE}", Pack(BundleNames.ROOT_BUNDLE, new(), root));
        Write(publishedFolder, BundleNames.VERSION_FILE, Encoding.UTF8.GetBytes($"{clientVersion} {name}\n"));
        return packed;
    }

    /// <summary>Returns the hash of the sources for each picture and sound, because the files are too large to be hashed each time.</summary>
    private static Dictionary<string, string> ReadSourceHashes(ContentIndex content)
    {
        var works = JObject.Parse(content.ReadText(BundleNames.HEAD_FILE) ?? "{}")["works"] as JObject ?? [];
        Dictionary<string, string> hashes = [];
        foreach (var work in works.PropertyValues())
        {
            foreach (var file in work["files"]!)
                hashes[(string)file!] = (string)work["hash"]!;
        }
        return hashes;
    }

    private static byte[] Pack(string name, BundleVersion version, (string File, byte[] Bytes)[] files)
    {
        var paths = files.Select(one => Path.ChangeExtension(one.File, null)).Distinct();
        var head = new JObject { ["name"] = name, ["version"] = version.SerializedData, ["paths"] = new JArray(paths) };
        var packed = new MemoryStream();
        using (var zip = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            foreach (var (file, bytes) in files.Append((BundleNames.HEAD_FILE, Encoding.UTF8.GetBytes($"{head}"))))
            {
                var entry = zip.CreateEntry(file, CompressionLevel.Fastest);
                entry.LastWriteTime = sm_fileTime;
                using var stream = entry.Open();
                stream.Write(bytes);
            }
        }
        return packed.ToArray();
    }

    private static void Write(string folder, string file, byte[] bytes)
    {
        var place = Path.Combine(folder, file);
        if (File.Exists(place) && File.ReadAllBytes(place).AsSpan().SequenceEqual(bytes))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        File.WriteAllBytes(place, bytes);
    }

    private void CreateBundles(AssetsToIncludeInBuilds plan, PatcherBuildLevel level)
    {
        var files = m_content.Sources.SelectMany(source => source.Files).Where(file => !BundleNames.IsGenerated(file))
            .Union(m_generated.Keys).Order(StringComparer.Ordinal).Select(file => new AssetPath(file))
            .Where(file => file.Path != LocaleManifest.LocaleRegistry.LOCALE_REGISTRY_FILE)
            .Where(file => !(file.IsScene && plan.PlayerScenes.Contains(file.FileNameWithoutExtension)))
            .ToLookup(file => plan.BundleBuildData.MaxBy(bundle => bundle.MatchPrecision(file)) is { } best && best.MatchPrecision(file) >= 0
                ? best
                : throw new InvalidDataException($"{AssetsToIncludeInBuilds.FILE}: no bundle includes {file}"));

        foreach (var bundle in plan.BundleBuildData.Where(bundle => bundle.m_buildLevel >= level).Order())
        {
            var own = AssetPath.ToStringArray(files[bundle]);
            m_bundles.items.Add(new((byte)m_bundles.items.Count, bundle.m_name, VersionOf(own), size: 0, crc: 0)
            {
                m_includedInPlayer = bundle.m_includeInPlayer,
                m_alwaysLoaded = own.Any(m_generated.ContainsKey),
                m_zscenes = [.. files[bundle].Where(file => file.IsScene).Select(file => file.FileNameWithoutExtension)],
                m_zassets = [.. own],
                m_requiredBundleNames = bundle.m_requiredBundles,
                m_requiredCodes = bundle.m_unlockCodes,
            });
        }

        // In a manifest, the names of required bundles have the same order as the bundles themselves.
        m_bundles.FlattenRequiredBundles();
        m_bundles.items.ForEach(bundle => bundle.m_requiredBundleNames!.Sort(StringComparer.Ordinal));
    }

    private BundleVersion VersionOf(string[] files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in files)
        {
            var bytes = m_sourceHashes.TryGetValue(file, out var sourceHash) ? Encoding.UTF8.GetBytes(sourceHash) : Read(file);
            hash.AppendData(Encoding.UTF8.GetBytes($"{file}\n{bytes.Length}\n"));
            hash.AppendData(bytes);
        }
        return new(System.Buffers.Binary.BinaryPrimitives.ReadUInt128BigEndian(hash.GetHashAndReset()));
    }

    private byte[] Read(string file) => m_generated.GetValueOrDefault(file) ?? m_content.ReadBytes(file)!;
}
