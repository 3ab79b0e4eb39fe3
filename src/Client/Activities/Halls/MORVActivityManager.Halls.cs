namespace MORV.Client;

// The calls about the twilight halls.
public sealed partial class MORVActivityManager
{
    /// <param name="onComplete">Gets null after any error.</param>
    public void GetTwilightHallsDetails(
        int activityTID, ActivityNetworkErrorHandler errorHandler, Action<GetTwilightHallsDetailsResponse?>? onComplete) =>
        Ask<GetTwilightHallsDetailsResponse>(
            nameof(GetTwilightHallsDetails), new GetTwilightHallsDetailsRequest(activityTID), errorHandler,
            onComplete, () => onComplete?.Invoke(null));

    /// <param name="party">The heroes' inventory ids, place by place.</param>
    /// <param name="onComplete">Called after any answer: whether a walk has begun, the player's data tells.</param>
    public void StartTwilightHallsSession(
        int activityTID, int difficulty, IReadOnlyList<string> party, ActivityNetworkErrorHandler errorHandler, Action? onComplete) =>
        Ask<ActivityResponse>(
            nameof(StartTwilightHallsSession), new StartTwilightHallsSessionRequest(activityTID, [.. party], difficulty), errorHandler,
            _ => onComplete?.Invoke(), onComplete);

    /// <inheritdoc cref="StartTwilightHallsSession"/>
    public void EndTwilightHallsSession(int activityTID, ActivityNetworkErrorHandler errorHandler, Action? onComplete) =>
        Ask<ActivityResponse>(
            nameof(EndTwilightHallsSession), new EndTwilightHallsSessionRequest(activityTID), errorHandler, _ => onComplete?.Invoke(), onComplete);

    /// <summary>For the developer.</summary>
    public void CSRRerollTwilightHallsHeroes(
        int activityTID, ActivityNetworkErrorHandler errorHandler, Action<GetTwilightHallsDetailsResponse?>? onComplete) =>
        Ask<GetTwilightHallsDetailsResponse>(
            nameof(CSRRerollTwilightHallsHeroes), new CSRRerollTwilightHallsHeroesRequest(activityTID), errorHandler,
            onComplete, () => onComplete?.Invoke(null));
}
