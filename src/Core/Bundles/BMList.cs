/// <summary>The file of a bundle manifest. Bundles are examined, loaded and downloaded in its order.</summary>
public sealed class BMList
{
    private const int MIN_BYTES = 12;

    public List<BMEntry> items = [];

    /// <returns>Null: too few bytes to be one.</returns>
    /// <exception cref="EndOfStreamException">It is cut short.</exception>
    public static BMList? FromByteArray(byte[]? bytes)
    {
        if (bytes is not { Length: >= MIN_BYTES })
            return null;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        return new() { items = reader.ReadList(BMEntry.FromStream) ?? [] };
    }

    /// <summary>Reads either form, and vouches for the names in it. What it throws is <see cref="ManifestFormat.IsDamage"/>.</summary>
    /// <returns>Null: it holds no records.</returns>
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
            : throw new InvalidDataException("a bundle has no version, or a name that is more than a file's");
    }

    public byte[] ToByteArray() => ManifestFormat.ToBytes(items, (entry, writer) => entry.Write(writer));

    public byte[] ToJson() => ManifestFormat.ToJson(this);

    /// <summary>Each entry then names all that it needs, also through others. If one is unknown, nothing changes.</summary>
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
