using SQLite;

namespace MORV.Service;

/// <summary>The service's copy of an object that a player's devices write. It never looks inside.</summary>
[Table("persist_objects")]
internal sealed class PersistObjectRow
{
    [Indexed("persist_object", 0, Unique = true)]
    public string Profile { get; set; } = "";

    /// <summary>"0": none.</summary>
    [Indexed("persist_object", 1, Unique = true)]
    public string Context { get; set; } = "";

    [Indexed("persist_object", 2, Unique = true)]
    public string Name { get; set; } = "";

    /// <summary>The support has prepared it, and the player has yet to accept it.</summary>
    [Indexed("persist_object", 3, Unique = true)]
    public bool IsPending { get; set; }

    public string Json { get; set; } = "";
    public int Version { get; set; }

    /// <summary>Milliseconds since 1970. It only ever grows, whatever the clock does: devices compare their copies by it.</summary>
    public long UpdateTime { get; set; }
}
