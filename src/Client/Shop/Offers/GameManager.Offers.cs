namespace MORV.Client;

// Starts the offers as soon as the store is open.
public sealed partial class GameManager
{
    private Routine? m_startOfferManagerCR;

    public void StartOfferManager()
    {
        if (!OfferManager.HasInstance && m_startOfferManagerCR is not { IsDone: false })
            m_startOfferManagerCR = StartRoutine(StartOfferManagerCR());
    }

    private static IEnumerator StartOfferManagerCR()
    {
        yield return Wait.Until(() => Platform.Store.Manager.IsOpen);
        OfferManager.VerifyCreate();
    }
}
