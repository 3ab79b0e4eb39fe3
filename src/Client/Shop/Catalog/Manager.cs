using MORV.Client;

namespace Platform.Store;

/// <summary>Opens the store once, first with the catalogue saved on the device, and then with the one from the order service.</summary>
public sealed class Manager : MonoSingleton<Manager>
{
    private bool m_initialized, m_open;

    /// <summary>Whether the saved catalogue has been read, so that purchases can be queued.</summary>
    public static bool IsInitialized => HasInstance && Instance.m_initialized;

    public static bool IsOpen => HasInstance && Instance.m_open;

    public static void OpenStore()
    {
        if (!ShuttingDown)
            Instance.StartRoutine(Instance.OpenCR());
    }

    protected override void OnAppQuit()
    {
        Catalog.Instance.Stop();
        Purchasing.Stop();
        base.OnAppQuit();
    }

    private IEnumerator OpenCR()
    {
        if (!m_initialized)
        {
            yield return Wait.Until(() => ClientConfig.Instance.IsInitialized);
            yield return Catalog.Instance.Start();
            Purchasing.Start();
            m_initialized = true;
        }

        // If the load fails, the saved catalogue stays in use.
        Catalog.Instance.UpdateFromServer(LoginIDs.CID);
        yield return Wait.Until(() => Catalog.Instance.IsReady);
        m_open = true;
    }
}
