namespace MORV.Shared;

/// <summary>One move of the token and everything that results from it. The service starts the turn and decides each next state.</summary>
public sealed class TurnRecord
{
    private StashRollOutcomeSaveData? m_stashRewardTable;

    [JsonIgnore] private TurnState? m_nextState;

    public TurnRecord(string id, MoveRequest moveRequest)
    {
        ID = id;
        MoveRequest = moveRequest;
        State = new PerformMovementState();
    }

    private TurnRecord()
    {
    }

    public string ID { get; private set; } = "";
    public MoveRequest? MoveRequest { get; private set; }

    /// <summary>Null if the turn is over.</summary>
    public TurnState? State { get; private set; }

    /// <summary>The seed of a battle that was entered but not reported yet; 0 for none. Entering it again replaces the seed.</summary>
    public int CombatSeed { get; set; }

    public RollType RollType => MoveRequest?.RollType ?? RollType.None;
    public int InventoryCardTID => MoveRequest?.InventoryCardTID ?? 0;

    /// <summary>What the stash offers at the end of this turn; null if it isn't full.</summary>
    public IReadOnlyList<SKUAmount>? StashRewardOutcomes => m_stashRewardTable?.SKUOutcomes;

    public int StashRewardIndex => m_stashRewardTable?.SelectedIndex ?? -1;

    /// <summary>-1 if the stash offers nothing. Setting it has no effect then.</summary>
    public int StashRewardRollCount
    {
        get => m_stashRewardTable?.RollCount ?? -1;
        set => m_stashRewardTable?.RollCount = value;
    }

    public bool StashRewardTableValid => m_stashRewardTable is not null;

    public T? GetState<T>() where T : TurnState => State as T;

    /// <returns>False if there is already a next state, which is kept.</returns>
    public bool TrySetNextState(TurnState? next)
    {
        if (m_nextState is not null)
            return false;
        m_nextState = next;
        return true;
    }

    /// <summary>Switches to the next state. Unless that one waits for the player, the landing tile is resolved.</summary>
    /// <param name="game">Null if no board is laid out. The tile is then resolved by the next update.</param>
    public void UpdateState(GameBoardStateSaveData boardState, BoardGameInstance? game, TileResolutionStatus status)
    {
        if (State is null)
            return;

        State = m_nextState;
        m_nextState = null;
        if (State is { IsDisplayOnly: false })
            return;

        if (status.HasResolution())
            game?.ResolveTile(boardState.PlayerTileIndex, status == TileResolutionStatus.Success);
        if (State is null && GetOutcomeCount() > 0)
            State = new RollStashRewardsState();
    }

    /// <summary>Queues everything that the current state shows or asks.</summary>
    public void ClientExecuteState(BoardGameInstance game)
    {
        if (game.Stage is not { } stage || State is not { } state)
            return;

        state.ClientExecute(game, this);
        if (state.IsDisplayOnly)
            stage.QueueAction(new UpdateTurnStateAction());
        game.SaveData.QueuePendingTileChanges(game);
    }

    /// <param name="outcomes">Null or empty if the stash offers nothing.</param>
    public void SetStashRewards(IReadOnlyList<SKUAmount>? outcomes) =>
        m_stashRewardTable = outcomes is { Count: > 0 } ? new StashRollOutcomeSaveData([.. outcomes]) : null;

    /// <summary>Counts a stash roll, and records its result.</summary>
    public void MarkOutcomeSelected(int index)
    {
        m_stashRewardTable?.SelectedIndex = index;
        StashRewardRollCount++;
    }

    public int GetOutcomeCount() => StashRewardOutcomes?.Count ?? 0;

    public override string ToString() => $"CurrentState=[{State}] NextState=[{m_nextState}]";
}
