namespace MORV.Client;

/// <summary>Options and marks that the device keeps and writes itself.</summary>
public abstract class ClientSaveData : VersionedSaveData
{
    /// <summary>What is stored; else, or if that is too old to use, one with the defaults.</summary>
    public static T Load<T>() where T : ClientSaveData, new()
    {
        var fresh = new T();
        var stored = PersistClient.Instance.GetObject(fresh.PersistObjectName, fresh.ContextID) as T;
        return ValidateLoadedData(ref stored, obsolete => obsolete.DeletePersistData()) ? stored! : fresh;
    }

    /// <returns>False: nothing was stored.</returns>
    public bool Save() => PersistClient.Instance.SaveObject(this);

    public void DeletePersistData() => PersistClient.Instance.DeleteObject(PersistObjectName, ContextID);
}
