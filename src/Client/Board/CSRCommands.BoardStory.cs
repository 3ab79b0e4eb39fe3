namespace MORV.Client;

// Commands for the progress of the boards' stories.
public sealed partial class CSRCommands
{
    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "SetBoardStoryStep <index>")]
    private void SetBoardStoryStep([CSRParameterIntRange(0, 100)] int index)
    {
        if (BoardPhase is not { } phase)
            CSR.SubSys.Error("You must be in the board phase to set the board story step");
        else if (phase.BoardGame is not { } game)
            CSR.SubSys.Error("Cannot set board story step, board is null");
        else
            Player.CSRSetBoardStoryStep(game.BoardTID, index, new CSRNetworkErrorHandler(() => SetBoardStoryStep(index)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "Advances the current board's story step position by 1")]
    private void AdvanceBoardStoryStep()
    {
        if (BoardPhase is not { } phase)
            CSR.SubSys.Error("You must be in the board phase to set the board layout");
        else if (phase.BoardGame is not { } game)
            CSR.SubSys.Error("Cannot set board layout, board is null");
        else
            SetBoardStoryStep(game.CurrentBoardInstance.CurrentStoryStepIndex + 1);
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "prints the current story step index for the current board")]
    private void PrintStoryStepIndex()
    {
        if (BoardPhase is not { } phase)
            CSR.SubSys.Error("Must be in the BoardGamePhase to see the current story step index");
        else if (phase.BoardGame is not { } game)
            CSR.SubSys.Error("can't view story step index, no board loaded!");
        else
            CSR.SubSys.Status($"Current Story Step Index: {game.CurrentBoardInstance.CurrentStoryStepIndex}");
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "Force Completes the current story quest")]
    private void CompleteStoryQuest(int questIndex = 0)
    {
        if (BoardPhase is not { } phase)
            CSR.SubSys.Error("Must be in BoardGamePhase to complete story quest");
        else if (phase.BoardGame is not { CurrentBoardInstance: { } board })
            CSR.SubSys.Error("No board loaded to complete quest for");
        else if (board.CurrentGoalInstance is null)
            CSR.SubSys.Error("No active goal available to display quest complete UI for");
        else if (board.Template.GetStoryQuest(board.CurrentStoryStepIndex, questIndex) is null)
            CSR.SubSys.Error($"board {board.BoardTemplateTID} story step {board.CurrentStoryStepIndex}does not have a quest at index: {questIndex}");
        else
            Player.CSRCompleteStoryQuest(board.BoardTemplateTID, questIndex, new CSRNetworkErrorHandler(() => CompleteStoryQuest(questIndex)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "Resets ALL DATA for the board of a given TID.")]
    private void ResetBoard([CSRParameterTID(typeof(BoardTemplate), typeof(CSRCommands), nameof(ExtraBoardTIDs))] int boardTID = tid.NULL)
    {
        if (!GameManager.HasInstance || GameManager.Instance.CurrentGamePhase is not HomePhase)
        {
            CSR.SubSys.Error("You must be in the home phase to reset a board");
            return;
        }

        var resetTID = boardTID == tid.NULL ? Session.CurrentCampaignBoard : boardTID;
        Player.CSRResetBoard(resetTID, new CSRNetworkErrorHandler(() => ResetBoard(resetTID)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "loads a board.")]
    private void LoadBoard([CSRParameterTID(typeof(BoardTemplate))] int boardTID, [CSRParameterIntRange(-1, 100)] int storyStepIndex = -1)
    {
        if (AssetCacher.Instance.CacheAsset<BoardTemplate>(boardTID) is null)
            CSR.SubSys.Error($"Failed to load board with TID: {boardTID}.  Are you sure it is a BoardTemplate?");
        else
            Player.CSRLoadBoard(boardTID, storyStepIndex, new CSRNetworkErrorHandler(() => LoadBoard(boardTID, storyStepIndex)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL,
        m_description = "Make the currently running board, the one the player loads into on startup")]
    private void SetCurrentBoardAsStartupBoard()
    {
        if (!GameManager.HasInstance)
            CSR.SubSys.Error("Game not running");
        else if (BoardPhase?.BoardGame is not { } game)
            CSR.SubSys.Error("A board must be loaded to set it as the startup board");
        else
            Player.CSRSetStartupBoard(game.BoardTID, new CSRNetworkErrorHandler(SetCurrentBoardAsStartupBoard));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "Marks the specified board as completed.")]
    private void CompleteBoard([CSRParameterTID(typeof(BoardTemplate), typeof(CSRCommands), nameof(ExtraBoardTIDs))] int boardTID)
    {
        var completedTID = boardTID == tid.NULL ? Session.CurrentCampaignBoard : boardTID;
        if (completedTID != tid.NULL && Loader.LoadAsset<BoardTemplate>(completedTID) is null)
            CSR.SubSys.Error($"BoardTemplate with TID: {completedTID} not found");
        else
            Player.CSRCompleteBoard(completedTID, new CSRNetworkErrorHandler(() => CompleteBoard(completedTID)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL,
        m_description = "Marks the specified campaign board and all preceding campaign boards as completed.")]
    private void CompleteCampaignBoard([CSRParameterOption(typeof(CSRCommands), nameof(CampaignBoardTIDs))] int boardTID)
    {
        if (MayCompleteUpTo(boardTID))
            Player.CSRCompleteCampaignBoardAndPrecedingBoards(boardTID, new CSRNetworkErrorHandler(() => CompleteCampaignBoard(boardTID)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL,
        m_description = "Marks the specified relic adventure board and all required boards as completed.")]
    private void CompleteRelicBoard([CSRParameterOption(typeof(CSRCommands), nameof(RelicBoardTIDs))] int boardTID)
    {
        if (MayCompleteUpTo(boardTID))
            Player.CSRCompleteRelicBoardAndPrecedingBoards(boardTID, new CSRNetworkErrorHandler(() => CompleteRelicBoard(boardTID)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "Marks all boards as completed")]
    private void CompleteAllBoards() => Player.CSRCompleteBoard(tid.NULL, new CSRNetworkErrorHandler(CompleteAllBoards));

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL,
        m_description = "Puts board 5 story step 23 into an invalid state.  needed to reproduce the eror case in MORV-10332")]
    private void InvalidateBoard5StoryStep23() =>
        Player.CSRInvalidateBoard5StoryStep23(new CSRNetworkErrorHandler(InvalidateBoard5StoryStep23));

    /// <summary>Returns whether boards up to this one can be completed. On the first board, the tutorial has to be skipped before that.</summary>
    private static bool MayCompleteUpTo(int boardTID)
    {
        if (boardTID == tid.NULL || Session.BoardSettings.CampaignBoardTIDs is not [var first, ..])
            return false;
        if (Session.CurrentCampaignBoard == first)
            sm_subSys.Error("Must complete tutorial board first. Please use SkipFTUE");
        else if (Loader.LoadAsset<BoardTemplate>(boardTID) is null)
            CSR.SubSys.Error($"BoardTemplate with TID: {boardTID} not found");
        else
            return true;
        return false;
    }
}
