namespace MORV.Client;

// The service calls for the twilight halls.
public sealed partial class MORVActivityManager
{
    /// <param name="onComplete">Receives null after any error.</param>
    public void GetTwilightHallsDetails(
        int activityTID, ActivityNetworkErrorHandler errorHandler, Action<GetTwilightHallsDetailsResponse?>? onComplete) =>
        Ask<GetTwilightHallsDetailsResponse>(
            nameof(GetTwilightHallsDetails), new GetTwilightHallsDetailsRequest(activityTID), errorHandler,
            onComplete, () => onComplete?.Invoke(null));

    /// <param name="party">The heroes' inventory ids, in the order of their places.</param>
    /// <param name="onComplete">Called after any answer. The player's data says whether a session has begun.</param>
    public void StartTwilightHallsSession(
        int activityTID, int difficulty, IReadOnlyList<string> party, ActivityNetworkErrorHandler errorHandler, Action? onComplete) =>
        Ask<ActivityResponse>(
            nameof(StartTwilightHallsSession), new StartTwilightHallsSessionRequest(activityTID, [.. party], difficulty), errorHandler,
            _ => onComplete?.Invoke(), onComplete);

    /// <param name="onComplete">Called after any answer. The player's data says whether the session has ended.</param>
    public void EndTwilightHallsSession(int activityTID, ActivityNetworkErrorHandler errorHandler, Action? onComplete) =>
        Ask<ActivityResponse>(
            nameof(EndTwilightHallsSession), new EndTwilightHallsSessionRequest(activityTID), errorHandler, _ => onComplete?.Invoke(), onComplete);

    /// <summary>For developers only.</summary>
    public void CSRRerollTwilightHallsHeroes(
        int activityTID, ActivityNetworkErrorHandler errorHandler, Action<GetTwilightHallsDetailsResponse?>? onComplete) =>
        Ask<GetTwilightHallsDetailsResponse>(
            nameof(CSRRerollTwilightHallsHeroes), new CSRRerollTwilightHallsHeroesRequest(activityTID), errorHandler,
            onComplete, () => onComplete?.Invoke(null));
}
