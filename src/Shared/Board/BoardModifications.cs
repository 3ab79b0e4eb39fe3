namespace MORV.Shared;

/// <summary>What an answer changed on the board. Each board call takes from it what concerns it; anything may be absent.</summary>
public sealed class BoardModifications
{
    public int ActualTotalStashXPChange { get; set; }

    /// <summary>The part of it that flies to the meter.</summary>
    public int VisualizeTotalStashXPChange { get; set; }

    /// <summary>What follows a move; null: nothing.</summary>
    public TurnState? NewState { get; set; }

    /// <summary>What the full stash offers this turn or, once that is over, what the next one will.</summary>
    public List<SKUAmount>? StashRewardOutcomes { get; set; }

    public TileChangeEventData? TileChangeData { get; set; }
    public EncounterModifierSaveData? EncounterModifier { get; set; }
    public List<int>? SabotagedForgeIndices { get; set; }
    public List<int>? PrevSabotagedForgeIndices { get; set; }
    public TowerStateSaveData? TowerState { get; set; }
    public BountyBoardSaveData? BountyState { get; set; }
    public BoardDraws? Draws { get; set; }

    /// <summary>Boards that were laid anew by a call that is about something else.</summary>
    public List<GameBoardStateSaveData>? FreshBoards { get; set; }

    /// <summary>All uses in the tower run, by currency.</summary>
    public Dictionary<string, int>? UsedConsumables { get; set; }

    /// <summary>Applies what means the same after every call.</summary>
    /// <param name="boardTID">The board that the call was about; 0: none.</param>
    public void Apply(GameSession session, int boardTID)
    {
        session.BoardSaveData.UpdateUsedConsumables(UsedConsumables);
        session.UpdateTowerData(TowerState);
        session.UpdateBountyBoardData(BountyState);
        session.GetBoardState(boardTID)?.ApplyDraws(Draws);
        FreshBoards?.ForEach(session.AddBoardState);
    }
}

/// <summary>Where a board's chance stands after a call, so that the game's copy of the board stays the service's.</summary>
public sealed class BoardDraws
{
    public RNGSaveData? RNG { get; init; }
    public int LastStashSeed { get; init; }

    /// <summary>Those that were drawn from, by template id.</summary>
    public Dictionary<int, DeckSaveData> Decks { get; init; } = [];
}
