using System.IO.Compression;

namespace Engine;

internal sealed class ZipSource : FileSource
{
    private const long MaxUnpackedBytes = 512L << 20;

    private readonly ZipArchive m_zip;
    private readonly Dictionary<string, ZipArchiveEntry> m_entries = [];

    public ZipSource(Stream zip, string place)
    {
        Place = place;
        m_zip = new(zip, ZipArchiveMode.Read);
        var unpacked = 0L;
        foreach (var entry in m_zip.Entries.Where(entry => !entry.FullName.EndsWith('/')))
        {
            if (!IsSafe(entry.FullName))
                throw new InvalidDataException($"the path \"{entry.FullName}\" leaves the bundle");
            if (!m_entries.TryAdd(entry.FullName, entry))
                throw new InvalidDataException($"it contains \"{entry.FullName}\" twice");

            // This is the size that the zip claims; Open enforces it.
            if (entry.Length is < 0 or > MaxUnpackedBytes || (unpacked += entry.Length) > MaxUnpackedBytes)
                throw new InvalidDataException($"it unpacks to more than {MaxUnpackedBytes >> 20} MB");
        }
    }

    public override string Place { get; }

    public override IEnumerable<string> Files => m_entries.Keys;

    public override bool Has(string file) => m_entries.ContainsKey(file);

    public override string? Find(string path, string extension)
    {
        if (extension.Length > 0)
            return m_entries.ContainsKey(path + extension) ? path + extension : null;
        return m_entries.Keys.Where(file => Path.ChangeExtension(file, null) == path).Order(StringComparer.Ordinal).FirstOrDefault();
    }

    public override Stream Open(string file)
    {
        // A zip archive supports only one reader at a time.
        lock (m_zip)
        {
            var entry = m_entries[file];
            var bytes = new byte[entry.Length];
            using var packed = entry.Open();
            packed.ReadExactly(bytes);
            return new MemoryStream(bytes);
        }
    }

    public override void Dispose() => m_zip.Dispose();
}
