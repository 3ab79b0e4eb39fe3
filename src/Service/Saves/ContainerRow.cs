using System.Runtime.InteropServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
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

    /// <summary>Null skips the comparison: the first releases wrote no checksum, and anyone who edits a save by hand can clear it.</summary>
    public long? Checksum { get; set; }

    /// <summary>Checks the container. This also finds damage that leaves the JSON readable, such as a changed digit.</summary>
    /// <exception cref="SaveFaultException">The container isn't as it was written.</exception>
    public void Check()
    {
        if (Checksum is null ? !IsWhole() : Checksum != Sum(Json))
            throw new SaveFaultException(SaveFault.Damaged, $"{Name} isn't as it was written.");
    }

    public void Write(string json)
    {
        Json = json;
        Checksum = Sum(json);
    }

    private bool IsWhole()
    {
        try
        {
            JObject.Parse(Json ?? "");
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private static long Sum(string json) => CRC.CalcCRC32(MemoryMarshal.AsBytes(json.AsSpan()));
}
