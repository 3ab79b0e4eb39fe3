using Platform.Accounting;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

// The full load of all player data, after the login and whenever the client's copy can no longer be trusted.
public sealed partial class PlayerDataManager
{
    public const string INIT_PLAYER_DATA_CR_NAME = "InitPlayerData";

    /// <summary>Raised when the service has sent all player data, before it is applied and before the next call can be sent.</summary>
    public static event Action? OnInitPlayerDataSuccess;

    /// <summary>Raised when the player's data is about to be replaced. Listeners must forget whatever they keep about the player.</summary>
    public event Action? OnCachedDataCleared;

    /// <summary>Raised at the end of a full load if there are tournament rewards to collect.</summary>
    public event Action? OnTournamentRewardsPending;

    /// <summary>True from the end of a full load until the next one begins.</summary>
    public bool HasPlayerData { get; private set; }

    private static LocalizationText VersionErrorText => Session.LocSettings.ErrorCheckingVersionText;

    /// <summary>Loads all player data, and retries until that succeeds or the player quits. A second load replaces a running one.</summary>
    public void InitPlayerData(Action<InitPlayerDataResponseMessage> onLoadComplete)
    {
        ServiceManager.Instance.InitRequestQueue();
        Runnable.Cancel(INIT_PLAYER_DATA_CR_NAME);
        Runnable.Run(InitPlayerDataCR(onLoadComplete), INIT_PLAYER_DATA_CR_NAME);
    }

    public void ClearCachedData()
    {
        StopPolls();
        HasPlayerData = false;
        Session.ClearPowerCache();
        MessageBox.CloseQuestions();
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
                yield return WaitForRetry(retry => MessageBox.NetworkRetryQuit(VersionErrorText, retry));
        }
        if (version != ClientVersionCheck.Result.NoUpdateAvailable)
            yield break;

        while (true)
        {
            // Without its segments, the client would use other values than the service.
            yield return MORVSegmentationManager.Instance.UpdateBeforePlayerData();
            PlayerDataResponseStatus? status = SegmentationManager.Instance.IsReady ? null : ServerResponseNull;
            InitPlayerDataResponseMessage? answer = null;
            if (status is null)
                RequestPlayerData(error => status = error, received =>
                {
                    answer = received;
                    status = None;
                });
            yield return Wait.Until(() => status is not null);

            if (answer is not null)
            {
                Session.Identity.PlayerHandleID = Social.LocalUser?.PlayerHandle?.ID ?? "";

                // Created before the answer is applied, because the first balances of new currencies must be recorded in the ledger.
                AccountingManager.VerifyCreate();
                Session.ApplyInitPlayerDataResponse(answer, INIT_PLAYER_DATA_CR_NAME);
                if (answer.AutoCompletedGoalIDs.Count > 0)
                    MORVAchievementManager.MORVInstance?.RegisterAutoCompleteIDs(answer.AutoCompletedGoalIDs);
                PvPManager.Instance.OnSeasonReported(answer.PvPSeasonUpdateInProgress);
                HasPlayerData = true;
                StartPolls();
                onLoadComplete(answer);
                if (Session.TournamentSaveData.HasRewardsForAutoCollection)
                    OnTournamentRewardsPending?.Invoke();
                yield break;
            }
            yield return WaitForRetry(retry => ServiceManager.OfferRetryOrQuit(status!.Value, retry, INIT_PLAYER_DATA_CR_NAME));
        }
    }

    private void RequestPlayerData(Action<PlayerDataResponseStatus> onError, Action<InitPlayerDataResponseMessage> onSuccess)
    {
        Send<InitPlayerDataResponseMessage>(
            PLAYER_DATA_SERVICE, INIT_PLAYER_DATA_CR_NAME, null, status => Fail(status, "InitPlayerData returned error"), OnAnswer,
            blockPlayerInput: true, onNotSent: () => Fail(SendError, "Error sending InitPlayerData Message to server"));

        void OnAnswer(InitPlayerDataResponseMessage answer)
        {
            if (answer.SaveDatas is not { Count: > 0 })
            {
                onError(InitPlayerReturnedNoSaveData);
                return;
            }
            OnInitPlayerDataSuccess?.Invoke();
            onSuccess(answer);
        }

        void Fail(PlayerDataResponseStatus status, string error)
        {
            ServiceManager.LogError(status, error, INIT_PLAYER_DATA_CR_NAME);
            onError(status);
        }
    }

    private static IEnumerator WaitForRetry(Action<Action> ask)
    {
        var retries = false;
        ask(() => retries = true);
        yield return Wait.Until(() => retries);
    }
}
