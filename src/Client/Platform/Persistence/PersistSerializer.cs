using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Platform.Persistence;

/// <summary>The files of stored objects: "COMP", the length of the JSON, and the JSON packed. Plain JSON is read too.</summary>
public static class PersistSerializer
{
    private const int COMP_HEADER_LEN = 8;

    /// <summary>A damaged length must not take all memory.</summary>
    private const int MOST_BYTES = 64 << 20;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PersistSerializer));

    private static ReadOnlySpan<byte> Signature => "COMP"u8;

    public static string GetFullPath(string title) => Path.Combine(OS.GetStableFilesDirectory(), $"{title}.json");

    public static bool SerializeToFile(string title, object value) =>
        SafeFile.Write(GetFullPath(title), Compress(Encoding.UTF8.GetBytes(SerializerBridge.ToJson(value))));

    /// <returns>Null: it is missing or damaged.</returns>
    public static T? DeserializeFile<T>(string title) where T : class
    {
        if (SafeFile.Read(GetFullPath(title)) is not { } bytes)
            return null;
        if (!SerializerBridge.TryFromJson(Encoding.UTF8.GetString(Decompress(bytes)), out T? value))
            sm_log.Warning($"Failed to convert json text to type {typeof(T).Name}: {title}");
        return value;
    }

    public static byte[] Compress(byte[] data)
    {
        var packed = new MemoryStream();
        Span<byte> length = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(length, data.Length);
        packed.Write(Signature);
        packed.Write(length);
        using (var packer = new ZLibStream(packed, CompressionLevel.Optimal))
            packer.Write(data);
        return packed.ToArray();
    }

    /// <returns>The data itself, where it isn't packed or doesn't unpack.</returns>
    public static byte[] Decompress(byte[] data)
    {
        if (data.Length < COMP_HEADER_LEN || !data.AsSpan().StartsWith(Signature))
            return data;
        try
        {
            var unpacked = new byte[Math.Clamp(BinaryPrimitives.ReadInt32LittleEndian(data.AsSpan(Signature.Length)), 0, MOST_BYTES)];
            using var unpacker = new ZLibStream(new MemoryStream(data[COMP_HEADER_LEN..]), CompressionMode.Decompress);
            unpacker.ReadExactly(unpacked);
            return unpacked;
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException)
        {
            return data;
        }
    }
}
