/// <summary>The file format of an <see cref="AssetManifest"/>.</summary>
public sealed class AMList
{
    public List<AMEntry> items = [];

    /// <returns>Null if there are too few bytes.</returns>
    /// <exception cref="EndOfStreamException">The file is truncated.</exception>
    public static AMList? FromByteArray(byte[]? bytes)
    {
        if (bytes is not { Length: >= sizeof(int) })
            return null;
        using var reader = new BinaryReader(new MemoryStream(bytes));
        return new() { items = reader.ReadList(AMEntry.FromStream) ?? [] };
    }

    public byte[] ToByteArray() => ManifestFormat.ToBytes(items, (entry, writer) => entry.Write(writer));

    [PublicAPI("for tests")]
    public byte[] ToJson() => ManifestFormat.ToJson(this);
}

/// <summary>A file's id and path.</summary>
public readonly record struct AMEntry(int id, string ap)
{
    public static AMEntry FromStream(BinaryReader reader) => new(reader.ReadInt32(), reader.ReadText());

    public void Write(BinaryWriter writer)
    {
        writer.Write(id);
        writer.Write(ap);
    }
}
