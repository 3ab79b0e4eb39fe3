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
}
