namespace MORV.Shared;

// Boards and the campaign.
public sealed partial class GameSession
{
    public BoardSettings BoardSettings => Settings<BoardSettings>(MORVConsts.BOARD_SETTINGS_TID);
    public GameBoardSaveData BoardSaveData => Container<GameBoardSaveData>();

    /// <summary>The board game on the screen; null when there is none.</summary>
    public BoardGameInstance? BoardGame { get; internal set; }

    public int CurrentCampaignBoard => BoardSaveData.m_currentBoard;

    public GameBoardStateSaveData? GetBoardState(int boardTID) => BoardSaveData.GetBoardState(boardTID);

    /// <summary>Null unless this very state is laid out.</summary>
    public BoardGameInstance? GetGameShowing(GameBoardStateSaveData? state) => BoardGame?.SaveData == state ? BoardGame : null;

    public void AddBoardState(GameBoardStateSaveData state) => BoardSaveData.AddBoardState(state);

    public void UpdateCurrentCampaignBoard(int newCurrentBoard) => BoardSaveData.m_currentBoard = newCurrentBoard;

    /// <summary>Nothing for a board that the player has never entered.</summary>
    public void MarkBoardComplete(int boardTID, bool complete) => GetBoardState(boardTID)?.MarkComplete(complete);

    public bool HasCompletedBoard(int boardTID) => GetBoardState(boardTID)?.IsStoryComplete(Loader) == true;

    public bool IsCampaignComplete() => HasCompletedBoard(BoardSettings.m_campaignBoardTIDs.LastOrDefault());

    /// <summary>Its story has begun and isn't over.</summary>
    public bool IsBoardActive(int boardTID) => !HasCompletedBoard(boardTID) && GetBoardState(boardTID)?.m_lastAcceptedStoryGoalIndex >= 0;

    public bool WasStoryEverStartedForBoard(int boardTID) =>
        GetBoardState(boardTID) is not null
            && GoalSaveData.GetGoalSaveDataByID(BoardStoryQuestGoalInstance.GenerateID(boardTID, 0, 0)) is not null;

    public bool WasStoryEverCompletedForBoard(int boardTID) => HasCompletedBoard(boardTID) || WasAdventurePreviouslyCompleted(boardTID);

    public bool WasAdventurePreviouslyCompleted(int boardTID) => GetBoardState(boardTID)?.IsAdventureComplete() == true;

    /// <summary>Lets stash experience fly to the meter with the next flights.</summary>
    public void ShowStashXP(int amount)
    {
        if (amount > 0)
            QueueTravel(AccountingHelpers.STASH_XP_CURRENCY, AccountingHelpers.SHOW_STASH_XP, amount);
    }

    /// <summary>A story quest was concluded. When it was the last, the campaign, the journey or the tower run goes on.</summary>
    public void ApplyConcludedStoryQuest(GameBoardStateSaveData state, ConcludeStoryQuestResponseMessage answer)
    {
        state.UpdateBehaviorData(answer.TileBehaviorData);
        state.StoryStepIndex = answer.NewStoryStepIndex;
        if (!state.IsStoryComplete(Loader))
            return;

        if (BoardSaveData.m_currentJourneyBoard == state.m_boardTID)
            BoardSaveData.m_currentJourneyBoard = 0;
        if (!BoardSettings.IsCampaignBoard(state.m_boardTID))
            state.MarkComplete(true);
        if (BoardSettings.GetNextCampaignBoardTID(state.m_boardTID) is not 0 and var next)
            UpdateCurrentCampaignBoard(next);

        if (TowerSettings.IsTowerBoard(state.m_boardTID))
        {
            BoardSaveData.UpdateTowerBoardComplete();
            BoardSaveData.TowerState.AdvanceFloor(TowerSettings);
        }
    }
}
