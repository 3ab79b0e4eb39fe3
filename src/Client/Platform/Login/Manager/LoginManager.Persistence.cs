namespace Platform.Login;

// The parts of the login that deal with the saved data on this device.
public abstract partial class LoginManager
{
    /// <summary>Resolves the next conflict in favour of the service's data, without asking the player.</summary>
    internal static void SuppressConflictWarning() => PersistManager.Instance.SuppressConflictWarning = true;

    /// <summary>
    /// Called before the device switches to another account. Sends unsaved changes, and lets the data of the next login replace that of
    /// this device.
    /// </summary>
    internal static void GiveUpLocalData(Action onComplete) => FlushPersistence(() =>
    {
        PersistManager.Instance.ForceOverwriteLocalData = true;
        onComplete();
    });

    private static void FlushPersistence(Action onComplete) => PersistManager.Instance.FlushImmediate(onComplete);

    private static void DecidePendingData(bool accept, Action onComplete)
    {
        if (accept)
            PersistClient.Instance.AcceptPendingData(LoginIDs.CID, onComplete);
        else
            PersistClient.Instance.RejectPendingData(LoginIDs.CID, onComplete);
    }

    /// <summary>Starts persistence. Data that support has prepared and the player has accepted is loaded even if the profile is the same.</summary>
    private static void StartPersistence(bool force, Action onStarted) =>
        PersistManager.Instance.StartPersistence(force || PersistClient.Instance.HasPendingData is not null, onStarted);

    private IEnumerator LoadPlayerData()
    {
        PersistManager.Instance.LoadPlayerData();
        return WaitUntil(() => PersistManager.Instance.IsReady);
    }
}
