namespace MORV.Client;

/// <summary>Save data that belongs to the client, such as options. The device stores and changes it by itself.</summary>
public abstract class ClientSaveData : VersionedSaveData
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create("SAVEDATA");

    private static bool IsPersistenceReady => PersistManager.HasInstance && PersistManager.Instance.IsReady;

    /// <summary>Loads the stored data. If there is none, or if it is too old, returns data with default values.</summary>
    public static T Load<T>() where T : ClientSaveData, new()
    {
        var fresh = new T();
        return Load(out T? stored, fresh.PersistObjectName, fresh.ContextID) ? stored! : fresh;
    }

    /// <returns>False if there is no usable stored data. <paramref name="data"/> is then new.</returns>
    /// <exception cref="ArgumentException">The stored data has another name or context.</exception>
    public static bool Load<T>(out T? data, string persistObjectName, string? contextID) where T : VersionedSaveData
    {
        data = PersistClient.Instance.GetObject(persistObjectName, contextID) as T;
        var fault = $"Unable to load PersistObject {typeof(T).Name} using incorrect";
        if (data is not null && data.PersistObjectName != persistObjectName)
            throw new ArgumentException($"{fault} PersistObjectName: {persistObjectName}", nameof(persistObjectName));
        if (data is not null && data.ContextID != contextID)
            throw new ArgumentException($"{fault} ContextID: {contextID ?? "(null)"}", nameof(contextID));
        return ValidateLoadedData(ref data);
    }

    /// <returns>False if the data is read-only, if the player's data isn't loaded, or if the game is shutting down.</returns>
    public bool Save()
    {
        if (ReadOnly || PersistClient.ShuttingDown || !IsPersistenceReady)
            return false;
        PersistClient.Instance.SaveObject(this, PersistObjectName, ContextID, LocalOnly);
        return true;
    }

    /// <summary>Deletes the data on the device and on the service.</summary>
    public void DeletePersistData(Action? onDeleted = null) =>
        PersistClient.Instance.DeleteObject(PersistObjectName, ContextID, LocalOnly, onDeleted);

    protected override void OnInvalidVersion()
    {
        DeletePersistData();
        if (PersistManager.Instance.MessageObsoleteData is { } text && !text.IsNullOrEmpty())
            MessageBox.OK(text, madlibs: MadlibBlock.With("DATATYPE", GetType().Name));
    }

    protected override void OnPreSave()
    {
        if (IsPersistenceReady)
            MarkDataVersionResolved();
        if (DataVersion != CURRENT_SAVE_VERSION)
            sm_log.Status($"Saving PersistObject {PersistObjectName} as OLD Version {DataVersion}");
    }
}
