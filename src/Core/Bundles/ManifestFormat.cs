using System.Text;
using Newtonsoft.Json;

public enum ManifestType { BINARY, JSON }

/// <summary>The common parts of both manifest formats. The files may come from the web, so no length in them is trusted.</summary>
public static class ManifestFormat
{
    public static ManifestType TypeOf(ReadOnlySpan<byte> file) => file.StartsWith("{\r\n"u8) ? ManifestType.JSON : ManifestType.BINARY;

    /// <summary>Whether the exception means that a file is damaged.</summary>
    public static bool IsDamage(Exception fault) => fault is IOException or InvalidDataException or FormatException or JsonException;

    public static uint Checksum(ReadOnlySpan<byte> file) => ~CRC.CalcCRC32(file, uint.MaxValue);

    internal static T? FromJson<T>(byte[] file) => JsonConvert.DeserializeObject<T>(Encoding.UTF8.GetString(file));

    internal static byte[] ToJson(object list) =>
        Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(list, Formatting.Indented).ReplaceLineEndings("\r\n"));

    internal static byte[] ToBytes<T>(List<T> items, Action<T, BinaryWriter> write)
    {
        var bytes = new MemoryStream();
        using (var writer = new BinaryWriter(bytes))
            writer.WriteList(items, write);
        return bytes.ToArray();
    }

    internal static void WriteList<T>(this BinaryWriter writer, List<T>? items, Action<T, BinaryWriter> write)
    {
        writer.Write(items?.Count ?? 0);
        items?.ForEach(item => write(item, writer));
    }

    /// <returns>Null if the count is 0 or negative.</returns>
    internal static List<T>? ReadList<T>(this BinaryReader reader, Func<BinaryReader, T> read)
    {
        List<T>? items = null;
        for (var left = reader.Bounded(reader.ReadInt32()); left > 0; left--)
            (items ??= []).Add(read(reader));
        return items;
    }

    /// <summary>Reads a text that was written by <see cref="BinaryWriter.Write(string)"/>.</summary>
    internal static string ReadText(this BinaryReader reader)
    {
        var length = reader.Bounded(reader.Read7BitEncodedInt());
        return length >= 0 ? Encoding.UTF8.GetString(reader.ReadBytes(length)) : throw new EndOfStreamException();
    }

    private static int Bounded(this BinaryReader reader, int count) =>
        count <= reader.BaseStream.Length - reader.BaseStream.Position ? count : throw new EndOfStreamException();
}
