using SQLite;

namespace MORV.Service;

/// <summary>An account that a device plays or has played. The device's newest row is the account that its anonymous login leads to.</summary>
[Table("devices")]
internal sealed class DeviceRow
{
    [PrimaryKey, AutoIncrement]
    public long Row { get; set; }

    [Indexed]
    public string DeviceHash { get; set; } = "";

    public int Account { get; set; }
}
