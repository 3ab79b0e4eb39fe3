using SQLite;

namespace MORV.Service;

/// <summary>How many transactions a store has had. This shows when the journal was lost, and with it the latest transactions.</summary>
[Table("commits")]
internal sealed class Commits
{
    /// <summary>Always 0: the table has a single row.</summary>
    [PrimaryKey]
    public int Row { get; set; }

    /// <summary>A random id that is drawn when a store is created. Copies of the store share it; the store of a new game gets another.</summary>
    public string Origin { get; set; } = "";

    public long Count { get; set; }
}
