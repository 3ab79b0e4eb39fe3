using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.Persistence;

/// <summary>
/// Reads and writes the files of stored objects: "COMP", the length of the JSON, and the compressed JSON. Can also read plain JSON. Never
/// throws.
/// </summary>
/// <param name="enableCompression">If false, plain, indented JSON is written.</param>
public sealed class PersistSerializer(bool enableCompression)
{
    private const int COMP_DATA_LEN_OFFSET = 4, COMP_HEADER_LEN = COMP_DATA_LEN_OFFSET + sizeof(int);

    /// <summary>Limits the size, so that a damaged length can't use up all memory.</summary>
    private const int MAX_BYTES = 64 << 20;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PersistSerializer));

    public delegate void IOFailureReporter(object? value, string reason, Exception? fault);

    private static ReadOnlySpan<byte> Signature => "COMP"u8;

    public static string GetFullPath(string title) => Path.Combine(OS.GetStableFilesDirectory(), $"{title}.json");

    /// <returns>Null if there is no data.</returns>
    public static byte[]? Compress(byte[]? data)
    {
        if (data is not { Length: > 0 })
            return null;
        var packed = new MemoryStream();
        Span<byte> length = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(length, data.Length);
        packed.Write(Signature);
        packed.Write(length);
        using (var packer = new ZLibStream(packed, CompressionLevel.Optimal))
            packer.Write(data);
        return packed.ToArray();
    }

    /// <returns>The data itself if it isn't compressed, or can't be decompressed.</returns>
    public static byte[] Decompress(byte[] data)
    {
        if (data.Length < COMP_HEADER_LEN || !data.AsSpan().StartsWith(Signature))
            return data;
        try
        {
            var unpacked = new byte[Math.Clamp(BinaryPrimitives.ReadInt32LittleEndian(data.AsSpan(COMP_DATA_LEN_OFFSET)), 0, MAX_BYTES)];
            using var unpacker = new ZLibStream(new MemoryStream(data[COMP_HEADER_LEN..]), CompressionMode.Decompress);
            unpacker.ReadExactly(unpacked);
            return unpacked;
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException)
        {
            return data;
        }
    }

    public string? SerializeToString(object value, IOFailureReporter? onFailed) => Attempt(
        value, "to json", onFailed, () => SerializerBridge.ToJson(value, enableCompression ? Formatting.None : Formatting.Indented));

    public JObject? SerializeToJObject(object value, IOFailureReporter? onFailed) =>
        Attempt(value, "from json", onFailed, () => SerializerBridge.ToToken(value) as JObject);

    public byte[]? Serialize(object? value, IOFailureReporter? onFailed)
    {
        if (value is null || SerializeToString(value, onFailed) is not { Length: > 0 } text)
            return null;
        var bytes = Encoding.UTF8.GetBytes(text);
        return enableCompression ? Compress(bytes) : bytes;
    }

    /// <summary>Writes an object to a file. The old file isn't replaced until the new one is complete.</summary>
    public bool SerializeToFile(string title, object value, IOFailureReporter? onFailed) =>
        Serialize(value, onFailed) is { } bytes && SafeFile.Write(GetFullPath(title), bytes, fault =>
            Report(value, $"Failed to write serialized {value.GetType().Name} data to the file {title}", fault, onFailed));

    public T? Deserialize<T>(byte[]? data) where T : class =>
        data is null ? null : DeserializeString<T>(Encoding.UTF8.GetString(Decompress(data)));

    /// <returns>Null if the file is missing or damaged.</returns>
    public T? DeserializeFile<T>(string title) where T : class => Deserialize<T>(SafeFile.Read(GetFullPath(title)));

    public T? DeserializeString<T>(string text) where T : class
    {
        try
        {
            return SerializerBridge.FromJson<T>(text);
        }
        catch (Exception fault)
        {
            // All exceptions are caught, because the reader throws different ones for damaged text.
            sm_log.Error($"Failed to convert json text to type {typeof(T).Name}", fault);
            return null;
        }
    }

    public T? DeserializeJObject<T>(JObject json) where T : class => DeserializeString<T>(json.ToString(Formatting.None));

    private static T? Attempt<T>(object value, string direction, IOFailureReporter? onFailed, Func<T?> write) where T : class
    {
        try
        {
            return write();
        }
        catch (Exception fault)
        {
            Report(value, $"Failed to serialize type {value.GetType().Name} {direction}", fault, onFailed);
            return null;
        }
    }

    private static void Report(object value, string what, Exception fault, IOFailureReporter? onFailed)
    {
        var reason = $"{what}: {fault.GetType().Name}: {fault.Message}";
        sm_log.Error(reason);
        onFailed?.Invoke(value, reason, fault);
    }
}
