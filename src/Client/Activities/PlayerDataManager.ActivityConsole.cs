namespace MORV.Client;

// Dungeons, the tower and bounties, for the developer's commands.
public sealed partial class PlayerDataManager
{
    /// <param name="dungeonTID">0: all.</param>
    public void CSRResetDungeonDailyAttempts(int dungeonTID, NetworkErrorHandler errorHandler) =>
        RequestAndApply(DUNGEON_SERVICE, nameof(CSRResetDungeonDailyAttempts),
            new CSRResetDungeonDailyAttemptsRequestMessage { DungeonTID = dungeonTID }, errorHandler);

    public void CSROpenAllDungeons(bool enable, NetworkErrorHandler errorHandler) => RequestAndApply(
        DUNGEON_SERVICE, nameof(CSROpenAllDungeons), new CSROpenAllDungeonsRequestMessage { Enable = enable }, errorHandler);

    /// <param name="highestDifficultyLevel">From 0.</param>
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

    /// <param name="completeFloors">They count as climbed, too.</param>
    public void CSRUnlockAllTowerFloors(bool completeFloors, NetworkErrorHandler errorHandler) => SendTowerCommand<CSRUnlockTowerFloorsResponse>(
        nameof(CSRUnlockAllTowerFloors), new CSRUnlockTowerFloorsRequest { CompleteAllFloors = completeFloors }, errorHandler);

    /// <param name="onComplete">Gets the boards of the section, from the bottom up.</param>
    public void CSREnterTowerSection(
        int sectionStartingFloorIndex, Action<List<GameBoardStateSaveData>>? onComplete, NetworkErrorHandler errorHandler) =>
        EnterTowerSection(nameof(CSREnterTowerSection), sectionStartingFloorIndex, onComplete, errorHandler);

    public void CSRForceBountyRefresh(Action<BountyBoardSaveData>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestBounties(nameof(CSRForceBountyRefresh), CreateBountyBoardPollRequest(), onSuccess, errorHandler);

    /// <summary>Puts another bounty in the place of one. All are places in the lists of <see cref="BountyBoardSettings"/>.</summary>
    public void CSRConfigureBounty(
        int bountySlotIndex, int boardSetIndex, int boardIndex, int bountyTileIndex, int rewardIndex, int sideQuestIndex,
        int sideQuestRewardIndex, Action<BountyBoardSaveData>? onSuccess, NetworkErrorHandler errorHandler)
    {
        var message = new CSRConfigureBountyRequest(
            bountySlotIndex, boardSetIndex, boardIndex, bountyTileIndex, rewardIndex, sideQuestIndex, sideQuestRewardIndex);
        RequestBounties(nameof(CSRConfigureBounty), message, onSuccess, errorHandler);
    }

    /// <summary>A refusal is reported twice: what the service said, and that the tower didn't change.</summary>
    private void SendTowerCommand<T>(string call, object? message, NetworkErrorHandler errorHandler) where T : UpdateTowerResponseMessage =>
        RequestAndApply<T>(BOARD_SERVICE, call, message, errorHandler,
            onFailure: _ => errorHandler.NetworkError(PlayerDataResponseStatus.SendError), onNotSent: () => { });
}
