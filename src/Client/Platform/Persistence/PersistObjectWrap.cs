namespace Platform.Persistence;

/// <summary>The envelope in which an object is stored on the device.</summary>
public sealed class PersistObjectWrap
{
    /// <summary>Null: none.</summary>
    public string? ContextID { get; init; }

    public string ObjectID { get; init; } = "";
    public int Version { get; init; }
    public VersionedSaveData? Object { get; set; }

    /// <summary>No service has a copy of it as it is now.</summary>
    public bool Dirty { get; set; }

    public bool LocalOnly { get; init; }
}
