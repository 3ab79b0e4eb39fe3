using SQLite;

namespace MORV.Service;

/// <summary>The service's copy of an object that a player's devices write. The service itself doesn't use its contents.</summary>
[Table("persist_objects")]
internal sealed class PersistObjectRow
{
    [Indexed("persist_object", 0, Unique = true)]
    public string Profile { get; set; } = "";

    /// <summary>"0" for none.</summary>
    [Indexed("persist_object", 1, Unique = true)]
    public string Context { get; set; } = "";

    [Indexed("persist_object", 2, Unique = true)]
    public string Name { get; set; } = "";

    /// <summary>Whether the support team has prepared this object, and the player hasn't accepted it yet.</summary>
    [Indexed("persist_object", 3, Unique = true)]
    public bool IsPending { get; set; }

    public string Json { get; set; } = "";
    public int Version { get; set; }

    /// <summary>Milliseconds since 1970. It always increases, even if the clock is turned back, because devices compare it.</summary>
    public long UpdateTime { get; set; }
}
