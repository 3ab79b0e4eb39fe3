namespace MORV.Shared;

// How answers continue the turn. Game and service both use these methods, so that their states stay the same.
// Their parameter "game" is null while the board isn't laid out, for example because the player is elsewhere.
public sealed partial class GameBoardStateSaveData
{
    // Changes that came with a card's answer. They are applied once the card has left the screen.
    [JsonIgnore] private TileChangeEventData? m_pendingTileChanges;

    /// <returns>False if there is no turn, or if it already has a next state.</returns>
    public bool TryTransitionTurnState(TurnState? nextState, BoardGameInstance? game, TileResolutionStatus status)
    {
        if (m_currentTurn?.TrySetNextState(nextState) != true)
            return false;
        UpdateTurnState(game, status);
        return true;
    }

    /// <summary>Moves the turn to its next state and shows that, or ends the turn.</summary>
    public void UpdateTurnState(BoardGameInstance? game, TileResolutionStatus status)
    {
        if (m_currentTurn is not { } turn)
            return;

        game = game is { IsActive: true } ? game : null;
        turn.UpdateState(this, game, status);
        if (turn.State is null)
            m_currentTurn = null;
        if (game is null)
            return;

        turn.ClientExecuteState(game);
        QueuePendingTileChanges(game);
        if (m_currentTurn is null)
            game.NotifyEndTurn();
    }

    /// <summary>Skips all display-only states if the player doesn't return to the board after a battle, where they would be shown.</summary>
    public void SkipDisplay(GameSession session)
    {
        if (m_currentTurn?.State is { IsDisplayOnly: true } && CreateBoardGameInstance(session, isSimulated: true) is { } game)
            SkipDisplay(game);
    }

    /// <summary>Skips all display-only states, because the player is leaving the board.</summary>
    public void SkipDisplay(BoardGameInstance game)
    {
        while (m_currentTurn?.State is { IsDisplayOnly: true })
            UpdateTurnState(game, TileResolutionStatus.Success);
    }

    /// <summary>Ends a move, and continues the turn with the effects of the landing.</summary>
    public void ApplyFinalizedMove(BoardGameInstance game, MoveInfo move, FinalizePlayerMovementResponseMessage answer)
    {
        var mods = answer.BoardMods ?? new BoardModifications();

        // Resolve the tile on which the token has landed. Only after that is a teleport's destination stored instead.
        m_playerTileIndex = move.FinalTile;
        m_lastStashSeed = answer.LastStashSeed;
        ApplyStashProgress(mods, game.GameSession);
        UpdateDynamicStates(answer.DynamicStateChanges);
        UpdateSabotagedForge(mods.SabotagedForgeIndices, mods.PrevSabotagedForgeIndices);
        var destination = move.GetLastLandedOnTeleportDestination();
        if (destination != -1)
            m_lastTeleportDesintation = destination;

        mods.NewState?.OnFinalizeMovement(game, answer);
        TryTransitionTurnState(mods.NewState, game, TileResolutionStatus.Success);
        m_playerTileIndex = answer.PlayerTileIndex;

        mods.TileChangeData?.Apply(game.CurrentBoardInstance, this);
        if (answer.DynamicStateChanges is { Count: > 0 } changed)
            game.QueueAction(new ApplyDynamicStatesToBoardStateManagerAction(changed));
        game.CurrentBoardInstance.OnMovementFinalized();
    }

    /// <summary>Continues the turn after the answer to its card.</summary>
    public void ApplyCardResult(BoardModifications? mods, GameSession session, BoardGameInstance? game)
    {
        if (mods?.EncounterModifier is { } modifier)
            SetEncounterModifier(modifier);
        ApplyResolution(mods, session, game, TileResolutionStatus.Success);
    }

    /// <summary>Continues the turn after its battle.</summary>
    public void ApplyEncounterResult(BoardModifications? mods, bool won, int encounterCardTID, GameSession session, BoardGameInstance? game)
    {
        m_currentTurn?.CombatSeed = 0;
        if (won)
            m_currentTurn?.TrySetNextState(new EncounterVictoryState());
        else if (BlockadeRepeatsOnDefeat(session) && PlayerStandingOnActiveBlockadeTile)
            m_currentTurn?.TrySetNextState(new EncounterBlockadeState(encounterCardTID));

        ApplyResolution(mods, session, game, won.ToTileResolutionStatus());
        ClearEncounterModifiers();
    }

    /// <summary>Closes the stash, and fills it for the next time.</summary>
    public void ApplyStashRollsComplete(BoardModifications? mods, BoardGameInstance? game)
    {
        m_currentTurn?.SetStashRewards(null);
        if (mods?.StashRewardOutcomes is { Count: > 0 } forge)
            SetForgeOutcomes(forge);
        UpdateTurnState(game, TileResolutionStatus.Unresolved);
    }

    public void ApplyDraws(BoardDraws? draws)
    {
        if (draws is null)
            return;

        m_RNG = draws.RNG;
        m_lastStashSeed = draws.LastStashSeed;
        foreach (var (deckTID, deck) in draws.Decks)
            m_decks[deckTID] = deck;
    }

    internal void QueuePendingTileChanges(BoardGameInstance game)
    {
        if (m_pendingTileChanges is not { } changes)
            return;

        m_pendingTileChanges = null;
        if (game.Stage is { } stage)
            stage.QueueAction(new ApplyTileChangesAction(changes));
        else
            changes.Apply(game.CurrentBoardInstance, this);
    }

    private void ApplyResolution(BoardModifications? mods, GameSession session, BoardGameInstance? game, TileResolutionStatus status)
    {
        if (mods is not null)
        {
            ApplyStashProgress(mods, session);
            session.ShowStashXP(mods.VisualizeTotalStashXPChange);
            m_pendingTileChanges = mods.TileChangeData ?? m_pendingTileChanges;
        }

        UpdateTurnState(game, status);
    }

    private void ApplyStashProgress(BoardModifications mods, GameSession session)
    {
        AddStashXP(mods.ActualTotalStashXPChange, session);
        if (mods.StashRewardOutcomes is { Count: > 0 } outcomes)
            m_currentTurn?.SetStashRewards(outcomes);
    }
}
