namespace MORV.Shared;

// What the developer's console does to a board.
public sealed partial class GameBoardStateSaveData
{
    /// <summary>Completes the board as if its story had been played to the end.</summary>
    public void CSRMarkComplete(GameSession session)
    {
        StoryStepIndex = session.Loader.Require<BoardTemplate>(m_boardTID).StoryStepCount;
        CompleteBoard();
    }

    /// <summary>Replaces the tile at a proxy tile's position.</summary>
    public void SetProxyTile(int tileIndex, int tileTID)
    {
        m_tileData.RemoveAll(held => held is ProxyTileSaveData && held.m_tileIndex == tileIndex);
        AddTileSaveData(new ProxyTileSaveData { m_tileIndex = tileIndex, m_tileTID = tileTID });
    }

    /// <summary>Adds stash XP. A full stash opens at once, in a turn without a move.</summary>
    public void ApplyConsoleStashXP(CSRAddStashXPResponseMessage answer, GameSession session, BoardGameInstance? game)
    {
        var mods = answer.BoardMods ?? new BoardModifications();
        AddStashXP(mods.ActualTotalStashXPChange, session);
        m_lastStashSeed = answer.LastStashSeed;
        if (mods.NewState is null)
            return;

        var turn = m_currentTurn = CSRMoveRequest.CreateTurnRecord(0);
        turn.SetStashRewards(mods.StashRewardOutcomes);
        turn.TrySetNextState(mods.NewState);
        turn.UpdateState(this, game, TileResolutionStatus.Unresolved);
    }

    /// <summary>Returns the token to the first tile, and deletes all progress of the run.</summary>
    public void Reset(CSRResetProgressResponseMessage.BoardInfo info)
    {
        m_playerTileIndex = 0;
        m_lastAcceptedStoryGoalIndex = info.LastAcceptedStoryGoalIndex;
        m_currentTurn = null;
        ClearEncounterModifiers();
        UpdateSabotagedForge([], []);
        ResetTileEventBehaviorData();
        ResetTileSaveData();
        ResetAllDynamicStates();
        if (m_adventureNodeData is { } node)
        {
            node.m_hasBeenCompleted = info.HasBeenCompleted;
            node.m_relicClaimed = info.RelicClaimed;
        }
    }
}
