using SQLite;

namespace MORV.Service;

/// <summary>How long a guild's master has to be away to be replaced, if a developer has changed that. The table has only one row.</summary>
[Table("guild_seize_times")]
internal sealed class SeizeTimesRow
{
    [PrimaryKey]
    public int Row { get; set; }

    public double InactiveSeconds { get; set; }
    public double ReplacedSeconds { get; set; }
}
