/// <summary>Hashes that are the same in every run, so that they can be stored. They are never negative.</summary>
[PublicAPI]
public static class HashAlgorithms
{
    public const int DJ_HASH = 5381;

    public static int MakeStringID(string text) => DJBHash(text);

    public static int DJBHash(string buffer) =>
        buffer == "" ? 0 : buffer.Aggregate(DJ_HASH, (hash, next) => hash * 33 + next) & int.MaxValue;

    public static int DJBHash(byte[]? buffer) =>
        buffer is null or [] ? 0 : buffer.Aggregate(DJ_HASH, (hash, next) => hash * 33 + next) & int.MaxValue;

    public static int APHash(string buffer)
    {
        uint hash = 0;
        for (var i = 0; i < buffer.Length; i++)
            hash += (i % 2 == 0 ? (hash << 7) ^ (hash >> 3) : ~((hash << 11) ^ (hash >> 5))) ^ buffer[i];
        return (int)hash & int.MaxValue;
    }

    public static int ELFHash(string buffer)
    {
        uint hash = 0;
        foreach (var next in buffer)
        {
            hash = (hash << 4) + next;
            var top = hash & 0xF0000000;
            hash = (hash ^ (top >> 24)) & ~top;
        }
        return (int)hash & int.MaxValue;
    }
}
