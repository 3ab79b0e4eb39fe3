using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>Made for one call: what the player sees when it fails, and what happens afterwards.</summary>
/// <param name="onRetry">Usually sends the same request again; without it no error offers a retry.</param>
/// <param name="cancelOnlyErrorCodes">More errors for which a retry makes no sense.</param>
public abstract class NetworkErrorHandler(Action? onRetry, params PlayerDataResponseStatus[] cancelOnlyErrorCodes)
{
    /// <summary>Client and service disagree about the game's data or state.</summary>
    private static readonly HashSet<PlayerDataResponseStatus> SERVER_CONFIGURATION_ERRORS =
    [
        InvalidDieRollCurrency, InvalidDieRoll, InvalidInventoryCard, InvalidAdventureCard, InvalidEncounterCard, InvalidMerchantCard,
        InvalidMerchantWareIndex, InvalidMerchantWare, InvalidCasinoCard, InvalidSkillCheckCard, InvalidOutcomeIndex, InvalidBoard,
        RollStashRewardsNotFinalTurnState, MalformedLoadRequest, NoBoard, SystemDisabled, DungeonBonusAttemptPurchaseNotSupported,
    ];

    private static readonly PlayerDataResponseStatus[] CANCEL_ONLY_ERRORS =
    [
        ServerResponseNull, ServerResponseCorrupt, SendError, InvalidRequest,

        // What it was about has ended meanwhile.
        DungeonRecentlyClosed, DungeonBlockedBySchedule, TowerNotInSession, ClientInvalidRequest, SummoningEnded, SummoningFailedRequirements,
        TournamentHostUnavailable, InvalidTournamentHost, InvalidTournamentOpponentIndex, InvalidTournamentAttackTeam,
        EncounterInvalid_InvalidPvPAttackID,
    ];

    private readonly HashSet<PlayerDataResponseStatus> m_cancelOnlyErrorCodes = [.. CANCEL_ONLY_ERRORS, .. cancelOnlyErrorCodes];

    /// <summary>For the log. Whoever sends the call fills it in.</summary>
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

    /// <summary>The player has closed the box without trying again.</summary>
    /// <param name="cancelOnlyError">It was the box that offers nothing else.</param>
    protected abstract void DefaultCancelBehavior(bool cancelOnlyError);
}
