using SQLite;

namespace MORV.Service;

/// <summary>A device plays an account, or has played it. Its newest row is where its anonymous login leads.</summary>
[Table("devices")]
internal sealed class DeviceRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public string DeviceHash { get; set; } = "";

    public int Account { get; set; }
}
