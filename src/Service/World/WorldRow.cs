using SQLite;

namespace MORV.Service;

/// <summary>What the inhabitants are generated from. The table has a single row.</summary>
[Table("world")]
internal sealed record WorldRow
{
    [PrimaryKey]
    public int Row { get; set; }

    public int Seed { get; set; }

    /// <summary>The UTC offset of the machine on which the save was made, so that the inhabitants' evening is the player's too.</summary>
    public int UtcOffsetMinutes { get; set; }

    /// <summary>How many inhabitants have their handles.</summary>
    public int Settled { get; set; }
}

/// <summary>How far an <see cref="ISimulation"/> has been played.</summary>
[Table("timelines")]
internal sealed class TimelineRow
{
    [PrimaryKey]
    public string Key { get; set; } = "";

    public long LastSlot { get; set; }
}
