using SQLite;

namespace MORV.Service;

/// <summary>How long a guild's master must have been away, if a developer has set it. There is one row.</summary>
[Table("guild_seize_times")]
internal sealed class SeizeTimesRow
{
    [PrimaryKey]
    public int Row { get; set; }

    public double InactiveSeconds { get; set; }
    public double ReplacedSeconds { get; set; }
}
