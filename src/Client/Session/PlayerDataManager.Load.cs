using Platform.Accounting;

namespace MORV.Client;

// The full load: after the login, and whenever the client's copy can't be trusted any more.
public sealed partial class PlayerDataManager
{
    public const string INIT_PLAYER_DATA_CR_NAME = "InitPlayerData";

    /// <summary>The player that was is about to be replaced: whoever remembers something of them forgets it.</summary>
    public event Action? OnCachedDataCleared;

    /// <summary>Tries until it succeeds or the player quits. A second load takes the place of the first.</summary>
    public void InitPlayerData(Action<InitPlayerDataResponseMessage> onLoadComplete)
    {
        ServiceManager.Instance.InitRequestQueue();
        Runnable.Cancel(INIT_PLAYER_DATA_CR_NAME);
        Runnable.Run(InitPlayerDataCR(onLoadComplete), INIT_PLAYER_DATA_CR_NAME);
    }

    public void ClearCachedData()
    {
        StopPolls();
        Session.ClearPowerCache();
        OnCachedDataCleared?.Invoke();
    }

    private IEnumerator InitPlayerDataCR(Action<InitPlayerDataResponseMessage> onLoadComplete)
    {
        StopPolls();
        while (!ServiceManager.Instance.IsIdle)
            yield return null;
        ClearCachedData();

        var version = ClientVersionCheck.Result.Error;
        while (version == ClientVersionCheck.Result.Error)
        {
            yield return new ClientVersionCheck().Run(result => version = result);
            if (version == ClientVersionCheck.Result.Error)
                yield return WaitForRetry(retry => MessageBox.RetryCancel(Session.LocSettings.m_errorCheckingVersionText, retry, App.Current.Quit));
        }
        if (version != ClientVersionCheck.Result.NoUpdateAvailable)
            yield break;

        while (true)
        {
            yield return SegmentationManager.Instance.CheckForUpdates();

            InitPlayerDataResponseMessage? answer = null;
            PlayerDataResponseStatus? status = null;
            Request<InitPlayerDataResponseMessage>(PLAYER_DATA_SERVICE, INIT_PLAYER_DATA_CR_NAME, null, error => status = error, received =>
            {
                // At once: the next call that leaves must have a new number, and its answer must find the new containers.
                ServiceManager.Instance.OnInitPlayerDataSuccess();
                (answer, status) = (received, PlayerDataResponseStatus.InitPlayerReturnedNoSaveData);
            }, blockPlayerInput: true);
            yield return Wait.Until(() => status is not null);

            if (answer is { SaveDatas.Count: > 0 })
            {
                Session.Standing.PlayerHandleID = LoginClient.Instance.LocalUser?.PlayerHandle?.ID ?? "";

                // Before the answer: the first balances of new currencies belong into the ledger.
                AccountingManager.VerifyCreate();
                Session.ApplyInitPlayerDataResponse(answer, INIT_PLAYER_DATA_CR_NAME);
                StartPolls();
                onLoadComplete(answer);
                yield break;
            }
            yield return WaitForRetry(retry => ServiceManager.ShowErrorMessage(status!.Value, retry, App.Current.Quit, INIT_PLAYER_DATA_CR_NAME));
        }
    }

    private static IEnumerator WaitForRetry(Action<Action> ask)
    {
        var retries = false;
        ask(() => retries = true);
        yield return Wait.Until(() => retries);
    }
}
