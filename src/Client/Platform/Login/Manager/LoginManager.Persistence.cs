namespace Platform.Login;

// All that the login has to do with what the device keeps of a profile.
public abstract partial class LoginManager
{
    /// <summary>The next conflict goes to the service's data without a question.</summary>
    internal static void SuppressConflictWarning() => PersistManager.Instance.SuppressConflictWarning = true;

    /// <summary>Before a new game: sends off what is unsent, and lets the next login's data replace the device's.</summary>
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

    /// <summary>What the support has prepared, and the player accepted, is loaded even if the profile is the same.</summary>
    private static void StartPersistence(bool force, Action onStarted) =>
        PersistManager.Instance.StartPersistence(force || PersistClient.Instance.HasPendingData is not null, onStarted);

    private IEnumerator LoadPlayerData()
    {
        PersistManager.Instance.LoadPlayerData();
        return WaitUntil(() => PersistManager.Instance.IsReady);
    }
}
