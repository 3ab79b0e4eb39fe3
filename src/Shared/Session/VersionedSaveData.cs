using System.Runtime.Serialization;

namespace MORV.Shared;

/// <summary>A container that is stored under a name, with the version of the game's data that it was written in.</summary>
[Tagged]
public abstract class VersionedSaveData : PersistDeviceData
{
    public const int CURRENT_SAVE_VERSION = 1;
    public const int VALID_SAVE_VERSION = 1;

    private int m_dataVersion = -1;

    public abstract string PersistObjectName { get; }

    /// <summary>The oldest data version that this container still reads.</summary>
    public virtual int LastValidVersion => 1;

    public virtual string? ContextID => null;
    public virtual bool LocalOnly => false;

    /// <summary>What was never given a version counts as current.</summary>
    public int DataVersion => m_dataVersion < 0 ? CURRENT_SAVE_VERSION : m_dataVersion;

    public bool IsValidVersion => DataVersion >= Math.Max(VALID_SAVE_VERSION, LastValidVersion);

    /// <summary>Its session has handed it to somebody.</summary>
    [JsonIgnore]
    internal bool WasTouched { get; set; }

    public void MarkDataVersionResolved() => m_dataVersion = CURRENT_SAVE_VERSION;

    /// <summary>Accepts what was stored, or puts a fresh container in its place (null for an abstract class).</summary>
    /// <returns>Whether a stored container of a valid version was found.</returns>
    public static bool ValidateLoadedData<T>(ref T? loadedData) where T : VersionedSaveData
    {
        if (loadedData is not null && loadedData.VerifyVersion())
        {
            loadedData.OnDataLoaded();
            return true;
        }

        var type = loadedData?.GetType() ?? typeof(T);
        loadedData = type.IsAbstract ? null : (T?)Activator.CreateInstance(type);
        return false;
    }

    /// <returns>False: it is too old to use.</returns>
    public virtual bool VerifyVersion()
    {
        if (!IsValidVersion)
            OnInvalidVersion();
        return IsValidVersion;
    }

    /// <summary>It was stored, and can be used.</summary>
    protected virtual void OnDataLoaded() => MarkDataVersionResolved();

    /// <summary>It was stored, and a fresh one is about to take its place.</summary>
    protected virtual void OnInvalidVersion()
    {
    }

    /// <summary>Each time before it is written down.</summary>
    protected virtual void OnPreSave()
    {
    }

    [OnSerializing]
    private void OnSerializing(StreamingContext context)
    {
        OnPreSave();
        m_dataVersion = DataVersion;
    }
}
