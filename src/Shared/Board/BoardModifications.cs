namespace MORV.Shared;

/// <summary>What an answer changes on the board. Each board call applies the parts that concern it. Any of them can be missing.</summary>
public sealed class BoardModifications
{
    public int ActualTotalStashXPChange { get; set; }

    /// <summary>The part of that change that is shown flying to the meter.</summary>
    public int VisualizeTotalStashXPChange { get; set; }

    /// <summary>The state that follows a move, or null for none.</summary>
    public TurnState? NewState { get; set; }

    /// <summary>What the full stash offers in this turn or, if that is over, in the next one.</summary>
    public List<SKUAmount>? StashRewardOutcomes { get; set; }

    public TileChangeEventData? TileChangeData { get; set; }
    public EncounterModifierSaveData? EncounterModifier { get; set; }
    public List<int>? SabotagedForgeIndices { get; set; }
    public List<int>? PrevSabotagedForgeIndices { get; set; }
    public TowerStateSaveData? TowerState { get; set; }
    public BountyBoardSaveData? BountyState { get; set; }
    public BoardDraws? Draws { get; set; }

    /// <summary>Boards that were reset by a call about something else.</summary>
    public List<GameBoardStateSaveData>? FreshBoards { get; set; }

    /// <summary>How many times each consumable was used in the current tower run, by currency.</summary>
    public Dictionary<string, int>? UsedConsumables { get; set; }

    /// <summary>Applies the parts that mean the same for every call.</summary>
    /// <param name="boardTID">The board that the call was about; 0 for none.</param>
    public void Apply(GameSession session, int boardTID)
    {
        session.BoardSaveData.UpdateUsedConsumables(UsedConsumables);
        session.UpdateTowerData(TowerState);
        session.UpdateBountyBoardData(BountyState);
        session.GetBoardState(boardTID)?.ApplyDraws(Draws);
        FreshBoards?.ForEach(session.AddBoardState);
    }
}

/// <summary>The state of a board's random generators after a call, which keeps the game's copy in step with the service.</summary>
public sealed class BoardDraws
{
    public RNGSaveData? RNG { get; init; }
    public int LastStashSeed { get; init; }

    /// <summary>The decks from which cards were drawn, by template id.</summary>
    public Dictionary<int, DeckSaveData> Decks { get; init; } = [];
}
