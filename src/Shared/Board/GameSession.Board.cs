namespace MORV.Shared;

// Boards and the campaign.
public sealed partial class GameSession
{
    public BoardSettings BoardSettings => Settings<BoardSettings>(MORVConsts.BOARD_SETTINGS_TID);
    public GameBoardSaveData BoardSaveData => Container<GameBoardSaveData>();

    /// <summary>The board game that is shown; null if there is none.</summary>
    public BoardGameInstance? BoardGame { get; internal set; }

    public int CurrentCampaignBoard => BoardSaveData.CurrentBoard;

    public GameBoardStateSaveData? GetBoardState(int boardTID) => BoardSaveData.GetBoardState(boardTID);

    /// <summary>Returns the board game if it shows exactly this state, otherwise null.</summary>
    public BoardGameInstance? GetGameShowing(GameBoardStateSaveData? state) => BoardGame?.SaveData == state ? BoardGame : null;

    public void AddBoardState(GameBoardStateSaveData state) => BoardSaveData.AddBoardState(state);

    public void UpdateCurrentCampaignBoard(int newCurrentBoard) => BoardSaveData.m_currentBoard = newCurrentBoard;

    /// <summary>Does nothing if the player has never entered the board.</summary>
    public void MarkBoardComplete(int boardTID, bool complete) => GetBoardState(boardTID)?.MarkComplete(complete);

    public bool HasCompletedBoard(int boardTID) => GetBoardState(boardTID)?.IsStoryComplete(Loader) == true;

    public bool IsCampaignComplete() => HasCompletedBoard(BoardSettings.CampaignBoardTIDs.LastOrDefault());

    /// <summary>Whether the board's story has begun and isn't complete.</summary>
    public bool IsBoardActive(int boardTID) => !HasCompletedBoard(boardTID) && GetBoardState(boardTID)?.LastAcceptedStoryGoalIndex >= 0;

    [PublicAPI]
    public bool WasStoryEverStartedForBoard(int boardTID) =>
        GetBoardState(boardTID) is not null
            && GoalSaveData.GetGoalSaveDataByID(BoardStoryQuestGoalInstance.GenerateID(boardTID, 0, 0)) is not null;

    public bool WasStoryEverCompletedForBoard(int boardTID) => HasCompletedBoard(boardTID) || WasAdventurePreviouslyCompleted(boardTID);

    public bool WasAdventurePreviouslyCompleted(int boardTID) => GetBoardState(boardTID)?.IsAdventureComplete() == true;

    /// <summary>Queues stash XP to fly to the meter with the next rewards.</summary>
    public void ShowStashXP(int amount)
    {
        if (amount > 0)
            QueueTravel(AccountingHelpers.STASH_XP_CURRENCY, AccountingHelpers.SHOW_STASH_XP, amount);
    }

    /// <summary>Continues the story after a quest. If that completes the board, the campaign, the journey or the tower run continues.</summary>
    public void ApplyConcludedStoryQuest(GameBoardStateSaveData state, ConcludeStoryQuestResponseMessage answer)
    {
        state.UpdateBehaviorData(answer.TileBehaviorData);
        state.StoryStepIndex = answer.NewStoryStepIndex;
        if (!state.IsStoryComplete(Loader))
            return;

        if (BoardSaveData.CurrentJourneyBoard == state.BoardTID)
            BoardSaveData.m_currentJourneyBoard = 0;

        // The campaign stays on its last board.
        var next = BoardSettings.GetNextCampaignBoardTID(state.BoardTID);
        if (BoardSettings.IsCampaignBoard(state.BoardTID))
            UpdateCurrentCampaignBoard(next == 0 ? state.BoardTID : next);
        else
            state.MarkComplete(true);

        if (TowerSettings.IsTowerBoard(state.BoardTID))
        {
            BoardSaveData.UpdateTowerBoardComplete();
            BoardSaveData.TowerState.AdvanceFloor(TowerSettings);
        }
    }
}
