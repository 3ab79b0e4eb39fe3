using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json.Linq;

/// <summary>Sorts the files of the content into bundles. Those that come with the game are only listed; an update is packed.</summary>
public sealed class BundleBuilder
{
    // The same files give the same zip, whenever it is made.
    private static readonly DateTimeOffset sm_fileTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly ContentIndex m_content;
    private readonly Dictionary<string, byte[]> m_generated = [];
    private readonly Dictionary<string, string> m_recipes;
    private readonly BMList m_bundles = new();

    /// <param name="content">From <see cref="ContentIndex.Scan"/>.</param>
    /// <exception cref="InvalidDataException">The list of bundles has a mistake.</exception>
    public BundleBuilder(ContentIndex content, PatcherBuildLevel level = PatcherBuildLevel.Full)
    {
        (m_content, m_recipes) = (content, ReadSourceHashes(content));
        m_generated[AssetManifest.MANIFEST_PATHS[(int)ManifestType.BINARY]] = content.Manifest.ToList().ToByteArray();
        foreach (var locale in LocaleManifest.LocaleRegistry.FromFile(content.ReadText))
        {
            var manifest = new LocaleManifest(content.ReadText, locale);
            manifest.AddByName(content.Paths);
            m_generated[manifest.ManifestFile] = Encoding.UTF8.GetBytes(manifest.ToDocument());
        }
        Sort(AssetsToIncludeInBuilds.Read(content), level);
    }

    /// <summary>Writes the manifests of the game as it is shipped, as far as they have changed.</summary>
    public void WriteShipped(string folder)
    {
        var manifest = m_bundles.ToByteArray();
        foreach (var (file, bytes) in m_generated)
            Write(folder, file, bytes);
        Write(folder, BundleNames.BinaryManifest, manifest);
        Write(folder, BundleNames.PLAYER_ROOT_BUNDLE, Pack(BundleNames.ROOT_BUNDLE, new(), [(BundleNames.BinaryManifest, manifest)]));
    }

    /// <summary>Packs what differs from a shipped game into a folder of that name, and offers it to clients of this version.</summary>
    /// <param name="shippedManifest">The bundle manifest of that game.</param>
    /// <returns>The names of the packed bundles.</returns>
    public List<string> WriteRelease(string name, byte[] shippedManifest, string clientVersion, string publishedFolder)
    {
        if (!BundleNames.IsSafeName(name) || name == "r0")
            throw new InvalidDataException($"\"{name}\" can't be the name of a release");
        var shipped = BMList.FromByteArray(shippedManifest) ?? throw new InvalidDataException("the shipped manifest is empty");
        var release = BMList.FromByteArray(m_bundles.ToByteArray())!;
        List<string> packed = [];
        foreach (var bundle in release.items)
        {
            // A bundle that is new must be fetched all the same, if later games will come with it.
            var before = shipped.items.Find(old => old.m_name == bundle.m_name && old.m_includedInPlayer);
            bundle.m_alwaysDownloaded = bundle.m_includedInPlayer && before is null;
            bundle.m_includedInPlayer &= before is not null;
            if (bundle.m_includedInPlayer && before!.m_version == bundle.m_version)
                continue;

            var zip = Pack(bundle.m_name, bundle.m_version, [.. (bundle.m_zassets ?? []).Select(file => (file, Read(file)))]);
            (bundle.m_size, bundle.m_crc) = ((uint)zip.Length, ManifestFormat.Checksum(zip));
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

    /// <summary>Pictures and sounds are too large to be hashed each time: the hash of what they were made from stands for them.</summary>
    private static Dictionary<string, string> ReadSourceHashes(ContentIndex content)
    {
        var works = JObject.Parse(content.ReadText(BundleNames.HEAD_FILE) ?? "{}")["works"] as JObject ?? [];
        Dictionary<string, string> recipes = [];
        foreach (var work in works.PropertyValues())
        {
            foreach (var file in work["files"]!)
                recipes[(string)file!] = (string)work["hash"]!;
        }
        return recipes;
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

    private void Sort(AssetsToIncludeInBuilds plan, PatcherBuildLevel level)
    {
        var files = m_content.Sources.SelectMany(source => source.Files).Where(file => !BundleNames.IsGenerated(file))
            .Union(m_generated.Keys).Order(StringComparer.Ordinal).Select(file => new AssetPath(file))
            .Where(file => file.Path != LocaleManifest.LocaleRegistry.LOCALE_REGISTRY_FILE)
            .Where(file => !(file.IsScene && plan.PlayerScenes.Contains(file.FileNameWithoutExtension)))
            .ToLookup(file => plan.BundleBuildData.MaxBy(bundle => bundle.MatchPrecision(file)) is { } best && best.MatchPrecision(file) >= 0
                ? best
                : throw new InvalidDataException($"{AssetsToIncludeInBuilds.FILE}: no bundle takes {file}"));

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

        // The game finds required bundles only in the order of the list.
        m_bundles.FlattenRequiredBundles();
        m_bundles.items.ForEach(bundle => bundle.m_requiredBundleNames!.Sort(StringComparer.Ordinal));
    }

    private BundleVersion VersionOf(string[] files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in files)
        {
            var bytes = m_recipes.TryGetValue(file, out var recipe) ? Encoding.UTF8.GetBytes(recipe) : Read(file);
            hash.AppendData(Encoding.UTF8.GetBytes($"{file}\n{bytes.Length}\n"));
            hash.AppendData(bytes);
        }
        return new(System.Buffers.Binary.BinaryPrimitives.ReadUInt128BigEndian(hash.GetHashAndReset()));
    }

    private byte[] Read(string file) => m_generated.GetValueOrDefault(file) ?? m_content.ReadBytes(file)!;
}
