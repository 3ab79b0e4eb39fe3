using SQLite;

namespace MORV.Service;

/// <summary>How many transactions a store has had. By this it notices that its journal, which held the last ones, is lost.</summary>
[Table("commits")]
internal sealed class Commits
{
    /// <summary>There is one row.</summary>
    [PrimaryKey]
    public int Row { get; set; }

    /// <summary>Is drawn when a store is made. Its copies have the same, the store of a new game has another.</summary>
    public string Origin { get; set; } = "";

    public long Count { get; set; }
}
