namespace MORV.Client;

// The tower. While a run is under way, the session says which board is its floor.
public sealed partial class PlayerDataManager
{
    private const int TOWER_UPDATE_TIME = 1;
    private const string TOWER_POLL = "PollForTowerModeUpdate";

    /// <param name="onSuccess">Gets the boards of the section, from the bottom up.</param>
    public void EnterTowerSection(
        int sectionStartingFloorIndex, Action<List<GameBoardStateSaveData>>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new GenericTowerRequestMessage { TowerFloor = sectionStartingFloorIndex };
        RequestOnTower<GenericTowerResponseMessage>(BOARD_SERVICE, nameof(EnterTowerSection), message, errorHandler, answer =>
        {
            Session.BoardSaveData.StartTowerSession(sectionStartingFloorIndex);
            answer.NewBoardStates.ForEach(Session.AddBoardState);
            onSuccess?.Invoke(answer.NewBoardStates);
        });
    }

    /// <param name="onSuccess">Gets the boards that are still to play.</param>
    public void RestoreActiveTowerSession(Action<List<GameBoardStateSaveData>>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestOnTower<RestoreActiveTowerSessionResponseMessage>(BOARD_SERVICE, nameof(RestoreActiveTowerSession), null, errorHandler,
            answer => onSuccess?.Invoke(answer.BoardStates));

    public void ClaimFirstClearReward(int floorIndex, Action<GenericTowerResponseMessage>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new GenericTowerRequestMessage { TowerFloor = floorIndex };
        RequestOnTower<GenericTowerResponseMessage>(BOARD_SERVICE, nameof(ClaimFirstClearReward), message, errorHandler, answer =>
        {
            Session.BoardSaveData.TowerState.SetFirstClearRewardClaimed(floorIndex, Session.TowerSettings);
            Session.UpdateTowerData(Session.BoardSaveData.TowerState);
            onSuccess?.Invoke(answer);
        });
    }

    public void ClearActiveTowerSessionData(NetworkErrorHandler errorHandler, Action? onSuccess) =>
        RequestOnTower<InventoryModifyingResponseMessage>(BOARD_SERVICE, nameof(ClearActiveTowerSessionData), null, errorHandler, _ =>
        {
            Session.EndTowerSession();
            onSuccess?.Invoke();
        });

    /// <param name="team">Inventory ids.</param>
    public void ProcessTowerAutoWinResults(
        IEnumerable<string> team, int sectionStartingFloorIndex, Action<List<DisplayInfo>, List<TalentModification>?>? onSuccess,
        NetworkErrorHandler errorHandler)
    {
        var message = new TowerAutoWinReqestMessage { TowerFloor = sectionStartingFloorIndex, CombatTeam = [.. team] };
        RequestOnTower<InventoryModifyingResponseMessage>(PLAYER_DATA_SERVICE, nameof(ProcessTowerAutoWinResults), message,
            errorHandler, answer =>
        {
            List<DisplayInfo> rewards = [];
            answer.GetDisplayInfos(Session, rewards);
            onSuccess?.Invoke(rewards, answer.CombatantMods?.TalentModifications);
        });
    }

    private void RequestOnTower<T>(string api, string call, object? message, NetworkErrorHandler errorHandler, Action<T> onSuccess)
        where T : InventoryModifyingResponseMessage =>
        Request<T>(api, call, message, errorHandler, answer =>
        {
            UpdateCache(call, answer);
            Session.UpdateTowerData(answer.BoardMods?.TowerState);
            onSuccess(answer);
        });

    private void StartTowerModePoll() => StartPoll(new ServicePollingItem(TOWER_UPDATE_TIME, TOWER_POLL, (_, answer) =>
    {
        Session.UpdateTowerData((answer as UpdateTowerResponseMessage)?.NewTowerState);
        return ApplyPollAnswer(TOWER_POLL, TOWER_POLL, answer);
    }, () => Session.BoardSaveData.TowerState.IsUpdateDue(Session.TowerSettings, Session.UtcNow), triggerImmediately: true));
}
