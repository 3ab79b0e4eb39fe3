namespace MORV.Client;

// The service calls for the tower. During a run, the session knows the current floor's board.
public sealed partial class PlayerDataManager
{
    private const int TOWER_UPDATE_TIME = 1;
    private const string TOWER_POLL = "PollForTowerModeUpdate";

    /// <param name="onSuccess">Receives the boards of the section, from the bottom up.</param>
    public void EnterTowerSection(
        int sectionStartingFloorIndex, Action<List<GameBoardStateSaveData>>? onSuccess, NetworkErrorHandler errorHandler) =>
        EnterTowerSection(nameof(EnterTowerSection), sectionStartingFloorIndex, onSuccess, errorHandler);

    /// <param name="onSuccess">Receives the boards that are still to be played.</param>
    public void RestoreActiveTowerSession(Action<List<GameBoardStateSaveData>>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply<RestoreActiveTowerSessionResponseMessage>(BOARD_SERVICE, nameof(RestoreActiveTowerSession), null, errorHandler,
            answer => onSuccess?.Invoke(answer.BoardStates), onNotSent: () => LogNotSent(nameof(RestoreActiveTowerSession)));

    public void ClaimFirstClearReward(int floorIndex, Action<GenericTowerResponseMessage>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new GenericTowerRequestMessage { TowerFloor = floorIndex };
        RequestAndApply<GenericTowerResponseMessage>(BOARD_SERVICE, nameof(ClaimFirstClearReward), message, errorHandler, onSuccess);
    }

    public void ClearActiveTowerSessionData(NetworkErrorHandler errorHandler, Action? onSuccess) =>
        RequestAndApply(BOARD_SERVICE, nameof(ClearActiveTowerSessionData), null, errorHandler, _ =>
        {
            Session.LeaveTowerMode();
            onSuccess?.Invoke();
        });

    /// <param name="team">The heroes' inventory ids. May be empty if the section gives no talent points.</param>
    /// <param name="onFailure">Called after the error handler.</param>
    public void ProcessTowerAutoWinResults(
        IEnumerable<string> team, int sectionStartingFloorIndex, Action<List<DisplayInfo>, List<TalentModification>?>? onSuccess,
        NetworkErrorHandler errorHandler, Action? onFailure = null)
    {
        var message = new TowerAutoWinReqestMessage { TowerFloor = sectionStartingFloorIndex, CombatTeam = [.. team] };
        RequestAndApply<InventoryModifyingResponseMessage>(
            PLAYER_DATA_SERVICE, nameof(ProcessTowerAutoWinResults), message, errorHandler, answer =>
            onSuccess?.Invoke(answer.GetRewards(), answer.CombatantMods?.TalentModifications), _ => onFailure?.Invoke(),
            onNotSent: () =>
            {
                LogNotSent(nameof(ProcessTowerAutoWinResults));
                onFailure?.Invoke();
            });
    }

    public void StartTowerModePoll() => StartPoll(
        new(TOWER_UPDATE_TIME, TOWER_POLL, TowerModePollingResponseHandler, ShouldSendTowerModePoll, triggerImmediately: true));

    [PublicAPI]
    public void StopTowerModePoll() => StopPoll(TOWER_POLL);

    public void RestartTowerModePoll() => StartTowerModePoll();

    public static bool ShouldSendTowerModePoll() => Session.BoardSaveData.TowerState.IsUpdateDue(Session.TowerSettings, Session.UtcNow);

    public bool TowerModePollingResponseHandler(object? request, object? response) =>
        ApplyPollAnswer<UpdateTowerResponseMessage>(TOWER_POLL, TOWER_POLL, response);

    private void EnterTowerSection(
        string call, int sectionStartingFloorIndex, Action<List<GameBoardStateSaveData>>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new GenericTowerRequestMessage { TowerFloor = sectionStartingFloorIndex };
        RequestAndApply<GenericTowerResponseMessage>(BOARD_SERVICE, call, message, errorHandler,
            answer => onSuccess?.Invoke(answer.NewBoardStates), onNotSent: () => LogNotSent(call));
    }

    private static void LogNotSent(string call) =>
        ServiceManager.LogError(PlayerDataResponseStatus.SendError, $"Error sending {call} message to server", call);

    [StartsWithGame]
    private void AddTowerModePoll() => OnPollsStart += RestartTowerModePoll;
}
