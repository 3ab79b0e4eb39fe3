namespace MORV.Shared;

// The developer's calls that lay boards out anew, or move on in their stories.

/// <summary>Lays a board out at a step of its story, with the token where the steps before would have led it.</summary>
public sealed class CSRLoadBoardRequestMessage : BoardRequestMessage
{
    /// <summary>-1: as the board stands.</summary>
    public int StoryStepIndex { get; set; }

    public int PlayerTileIndex { get; set; }

    /// <summary>-1: none.</summary>
    public int LastTeleportDestinationIndex { get; set; }
}

public sealed class CSRLoadBoardResponseMessage : BoardStateResponseMessage
{
    public GameBoardStateSaveData? BoardState { get; set; }

    protected override GameBoardStateSaveData? State => BoardState;
}

/// <summary>The same for the board that is being played, whose story moves on or back.</summary>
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

/// <summary>Forgets all that was done on the board.</summary>
public sealed class CSRResetBoardRequestMessage : BoardRequestMessage;

public sealed class CSRResetBoardResponseMessage : BoardStateResponseMessage
{
    public GameBoardStateSaveData? NewBoardState { get; set; }

    protected override GameBoardStateSaveData? State => NewBoardState;
}

/// <summary>Makes this the board that the campaign has reached.</summary>
public sealed class CSRSetStartupBoardRequestMessage : BoardRequestMessage;

public sealed class CSRSetStartupBoardResponseMessage : PlayerDataResponseMessage
{
    public override void Apply(GameSession session, AnsweredCall call) =>
        session.UpdateCurrentCampaignBoard(((CSRSetStartupBoardRequestMessage)call.Request!).BoardTID);
}

/// <summary>Brings one board's story to its end, or that of every board up to it, whichever the call names.</summary>
public sealed class CSRCompleteBoardRequestMessage : BoardRequestMessage;

public sealed class CSRCompleteBoardResponseMessage : GoalsModifyingResponseMessage
{
    /// <summary>The story step that each board stands at now.</summary>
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

/// <summary>Takes from the player whatever is true.</summary>
public sealed record CSRResetProgressRequestMessage(bool ResetCombatants, bool ResetInventories, bool ResetBoards);

public sealed class CSRResetProgressResponseMessage : InventoryModifyingResponseMessage
{
    public Dictionary<int, BoardInfo> ResetBoardUpdates { get; set; } = [];
    public int CurrentBoardTID { get; set; }
    public int StashXP { get; set; }

    public override void Apply(GameSession session, AnsweredCall call)
    {
        // The boards themselves come laid out anew.
        session.ApplyResetProgress(this);
        base.Apply(session, call);
    }

    /// <summary>Where a board begins again.</summary>
    public sealed class BoardInfo
    {
        public int StoryStepIndex { get; set; }
        public int LastAcceptedStoryGoalIndex { get; set; }
        public bool HasBeenCompleted { get; set; }
        public bool RelicClaimed { get; set; }
        public bool BoardCompleted { get; set; }
    }
}
