using SQLite;

namespace MORV.Service;

/// <summary>What is drawn once for a save. There is one row.</summary>
[Table("world")]
internal sealed record WorldRow
{
    [PrimaryKey]
    public int Row { get; set; }

    public int Seed { get; set; }

    /// <summary>That of the machine on which it was made: the inhabitants' evening is the player's.</summary>
    public int UtcOffsetMinutes { get; set; }

    /// <summary>So many inhabitants have their handles.</summary>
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
