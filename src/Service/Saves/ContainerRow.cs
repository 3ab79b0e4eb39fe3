using System.Runtime.InteropServices;
using SQLite;

namespace MORV.Service;

/// <summary>One container of one player, as it is stored.</summary>
[Table("containers")]
internal sealed class ContainerRow
{
    [Indexed("container", 0, Unique = true)]
    public string Profile { get; set; } = "";

    [Indexed("container", 1, Unique = true)]
    public string Name { get; set; } = "";

    public string Json { get; set; } = "";

    /// <summary>Null: none was made, so whoever edits a save by hand clears it.</summary>
    public long? Checksum { get; set; }

    /// <summary>Finds the damage that leaves a record readable: a number in it has become another.</summary>
    public bool IsAsWritten() => Checksum is null || Checksum == Sum(Json);

    public void Write(string json)
    {
        Json = json;
        Checksum = Sum(json);
    }

    private static long Sum(string json) => CRC.CalcCRC32(MemoryMarshal.AsBytes(json.AsSpan()));
}
