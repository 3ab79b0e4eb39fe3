using System.Globalization;
using System.Text;

/// <summary>A published update. Its bundles override the content of exactly one shipped game, and become invalid if that content is edited.</summary>
public static class Release
{
    /// <summary>Returns the text that a release stores in <see cref="BundleNames.BASE_CHECKSUM_FILE"/>.</summary>
    public static string ChecksumText(uint shippedManifestCrc) => shippedManifestCrc.ToString("x8", CultureInfo.InvariantCulture);

    /// <param name="root">The release's root bundle.</param>
    public static bool IsBasedOn(FileSource root, uint shippedManifestCrc) =>
        Encoding.UTF8.GetString(root.ReadBytes(BundleNames.BASE_CHECKSUM_FILE) ?? []) == ChecksumText(shippedManifestCrc);

    /// <summary>Opens the content with the release in this folder on top. Throws the exceptions of <see cref="ManifestFormat.IsDamage"/>.</summary>
    /// <returns>Null if the release is based on different content.</returns>
    public static ContentIndex? Open(string folder, ContentIndex shipped)
    {
        using var root = Unpack(folder, BundleNames.ROOT_BUNDLE, crc: 0);
        if (!IsBasedOn(root, ManifestFormat.Checksum(shipped.ReadBytes(BundleNames.BinaryManifest))))
            return null;

        var file = root.ReadBytes(BundleNames.BinaryManifest) ?? [];
        var bundles = BMList.Read(file, ManifestFormat.TypeOf(file)) ?? throw new InvalidDataException("its manifest lists no bundles");
        var packed =
            bundles.items.Where(bundle => bundle.m_size > 0).Select(bundle => Unpack(folder, bundle.m_name, bundle.m_crc)).ToList();

        var manifest = shipped.Manifest;
        if (packed.Find(zip => zip.Has(AssetManifest.MANIFEST_PATHS[(int)ManifestType.BINARY])) is { } holder)
        {
            manifest = new(holder);
            manifest.Load();
        }
        return manifest.IsEmpty ? throw new InvalidDataException("its manifest lists no files") : new(manifest, [.. shipped.Sources, .. packed]);
    }

    private static FileSource Unpack(string folder, string name, uint crc)
    {
        var zip = File.ReadAllBytes(Path.Combine(folder, name));
        return crc == 0 || ManifestFormat.Checksum(zip) == crc
            ? FileSource.OfZip(new MemoryStream(zip), name)
            : throw new InvalidDataException($"{name}: the checksum is wrong");
    }
}
