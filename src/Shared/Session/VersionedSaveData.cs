using System.Runtime.Serialization;

namespace MORV.Shared;

/// <summary>A container that is stored under a name, with the version of the game's data that it was written in.</summary>
[Tagged]
public abstract class VersionedSaveData
{
    public const int CURRENT_SAVE_VERSION = 1;
    public const int VALID_SAVE_VERSION = 1;

    private int m_dataVersion = -1;

    /// <summary>The device that wrote it last.</summary>
    public string? DeviceID { get; set; }

    public abstract string PersistObjectName { get; }

    /// <summary>The oldest data version that this container still reads.</summary>
    public virtual int LastValidVersion => 1;

    public virtual string? ContextID => null;
    public virtual bool ReadOnly => false;
    public virtual bool LocalOnly => false;

    /// <summary>What was never given a version counts as current.</summary>
    public int DataVersion => m_dataVersion < 0 ? CURRENT_SAVE_VERSION : m_dataVersion;

    public bool IsValidVersion => DataVersion >= Math.Max(VALID_SAVE_VERSION, LastValidVersion);

    /// <summary>Its session has handed it to somebody.</summary>
    [JsonIgnore]
    internal bool WasTouched { get; set; }

    public void MarkDataVersionResolved() => m_dataVersion = CURRENT_SAVE_VERSION;

    /// <summary>Accepts what was stored, or puts a fresh container in its place (null for an abstract class).</summary>
    /// <param name="onObsolete">Told of a container that is too old to use, to delete it and say so.</param>
    /// <returns>Whether a stored container of a valid version was found.</returns>
    public static bool ValidateLoadedData<T>(ref T? loadedData, Action<T>? onObsolete = null) where T : VersionedSaveData
    {
        if (loadedData is { IsValidVersion: true })
        {
            loadedData.MarkDataVersionResolved();
            return true;
        }

        if (loadedData is not null)
            onObsolete?.Invoke(loadedData);
        var type = loadedData?.GetType() ?? typeof(T);
        loadedData = type.IsAbstract ? null : (T?)Activator.CreateInstance(type);
        return false;
    }

    [OnSerializing]
    private void OnSerializing(StreamingContext context) => m_dataVersion = DataVersion;
}
