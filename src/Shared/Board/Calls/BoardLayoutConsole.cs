namespace MORV.Shared;

// The developer console's calls that reset boards, or change how far their stories have got.

/// <summary>Resets a board to a certain step of its story, with the token where the earlier steps would have left it.</summary>
public sealed class CSRLoadBoardRequestMessage : BoardRequestMessage
{
    /// <summary>-1 to keep the board as it is, or to start it if it was never entered.</summary>
    public int StoryStepIndex { get; set; }

    public int PlayerTileIndex { get; set; }

    /// <summary>-1 for none.</summary>
    public int LastTeleportDestinationIndex { get; set; }
}

public sealed class CSRLoadBoardResponseMessage : BoardStateResponseMessage
{
    public GameBoardStateSaveData? BoardState { get; set; }

    protected override GameBoardStateSaveData? State => BoardState;
}

/// <summary>Moves the story of the current board forwards or back, and the token to where the earlier steps would have left it.</summary>
public sealed class CSRSetBoardStoryStepRequestMessage : BoardRequestMessage
{
    public int StoryStepIndex { get; set; }
    public int PlayerTokenIndex { get; set; }

    /// <inheritdoc cref="CSRLoadBoardRequestMessage.LastTeleportDestinationIndex"/>
    public int LastTeleportDestinationIndex { get; set; }
}

public sealed class CSRSetBoardStoryStepResponseMessage : ConcludeStoryQuestResponseMessage
{
    public GameBoardStateSaveData? BoardStateSaveData { get; set; }

    public override bool IsWhole => BoardStateSaveData is not null;

    public override void Apply(GameSession session, AnsweredCall call)
    {
        session.AddBoardState(BoardStateSaveData!);
        base.Apply(session, call);
    }
}

/// <summary>Deletes all progress on the board.</summary>
public sealed class CSRResetBoardRequestMessage : BoardRequestMessage;

public sealed class CSRResetBoardResponseMessage : BoardStateResponseMessage
{
    public GameBoardStateSaveData? NewBoardState { get; set; }

    protected override GameBoardStateSaveData? State => NewBoardState;
}

/// <summary>Sets the board that the campaign has reached.</summary>
public sealed class CSRSetStartupBoardRequestMessage : BoardRequestMessage;

public sealed class CSRSetStartupBoardResponseMessage : PlayerDataResponseMessage
{
    public override void Apply(GameSession session, AnsweredCall call) =>
        session.UpdateCurrentCampaignBoard(((CSRSetStartupBoardRequestMessage)call.Request!).BoardTID);
}

/// <summary>Completes the story of one board or, depending on the call, also of all boards before it.</summary>
public sealed class CSRCompleteBoardRequestMessage : BoardRequestMessage;

public sealed class CSRCompleteBoardResponseMessage : GoalsModifyingResponseMessage
{
    /// <summary>The new story step of each board.</summary>
    public Dictionary<int, int> CompletedBoardUpdates { get; set; } = [];

    public List<GameBoardStateSaveData?>? NewBoardStates { get; set; }

    /// <summary>The board that the campaign has reached.</summary>
    public int CurrentBoardTID { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        NewBoardStates?.OfType<GameBoardStateSaveData>().ToList().ForEach(session.AddBoardState);
        foreach (var (boardTID, storyStepIndex) in CompletedBoardUpdates)
            session.MoveStory(boardTID, storyStepIndex, complete: true);
        session.UpdateCurrentCampaignBoard(CurrentBoardTID);
        base.Apply(session, call);
    }
}

/// <summary>Resets those parts of the player's progress whose parameter is true.</summary>
public sealed record CSRResetProgressRequestMessage(bool ResetCombatants, bool ResetInventories, bool ResetBoards);

public sealed class CSRResetProgressResponseMessage : InventoryModifyingResponseMessage
{
    public Dictionary<int, BoardInfo> ResetBoardUpdates { get; set; } = [];
    public int CurrentBoardTID { get; set; }
    public int StashXP { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        // The answer also contains the new state of each board.
        session.ApplyResetProgress(this);
        base.Apply(session, call);
    }

    /// <summary>The progress with which a board starts again.</summary>
    public sealed class BoardInfo
    {
        public int StoryStepIndex { get; set; }
        public int LastAcceptedStoryGoalIndex { get; set; }
        public bool HasBeenCompleted { get; set; }
        public bool RelicClaimed { get; set; }
        public bool BoardCompleted { get; set; }
    }
}
