using MORV.Client;

namespace Platform.Store;

/// <summary>Opens the store, once: with the catalogue that the device has kept, and then with the order service's own.</summary>
public sealed class Manager : MonoSingleton<Manager>
{
    private bool m_initialized, m_open;

    /// <summary>The catalogue was read, and purchases can queue up.</summary>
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

        // A load that fails leaves what the device has kept.
        Catalog.Instance.UpdateFromServer(LoginIDs.CID);
        yield return Wait.Until(() => Catalog.Instance.IsReady);
        m_open = true;
    }
}
