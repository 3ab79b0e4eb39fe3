using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>Handles the errors of a single call: what the player sees, and what happens afterwards.</summary>
/// <param name="onRetry">Usually sends the same request again. If null, no error offers a retry.</param>
/// <param name="cancelOnlyErrorCodes">Additional errors for which a retry makes no sense.</param>
public abstract class NetworkErrorHandler(Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
{
    /// <summary>Errors which mean that client and service disagree about the game's data or state.</summary>
    private static readonly HashSet<PlayerDataResponseStatus> SERVER_CONFIGURATION_ERRORS =
    [
        InvalidDieRollCurrency, InvalidDieRoll, InvalidInventoryCard, InvalidAdventureCard, InvalidEncounterCard, InvalidMerchantCard,
        InvalidMerchantWareIndex, InvalidMerchantWare, InvalidCasinoCard, InvalidSkillCheckCard, InvalidOutcomeIndex, InvalidBoard,
        RollStashRewardsNotFinalTurnState, MalformedLoadRequest, NoBoard, SystemDisabled, DungeonBonusAttemptPurchaseNotSupported,
    ];

    private static readonly PlayerDataResponseStatus[] CANCEL_ONLY_ERRORS =
        [ServerResponseNull, ServerResponseCorrupt, SendError, InvalidRequest];

    private readonly HashSet<PlayerDataResponseStatus> m_cancelOnlyErrorCodes = [.. CANCEL_ONLY_ERRORS, .. cancelOnlyErrorCodes];

    /// <summary>The name of the call in the log. Set by whoever sends it.</summary>
    public string EndPointName { get; set; } = "";

    public void AddCancelOnlyErrorCodes(params PlayerDataResponseStatus[] codes) => m_cancelOnlyErrorCodes.UnionWith(codes);

    public void NetworkError(PlayerDataResponseStatus code)
    {
        if (IsServerConfigurationError(code))
            OnServerConfigurationError(code);
        else if (onRetry is null || m_cancelOnlyErrorCodes.Contains(code))
            OnCancelOnlyError(code);
        else
            OnRetryableError(code);
    }

    public void OnRetry() => onRetry?.Invoke();

    public void OnCancel(bool cancelOnlyError) => DefaultCancelBehavior(cancelOnlyError);

    protected virtual bool IsServerConfigurationError(PlayerDataResponseStatus code) => SERVER_CONFIGURATION_ERRORS.Contains(code);

    protected virtual void OnServerConfigurationError(PlayerDataResponseStatus code) =>
        ServiceManager.ShowServerConfigurationError(code, () => OnCancel(false), EndPointName);

    protected virtual void OnCancelOnlyError(PlayerDataResponseStatus code) =>
        ServiceManager.ShowErrorMessage(code, EndPointName, () => OnCancel(true));

    protected virtual void OnRetryableError(PlayerDataResponseStatus code) =>
        ServiceManager.ShowErrorMessage(code, OnRetry, () => OnCancel(false), EndPointName);

    /// <summary>Called when the player closes the error box without retrying.</summary>
    /// <param name="cancelOnlyError">Whether no retry was offered. Always false for errors in the service's configuration.</param>
    protected abstract void DefaultCancelBehavior(bool cancelOnlyError);
}
