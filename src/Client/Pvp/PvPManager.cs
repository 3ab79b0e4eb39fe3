using static MORV.Shared.PvPErrorCode;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>Sends all requests to the league service. It also detects changes of season, and notifies the screens.</summary>
[StartsWithGame(StartOrder.Pvp)]
public sealed partial class PvPManager : Singleton<PvPManager>
{
    /// <summary>Errors after which the player's state isn't known any more, so that all player data is reloaded.</summary>
    public static readonly IReadOnlyList<PvPErrorCode> CANCEL_ONLY_ERROR_CODES =
    [
        ServerResponseNull, ServerResponseCorrupt, NetworkCommunicationError, InvalidLeague, PlayerAlreadyInLeaderboard, InvalidOpponent,
        AlreadyAttackedOpponent, SeasonCompleteMessageNotFound, AttackInProgress,
    ];

    /// <summary>
    /// Raised when a request has failed. Not raised for polls, nor at a change of season, which closes the league's screens anyway.
    /// </summary>
    public event Action<PvPErrorCode>? OnPvPError;

    private static PvPSaveData Pvp => Session.PvPSaveData;

    private static PvPSettings Settings => Session.PvPSettings;

    public static bool IsPvPAvailable() => Session.EnablePvP && Session.HasUnlockedPvP;

    public void GetLeaderboard(Action<GetPvPLeaderboardResponseMessage> onGetLeaderboard) =>
        SendCGSRequest(nameof(GetLeaderboard), null, onGetLeaderboard);

    /// <summary>Requests a new list of opponents. The service charges for it until the next free list is due.</summary>
    public void GetNewPvPOpponents(Action<GetNewPvpOpponentsResponseMessage>? onNewOpponents) => SendCGSRequest(
        nameof(GetNewPvPOpponents), new GetNewPvPOpponentsRequestMessage(MORVUserManager.LocalPlayerHandleID), onNewOpponents);

    /// <summary>Starts a league fight. Does nothing for other fights.</summary>
    public void AttackPvPOpponent(CombatPhaseInitInfo initInfo, Action callback)
    {
        if (initInfo.Owner is not PvPEncounterOwner owner)
            return;
        var asked = new AttackPvPOpponentRequestMessage(owner.OpponentIndex, initInfo.PlayerTeam?.CombatantIDs);
        SendCGSRequest<AttackPvPOpponentResponseMessage>(nameof(AttackPvPOpponent), asked, answer =>
        {
            owner.SetAttackID(answer.AttackID);
            initInfo.ExpectedPlayerPower = answer.ExpectedPlayerPower;
            initInfo.ExpectedOpponentPower = answer.ExpectedOpponentPower;
            callback();
        });
    }

    /// <param name="finalHandler">Receives the response and the new league, or null and 0 if there is no result to claim.</param>
    public void CollectSeasonCompleteRewards(Action<CollectSeasonCompleteRewardsResponseMessage?, int> finalHandler)
    {
        if (Pvp.SeasonCompleteInfo is null)
        {
            finalHandler(null, tid.NULL);
            return;
        }
        SendCGSRequest<CollectSeasonCompleteRewardsResponseMessage>(
            nameof(CollectSeasonCompleteRewards), new CollectSeasonCompleteRewardsRequestMessage(), answer =>
            {
                Session.Analytics?.SubmitPvPLeague(answer.OldLeagueTID, answer.NewLeagueTID);
                finalHandler(answer, answer.NewLeagueTID);
            });
    }

    [PublicAPI]
    public void VerifyPvPVersion(Action? onSuccess) => SendCGSRequest<VerifyPvPVersionResponseMessage>(
        nameof(VerifyPvPVersion), new VerifyPvPVersionRequestMessage(Pvp.PvPVersion), _ => onSuccess?.Invoke());

    /// <param name="seasonID">The season in which the request was sent, because the response may arrive in another one.</param>
    /// <param name="notifyErrorListeners">False for polls, whose errors aren't shown to the player.</param>
    /// <returns>False if there was no error.</returns>
    public bool HandlePvPError(PvPErrorCode errorCode, string? seasonID, bool notifyErrorListeners, bool isCSR = false)
    {
        if (errorCode == None)
            return false;
        if (errorCode == SystemDisabled && !isCSR)
            Session.EnablePvPService(false);
        if (errorCode == PvPErrorCode.SeasonUpdateInProgress && seasonID == Pvp.SeasonID)
            NotifySeasonUpdateInProgress(notifyErrorListeners);
        else if (notifyErrorListeners)
            OnPvPError?.Invoke(errorCode);
        return true;
    }

    /// <summary>Shows an error. If necessary, all player data is reloaded when the message box closes.</summary>
    public static void ShowErrorMessage(PvPErrorCode errorCode) =>
        ShowErrorMessage(errorCode, CANCEL_ONLY_ERROR_CODES.Contains(errorCode) ? PlayerDataManager.Instance.ForcePlayerDataReload : null);

    /// <param name="callback">Called when the player closes the message. Never called if there is no text for the error.</param>
    public static void ShowErrorMessage(PvPErrorCode errorCode, Action? callback)
    {
        if (Session.LocSettings.GetPvPErrorText(errorCode) is { } text)
            MessageBox.OK(text, callback, MadlibBlock.With("DBG", (int)errorCode));
    }

    public void LogError(PvPErrorCode errorCode, string errorMessage, string call)
    {
        ServiceManager.LogError(errorCode, errorMessage, call);
        OnPvPError?.Invoke(errorCode);
    }

    protected override void OnCreateInstance()
    {
        OnPvPError += ShowErrorMessage;
        SaveDataManager.OnPlayerDataLoaded += OnPlayerDataLoaded;
    }

    private void SendCGSRequest<T>(string call, object? message, Action<T>? successHandler, bool isCSR = false) where T : PvPResponse
    {
        var seasonID = Pvp.SeasonID;
        if (!ServiceManager.Instance.SendCGSRequest(PVP_API, call, message, HandlePvPResponse, blockPlayerInput: true) && !ShuttingDown)
            OnPvPError?.Invoke(NetworkCommunicationError);

        void HandlePvPResponse(ServiceResponse? response)
        {
            if (response is null)
            {
                LogError(ServerResponseNull, "response from server is null", call);
                return;
            }
            if (response.Validate<T>() is not { } answer)
            {
                LogError(ServerResponseCorrupt, "unable to decode response from server", call);
                return;
            }
            if (answer.ErrorCode != None)
                ServiceManager.LogError(answer.ErrorCode, "server returned pvp error", call);
            if (!HandlePvPError(answer.ErrorCode, seasonID, notifyErrorListeners: true, isCSR) && Apply(answer, new(call, message)))
                successHandler?.Invoke(answer);
        }
    }

    private bool Apply(PvPResponse answer, AnsweredCall call)
    {
        var seasonID = Pvp.SeasonID;
        List<PvPOpponentData> opponents = [.. Pvp.RequestedOpponents];
        if (!PlayerDataManager.Instance.TryApply(call.Name, () => answer.Apply(Session, call)))
            return false;
        if (Pvp.SeasonID != seasonID)
            OnNewSeason(keepsOpponents: Pvp.RequestedOpponents.SequenceEqual(opponents));
        return true;
    }
}
