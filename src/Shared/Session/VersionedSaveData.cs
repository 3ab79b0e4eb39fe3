using System.Runtime.Serialization;

namespace MORV.Shared;

/// <summary>A container that is stored under a name, together with the data version of the game that wrote it.</summary>
[Tagged]
public abstract class VersionedSaveData : PersistDeviceData
{
    public const int CURRENT_SAVE_VERSION = 1;
    public const int VALID_SAVE_VERSION = 1;

    private int m_dataVersion = -1;

    public abstract string PersistObjectName { get; }

    /// <summary>The oldest data version that this container can still read.</summary>
    public virtual int LastValidVersion => 1;

    public virtual string? ContextID => null;
    public virtual bool LocalOnly => false;

    /// <summary>The current version if none has been set.</summary>
    public int DataVersion => m_dataVersion < 0 ? CURRENT_SAVE_VERSION : m_dataVersion;

    public bool IsValidVersion => DataVersion >= Math.Max(VALID_SAVE_VERSION, LastValidVersion);

    /// <summary>Whether the session has returned this container to any caller.</summary>
    [JsonIgnore]
    internal bool WasTouched { get; set; }

    public void MarkDataVersionResolved() => m_dataVersion = CURRENT_SAVE_VERSION;

    /// <summary>
    /// Checks a loaded container. If it is missing or too old, it is replaced with a new one, or with null if the type is abstract.
    /// </summary>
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

    /// <returns>False if the version is too old.</returns>
    public virtual bool VerifyVersion()
    {
        if (!IsValidVersion)
            OnInvalidVersion();
        return IsValidVersion;
    }

    /// <summary>Called when a valid container was loaded.</summary>
    protected virtual void OnDataLoaded() => MarkDataVersionResolved();

    /// <summary>Called when a loaded container is too old, before it is replaced.</summary>
    protected virtual void OnInvalidVersion()
    {
    }

    /// <summary>Called each time before the container is saved.</summary>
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
