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

    /// <summary>Null: none was made, as by the first releases, so whoever edits a save by hand clears it.</summary>
    public long? Checksum { get; set; }

    /// <summary>Finds also the damage that leaves a record readable: a number in it has become another.</summary>
    /// <exception cref="SaveFaultException">It isn't as it was written.</exception>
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
