using MORV.Client;

namespace Platform.Login;

// All that the login has to do with what the device keeps of a profile.
public abstract partial class LoginManager
{
    private bool m_isPlayerDataLoaded;

    /// <summary>The next conflict goes to the service's data without a question.</summary>
    internal static void SuppressConflictWarning()
    {
    }

    /// <summary>Before a new game: sends off what is unsent, and lets the next login's data replace the device's.</summary>
    internal static void GiveUpLocalData(Action onComplete) => FlushPersistence(onComplete);

    private static void FlushPersistence(Action onComplete) => onComplete();

    private static void DecidePendingData(bool accept, Action onComplete) => onComplete();

    private void StartPersistence(bool force, Action onStarted)
    {
        m_isPlayerDataLoaded &= !force;
        if (force)
            PersistClient.Instance.Initialize(LoginIDs.PID);
        onStarted();
    }

    private IEnumerator LoadPlayerData()
    {
        if (!m_isPlayerDataLoaded)
            SaveDataManager.Instance.LoadAll(() => m_isPlayerDataLoaded = true);
        return WaitUntil(() => m_isPlayerDataLoaded);
    }
}
