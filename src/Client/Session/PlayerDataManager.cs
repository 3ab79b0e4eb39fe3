using System.Runtime.CompilerServices;
using static Platform.Networking.ServiceClient;

namespace MORV.Client;

/// <summary>Asks the service to change the player's state, and applies its answers.</summary>
/// <remarks>Each area adds its requests in a file <c>PlayerDataManager.Area.cs</c>.</remarks>
[StartsWithGame(StartOrder.PlayerData)]
public sealed partial class PlayerDataManager : Singleton<PlayerDataManager>
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(PlayerDataManager));

    public static GameSession Session => GameManager.Session;

    /// <summary>For developers: if set, the next request isn't sent and fails with this status.</summary>
    public PlayerDataResponseStatus CSRForcedErrorCode { get; set; }

    /// <summary>For developers: whether screens show more of a hero's numbers.</summary>
    public bool CSRCombatantDebug { get; set; }

    public static CombatantSaveData? GetCombatant(string? inventoryID) => Session.GetCombatantSaveData(inventoryID);

    /// <returns>Null if the board is between turns, or if its turn is in another state.</returns>
    [PublicAPI]
    public static T? GetCurrentTurnState<T>(int boardTID) where T : TurnState => Session.GetBoardState(boardTID)?.CurrentTurn?.State as T;

    /// <summary>
    /// Sends a call, applies its answer, and then calls back. If anything goes wrong, the error handler is called and nothing is applied.
    /// </summary>
    /// <param name="message">Null for a call without parameters.</param>
    /// <param name="onFailure">Called after the error handler.</param>
    /// <param name="queueCurrencyTravel">Whether gains fly to their counters before they are added there.</param>
    /// <param name="withholdCurrencies">Whether the caller applies the answer's currencies itself.</param>
    /// <param name="onNotSent">Called if the request can't be sent, instead of <paramref name="onFailure"/> and before the error handler.</param>
    public void RequestAndApply<T>(
        string api, string call, object? message, NetworkErrorHandler errorHandler, Action<T>? onSuccess = null,
        Action<PlayerDataResponseStatus>? onFailure = null, bool queueCurrencyTravel = false, bool withholdCurrencies = false,
        bool blockPlayerInput = true, Action? onNotSent = null)
        where T : PlayerDataResponseMessage
    {
        errorHandler.EndPointName = call;
        var answered = new AnsweredCall(call, message)
        {
            QueueCurrencyTravel = queueCurrencyTravel,
            WithholdCurrencies = withholdCurrencies,
        };
        Send<T>(api, call, message, errorHandler.NetworkError + onFailure, answer =>
        {
            if (!TryApply(call, () => answer.Apply(Session, answered)))
                return;
            onSuccess?.Invoke(answer);
            TryApply(call, () => answer.ApplyAfterwards(Session, answered));
        }, blockPlayerInput, onNotSent is null ? null : onNotSent + (() => errorHandler.NetworkError(PlayerDataResponseStatus.SendError)));
    }

    /// <summary>For a call whose answer contains nothing but modifications.</summary>
    [OverloadResolutionPriority(1)]
    public void RequestAndApply(
        string api, string call, object? message, NetworkErrorHandler errorHandler,
        Action<InventoryModifyingResponseMessage>? onSuccess = null, bool queueCurrencyTravel = false, bool blockPlayerInput = true) =>
        RequestAndApply<InventoryModifyingResponseMessage>(
            api, call, message, errorHandler, onSuccess, queueCurrencyTravel: queueCurrencyTravel, blockPlayerInput: blockPlayerInput);

    /// <returns>False if the call is refused. The handler isn't called then.</returns>
    public bool SendCGSRequest(string api, string call, object? data, Action<ServiceResponse?> responseHandler, bool blockPlayerInput)
    {
        if (CSRForcedErrorCode == PlayerDataResponseStatus.None)
            return !ShuttingDown && ServiceManager.Instance.SendCGSRequest(api, call, data, responseHandler, blockPlayerInput);

        var forced = new PlayerDataResponseMessage { Status = CSRForcedErrorCode };
        CSRForcedErrorCode = PlayerDataResponseStatus.None;
        Runnable.Run(DelayedCall(() => responseHandler(new(Data: SerializerBridge.ToJson(forced)))), nameof(DelayedCall));
        return true;
    }

    /// <returns>Null after any error.</returns>
    public static T? GetResponseOrError<T>(ServiceResponse? response, out PlayerDataResponseStatus errorCode)
        where T : PlayerDataResponseMessage
    {
        if (response is { StatusCode: not WebResponseCodes.OK })
            sm_log.Warning($"The service answered {response.StatusCode}: {response.StatusMessage}");

        var message = response.Validate<PlayerDataResponseMessage>();
        errorCode = response switch
        {
            null => PlayerDataResponseStatus.ServerResponseNull,
            { StatusCode: WebResponseCodes.INVALID_SERVICE } => PlayerDataResponseStatus.SystemDisabled,
            _ when message is not null && message.Status.IsRefusal() => message.Status,
            _ when message is T { IsWhole: true } => PlayerDataResponseStatus.None,
            _ => PlayerDataResponseStatus.ServerResponseCorrupt,
        };
        return errorCode == PlayerDataResponseStatus.None ? (T)message! : null;
    }

    /// <summary>Applies an answer that contains nothing but modifications, for a caller that has sent the request itself.</summary>
    /// <param name="onSuccess">Not called after an error.</param>
    /// <param name="queueCurrencyTravel">Whether gains fly to their counters before they are added there.</param>
    [PublicAPI]
    public void GenericInventoryModifyingResponseHandler(
        ServiceResponse? response, NetworkErrorHandler errorHandler, Action<InventoryModifyingResponseMessage>? onSuccess = null,
        bool queueCurrencyTravel = false)
    {
        if (GetResponseOrError<InventoryModifyingResponseMessage>(response, out var error) is not { } answer)
        {
            errorHandler.NetworkError(error);
            return;
        }
        if (UpdateCache(errorHandler.EndPointName, answer, queueCurrencyTravel))
            onSuccess?.Invoke(answer);
    }

    /// <summary>Applies modifications that were part of another answer.</summary>
    /// <param name="endpoint">The call that was answered.</param>
    /// <param name="queueCurrencyTravel">Whether gains fly to their counters before they are added there.</param>
    /// <returns>False if they couldn't be applied. All player data is then reloaded.</returns>
    public bool UpdateCache(
        string endpoint, InventoryModifyingResponseMessage? answer, bool queueCurrencyTravel = false, bool updateExchange = true,
        bool csrForceUserDataUpdate = false) =>
        TryApply(endpoint, () =>
        {
            Session.Apply(answer, endpoint, queueCurrencyTravel, updateExchange, csrForceUserDataUpdate);
            answer?.BoardMods?.Apply(Session, boardTID: 0);
        });

    /// <summary>Discards the client's copy of the player's data, and loads it again from the service.</summary>
    public void ForcePlayerDataReload()
    {
        if (GameManager.HasInstance)
            GameManager.Instance.NotifyPlayerDataReload();
        SaveDataManager.Instance.LoadAll();
    }

    /// <summary>Runs an action that applies an answer. If it throws an exception, all player data is reloaded.</summary>
    internal bool TryApply(string endpoint, Action apply)
    {
        try
        {
            apply();
            return true;
        }
        catch (Exception fault)
        {
            // The answer was only partly applied, but the service knows the correct state.
            sm_log.Error($"The answer to {endpoint} can't be applied", fault);
            ForcePlayerDataReload();
            return false;
        }
    }

    private void Send<T>(
        string api, string call, object? message, Action<PlayerDataResponseStatus> onError, Action<T>? onSuccess, bool blockPlayerInput,
        Action? onNotSent = null)
        where T : PlayerDataResponseMessage
    {
        if (message is ISelfFillingRequest request && !request.TryFillIn(Session))
            onError(PlayerDataResponseStatus.ClientInvalidRequest);
        else if (!SendCGSRequest(api, call, message, OnResponse, blockPlayerInput) && !ShuttingDown)
            (onNotSent ?? (() => onError(PlayerDataResponseStatus.SendError)))();

        void OnResponse(ServiceResponse? response)
        {
            if (GetResponseOrError<T>(response, out var error) is { } answer)
                onSuccess?.Invoke(answer);
            else
                onError(error);
        }
    }

    private static IEnumerator DelayedCall(Action answer)
    {
        yield return null;
        answer();
    }
}
