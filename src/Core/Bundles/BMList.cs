/// <summary>The file format of a bundle manifest. Bundles are checked, loaded and downloaded in this order.</summary>
public sealed class BMList
{
    private const int MIN_BYTES = 12;

    public List<BMEntry> items = [];

    /// <returns>Null if there are too few bytes.</returns>
    /// <exception cref="EndOfStreamException">The file is truncated.</exception>
    public static BMList? FromByteArray(byte[]? bytes)
    {
        if (bytes is not { Length: >= MIN_BYTES })
            return null;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        return new() { items = reader.ReadList(BMEntry.FromStream) ?? [] };
    }

    /// <summary>Reads either type and validates the names. Throws the exceptions of <see cref="ManifestFormat.IsDamage"/>.</summary>
    /// <returns>Null if it contains no records.</returns>
    public static BMList? Read(byte[] file, ManifestType type)
    {
        var list = type switch
        {
            ManifestType.BINARY => FromByteArray(file),
            ManifestType.JSON => ManifestFormat.FromJson<BMList>(file),
            _ => null,
        };
        if (list?.items is null)
            return null;
        return list.items.TrueForAll(entry => entry is { m_version: not null } && BundleNames.IsSafeName(entry.m_name))
            ? list
            : throw new InvalidDataException("a bundle has no version, or its name isn't a plain file name");
    }

    public byte[] ToByteArray() => ManifestFormat.ToBytes(items, (entry, writer) => entry.Write(writer));

    [PublicAPI("for tests")]
    public byte[] ToJson() => ManifestFormat.ToJson(this);

    /// <summary>Adds the indirectly required bundles to each entry. If one is unknown, this throws and changes nothing.</summary>
    public void FlattenRequiredBundles()
    {
        Dictionary<string, List<string>> needs = [];
        foreach (var entry in items)
            AddNestedRequiredBundles(entry, needs[entry.m_name] = []);
        foreach (var entry in items)
            entry.m_requiredBundleNames = needs[entry.m_name];
    }

    public void AddNestedRequiredBundles(BMEntry entry, List<string> names)
    {
        foreach (var name in (entry.m_requiredBundleNames ?? []).Where(name => !names.Contains(name)))
        {
            names.Add(name);
            var required = items.Find(other => other.m_name == name);
            AddNestedRequiredBundles(
                required ?? throw new InvalidDataException($"Failed to find {name} required by {entry.m_name}"), names);
        }
    }
}
