namespace MORV.Client;

// Service calls for developer commands about dungeons, the tower and bounties.
public sealed partial class PlayerDataManager
{
    /// <param name="dungeonTID">0 for all dungeons.</param>
    public void CSRResetDungeonDailyAttempts(int dungeonTID, NetworkErrorHandler errorHandler) =>
        RequestAndApply(DUNGEON_SERVICE, nameof(CSRResetDungeonDailyAttempts),
            new CSRResetDungeonDailyAttemptsRequestMessage { DungeonTID = dungeonTID }, errorHandler);

    public void CSROpenAllDungeons(bool enable, NetworkErrorHandler errorHandler) => RequestAndApply(
        DUNGEON_SERVICE, nameof(CSROpenAllDungeons), new CSROpenAllDungeonsRequestMessage { Enable = enable }, errorHandler);

    /// <param name="highestDifficultyLevel">Counted from 0.</param>
    public void CSRSetDungeonHighestDifficultyLevel(int dungeonTID, int highestDifficultyLevel, NetworkErrorHandler errorHandler)
    {
        var message = new EnterDungeonDifficultyLevelRequestMessage
        {
            DungeonTID = dungeonTID,
            DifficultyLevel = highestDifficultyLevel,
            EnforceSchedule = false,
        };
        RequestAndApply(DUNGEON_SERVICE, nameof(CSRSetDungeonHighestDifficultyLevel), message, errorHandler);
    }

    public void CSRResetTowerMode(NetworkErrorHandler errorHandler) =>
        SendTowerCommand<UpdateTowerResponseMessage>(nameof(CSRResetTowerMode), null, errorHandler);

    public void CSRFlipTowerModeActiveState(NetworkErrorHandler errorHandler) =>
        SendTowerCommand<UpdateTowerResponseMessage>(nameof(CSRFlipTowerModeActiveState), null, errorHandler);

    /// <param name="completeFloors">Whether the floors count as completed, too.</param>
    public void CSRUnlockAllTowerFloors(bool completeFloors, NetworkErrorHandler errorHandler) => SendTowerCommand<CSRUnlockTowerFloorsResponse>(
        nameof(CSRUnlockAllTowerFloors), new CSRUnlockTowerFloorsRequest { CompleteAllFloors = completeFloors }, errorHandler);

    /// <param name="onComplete">Receives the boards of the section, from the bottom up.</param>
    [PublicAPI]
    public void CSREnterTowerSection(
        int sectionStartingFloorIndex, Action<List<GameBoardStateSaveData>>? onComplete, NetworkErrorHandler errorHandler) =>
        EnterTowerSection(nameof(CSREnterTowerSection), sectionStartingFloorIndex, onComplete, errorHandler);

    public void CSRForceBountyRefresh(Action<BountyBoardSaveData>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestBounties(nameof(CSRForceBountyRefresh), CreateBountyBoardPollRequest(), onSuccess, errorHandler);

    /// <summary>Replaces one of the player's bounties. All indices except the slot refer to the lists of <see cref="BountyBoardSettings"/>.</summary>
    public void CSRConfigureBounty(
        int bountySlotIndex, int boardSetIndex, int boardIndex, int bountyTileIndex, int rewardIndex, int sideQuestIndex,
        int sideQuestRewardIndex, Action<BountyBoardSaveData>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new CSRConfigureBountyRequest(
            bountySlotIndex, boardSetIndex, boardIndex, bountyTileIndex, rewardIndex, sideQuestIndex, sideQuestRewardIndex);
        RequestBounties(nameof(CSRConfigureBounty), message, onSuccess, errorHandler);
    }

    /// <summary>Sends a command to the tower. A refusal logs two errors: the service's reason, and that the tower wasn't changed.</summary>
    private void SendTowerCommand<T>(string call, object? message, NetworkErrorHandler errorHandler) where T : UpdateTowerResponseMessage =>
        RequestAndApply<T>(BOARD_SERVICE, call, message, errorHandler,
            onFailure: _ => errorHandler.NetworkError(PlayerDataResponseStatus.SendError), onNotSent: () => { });
}
