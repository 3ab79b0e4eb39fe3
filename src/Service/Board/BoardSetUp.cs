using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lays boards out for a player.</summary>
internal static class BoardSetUp
{
    /// <summary>Replaces a board's state with a new one, which only remembers whether the board was completed before.</summary>
    /// <param name="proxyTileTID">The tile that is shown in place of the board's proxy tiles; 0 for a random wanted foe of the bounty board.</param>
    /// <param name="storyStepIndex">The current step of the story. The number of steps means that the story is completed.</param>
    public static GameBoardStateSaveData LayOut(
        PlayerChanges changes, int boardTID, int towerSeed = -1, int proxyTileTID = 0, int storyStepIndex = 0)
    {
        var session = changes.Session;
        var state = new GameBoardStateSaveData(boardTID, session.RNG)
        {
            m_storyStepIndex = storyStepIndex,
            m_towerSeed = towerSeed,
            m_adventureNodeData = session.GetBoardState(boardTID)?.AdventureNodeData,
        };
        var board = BoardInstance.Create(new BoardGameInitInfo(state, isSimulated: true), session) ?? throw new Refusal(InvalidBoard);
        ChooseTiles(board, proxyTileTID);
        session.AddBoardState(state);

        var visit = new BoardVisit(changes, state);
        if (!state.IsStoryComplete(session.Loader))
            visit.BeginQuests();
        state.UpdateDynamicStates(visit.Board.Template.DynamicStates.Select(stateTID => new DynamicStateSaveData { m_tid = stateTID }));
        state.m_forgeSKUs = Stash.RollForge(visit);
        state.m_RNG!.UseCount = visit.RNG.UseCount;
        return state;
    }

    // Choose the tiles for all story steps now, because later responses couldn't tell the game about a choice.
    private static void ChooseTiles(BoardInstance board, int proxyTileTID)
    {
        var state = board.SaveData;
        var session = board.GameSession;
        foreach (var (stepIndex, step) in board.Template.BoardStorySteps.Index())
        {
            for (var index = 0; index < step.Tiles.Count; index++)
            {
                switch (step.GetTileTemplateByIndex(session.Loader, index)?.Function)
                {
                    case ProxyTileFunction:
                        if (proxyTileTID == 0 && session.BountyBoardSettings.BlockadeBountyTileTIDs is [_, ..] wanted)
                            proxyTileTID = wanted[session.RNG.Next(wanted.Count)];
                        state.AddTileSaveData(new ProxyTileSaveData { m_tileIndex = index, m_tileTID = proxyTileTID });
                        break;
                    case RandomizedTileFunction dip when state.GetTileSaveData<RandomizedTileSaveData>(index) is null:
                        board.InitLayout(stepIndex, null, initTiles: false);
                        state.AddTileSaveData(new RandomizedTileSaveData
                        {
                            m_tileIndex = index,
                            m_tileTID = dip.SelectRandomTileTemplate(board, session.RNG),
                        });
                        break;
                }
            }
        }
    }
}
