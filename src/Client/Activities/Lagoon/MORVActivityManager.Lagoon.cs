namespace MORV.Client;

// The service calls for the lagoon.
public sealed partial class MORVActivityManager
{
    /// <param name="onComplete">Both values are null after any error.</param>
    public void GetLootLagoonDetails(
        int activityTID, ActivityNetworkErrorHandler errorHandler, Action<MORVActivityInstance?, GetLootLagoonDetailsResponse?>? onComplete) =>
        Ask<GetLootLagoonDetailsResponse>(
            nameof(GetLootLagoonDetails), new GetLootLagoonDetailsRequest(activityTID), errorHandler,
            answer => onComplete?.Invoke(GetActivity<MORVActivityInstance>(answer.ActivityTID), answer), () => onComplete?.Invoke(null, null));

    /// <param name="party">The heroes' inventory ids, in the order of their places.</param>
    /// <param name="onComplete">Receives null after any error.</param>
    public void StartLootLagoonSession(
        int activityTID, IReadOnlyList<string> party, ActivityNetworkErrorHandler errorHandler, Action<MORVActivityInstance?>? onComplete) =>
        Ask<ActivityResponse>(
            nameof(StartLootLagoonSession), new StartLootLagoonSessionRequest(activityTID, [.. party]), errorHandler,
            _ => onComplete?.Invoke(GetActivity<MORVActivityInstance>(activityTID)), () => onComplete?.Invoke(null));

    /// <inheritdoc cref="StartLootLagoonSession"/>
    public void EndLootLagoonSession(
        int activityTID, ActivityNetworkErrorHandler errorHandler, Action<MORVActivityInstance?>? onComplete) =>
        Ask<ActivityResponse>(
            nameof(EndLootLagoonSession), new EndLootLagoonSessionRequest(activityTID), errorHandler,
            _ => onComplete?.Invoke(GetActivity<MORVActivityInstance>(activityTID)), () => onComplete?.Invoke(null));

    // For developers only.

    public void CSRSetLootLagoonRequirements(int activityTID, IReadOnlyList<int> requirements, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(
            nameof(CSRSetLootLagoonRequirements), new CSRSetLootLagoonRequirementsRequest(activityTID, [.. requirements]), errorHandler);

    public void CSRSetLootLagoonRewards(int activityTID, IReadOnlyList<SKUAmount> rewards, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(CSRSetLootLagoonRewards), new CSRSetLootLagoonRewardsRequest(activityTID, [.. rewards]), errorHandler);

    public void CSRRerollLootLagoonRequirements(int activityTID, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(CSRRerollLootLagoonRequirements), new CSRRerollLootLagoonRequirementsRequest(activityTID), errorHandler);

    public void CSRRerollLootLagoonRewards(int activityTID, ActivityNetworkErrorHandler errorHandler) =>
        Ask<ActivityResponse>(nameof(CSRRerollLootLagoonRewards), new CSRRerollLootLagoonRewardsRequest(activityTID), errorHandler);

    /// <summary>Defeats all goblins. If the player is on the board, the visit ends at once.</summary>
    public void CSRLootLagoonDefeatAllGoblins(int activityTID, ActivityNetworkErrorHandler errorHandler) => Ask<ActivityResponse>(
        nameof(CSRLootLagoonDefeatAllGoblins), new CSRLootLagoonDefeatAllGoblinsRequest(activityTID), errorHandler,
        _ => (GameManager.Instance.CurrentGamePhase as BoardGamePhase)?.BoardGame?.NotifyEndTurn());
}
