namespace MORV.Client;

// Commands for the current board: the token, the cards, the stash, and what is on the tiles.
public sealed partial class CSRCommands
{
    private const string BOARD = "Board";

    private static PlayerDataManager Player => PlayerDataManager.Instance;

    private static BoardGamePhase? BoardPhase => GameManager.HasInstance ? GameManager.Instance.CurrentGamePhase as BoardGamePhase : null;

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL,
        m_description = "OverrideDrawnCard <tileTID> Forces the drawn card for any tile to be <cardTID>")]
    private void OverrideDrawnCard([CSRParameterTID(typeof(CardTemplate))] int cardTID)
    {
        if (cardTID != tid.NULL && Loader.LoadAsset<CardTemplate>(cardTID) is null)
            CSR.SubSys.Error($"Failed to load CardTemplate for TID: {cardTID}");
        else
            Player.CSROverrideDrawnCard(cardTID, new CSRNetworkErrorHandler(() => OverrideDrawnCard(cardTID)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL,
        m_description = "MovePlayerToken <tile count> [force fail]  (when force fail is true, an InvalidMoveRequest error is forced on the server at the end of the requested move)")]
    private void MovePlayerToken([CSRParameterIntRange(-50, 50)] int tileCount = 0, [CSRParameterBool] bool forceFail = false)
    {
        if (BoardPhase is not { } phase)
            CSR.SubSys.Error("You must be in the board phase to move the player token");
        else if (phase.BoardGame is not { } game)
            CSR.SubSys.Error("Cannot move player token, board is null");
        else if (game.IsProcessingSteps)
            CSR.SubSys.Error("Wait for current steps to finish before moving the player.");
        else if (game.PlayerToken.CurrentTile is null)
            CSR.SubSys.Error("Cannot move player token, no token to move.");
        else
            Player.CSRMovePlayerToken(game, tileCount, forceFail, new CSRNetworkErrorHandler(() => MovePlayerToken(tileCount, forceFail)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "adds xp to the stash for the current board")]
    private void AddStashXP([CSRParameterIntRange(0, 10000)] int amount)
    {
        if (amount < 1)
            CSR.SubSys.Error("Amount of stashXP to add must be > 0");
        else if (BoardPhase is not { } phase)
            CSR.SubSys.Error("You must be in the board phase to add stashxp");
        else if (phase.BoardGame is not { } game)
            CSR.SubSys.Error("No valid board loaded! Unable to add stashXP");
        else
            Player.CSRAddStashXP(game.BoardTID, amount, new CSRNetworkErrorHandler(() => AddStashXP(amount)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "sets the seed to use in stash. 0 to clear")]
    private void SetStashSeed([CSRParameterIntRange(0, 100)] int seed)
    {
        if (BoardPhase is not { } phase)
            CSR.SubSys.Error("You must be in the board phase to set the stash seed");
        else if (phase.BoardGame is not { } game)
            CSR.SubSys.Error("No valid board loaded! Unable to set the stash seed");
        else
            Player.CSRSetStashSeed(game.BoardTID, seed, new CSRNetworkErrorHandler(() => SetStashSeed(seed)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL,
        m_description = "prints the index of the tile the player token is currently resting on")]
    private void PrintPlayerTileIndex()
    {
        if (BoardPhase is not { } phase)
            CSR.SubSys.Error("Must be in the BoardGamePhase to see the current player tile index");
        else if (phase.BoardGame is not { } game)
            CSR.SubSys.Error("Cant print player tile postion, no boardgame loaded");
        else
            CSR.SubSys.Status($"Player Tile Index:{game.PlayerToken.CurrentTile?.TileIndex ?? -1}");
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "Prints the name of the BoardStep that is currently executing")]
    private void PrintActiveBoardStep()
    {
        if (BoardPhase is not { } phase)
        {
            CSR.SubSys.Error("Must be in BoardGamePhae to print the active BoardStep");
            return;
        }
        if (phase.BoardGame?.Processor is not { } processor)
        {
            CSR.SubSys.Error("Must have valid step processor to print the active BoardStep");
            return;
        }

        CSR.SubSys.Status(processor.CurrentStep is { } step ? $"CurrentStep is: {step.GetType().Name}" : "Step Queue is EMPTY");
        if (processor.CurrentStep is PlayPlayerXPLevelChangeAnimsStep progress)
            CSR.SubSys.Status($"Current state of PlayPlayerXPLevelChangeAnimsStep: {progress.StateName}");
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL, m_description = "Set the currently active teleport display settings")]
    private void SetActiveTeleportDisplaySettings([CSRParameterIntRange(0, 10)] int teleportDisplaySettingsIndex = -1)
    {
        if (!GameManager.HasInstance)
        {
            CSR.SubSys.Error("Game not running");
            return;
        }
        if (BoardPhase?.BoardGame is not { Visual: { } visual } game)
        {
            CSR.SubSys.Error("A board must be loaded and have a visual to set active teleport display settings");
            return;
        }
        if (visual.TeleportAreas.ElementAtOrDefault(teleportDisplaySettingsIndex) is not { } area)
        {
            CSR.SubSys.Error("Invalid teleport display settings index");
            return;
        }

        visual.UpdateDisplayForTeleportToTile(area.m_tileIndex);
        if (visual.Of(game.CurrentBoardInstance.FindTileByIndex(area.m_tileIndex)) is { } tile)
            visual.Camera.SetScrollFollowTarget(tile.Owner, snapToIdealPosition: true);
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL,
        m_description = "puts the current turn in an invalid state (only works after a card is drawn, or an encounter blockade is lost)")]
    private void InvalidateCurrentTurn([CSRParameterTID(typeof(BoardTemplate), typeof(CSRCommands), nameof(ExtraBoardTIDs))] int boardTID)
    {
        if (AssetCacher.Instance.CacheAsset<BoardTemplate>(boardTID) is null)
            CSR.SubSys.Error($"InvalidateCurrent turn cannot be used on on invalid board: {boardTID}");
        else if (Session.GetBoardState(boardTID) is null)
            CSR.SubSys.Error($"InvalidateCurrent turn cannot be used.  No savedata for board: {boardTID}");
        else
            Player.CSRInvalidateTurn(boardTID, new CSRNetworkErrorHandler(() => InvalidateCurrentTurn(boardTID)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL,
        m_description = "forces the proxy tile at the specified board and tile index to show a specific tile")]
    private void SetProxyTileData(int boardTID, int tileIndex, int tileTID)
    {
        if (BoardPhase is not null)
            CSR.SubSys.Error("Cannot set proxy tile data while in the board phase");
        else if (Loader.LoadAsset<BoardTemplate>(boardTID) is not { } board)
            CSR.SubSys.Error($"Cannot set proxy  tile data.  Board not found. : BoardTID={boardTID}");
        else if (board.GetTilePositionData(tileIndex) is null)
            CSR.SubSys.Error($"Cannot set proxy tile data.  No tile data found at TileInedex. : BoardTID={boardTID} TileIndex={tileIndex}");
        else if (Loader.LoadAsset<TileTemplate>(tileTID) is null)
            CSR.SubSys.Error($"Cannot set proxy tile data.  TileTemplate not found. : TileTID={tileTID}");
        else
            Player.CSRSetProxyTileData(boardTID, tileIndex, tileTID,
                new CSRNetworkErrorHandler(() => SetProxyTileData(boardTID, tileIndex, tileTID)));
    }

    [CSRCommand(m_category = BOARD, m_docsURL = DOC_URL,
        m_description = "If the MerchantUI is visible and sellign mercenaries, replace one of the existing mercenaries with the specified combatant")]
    private void ReplaceMercenaryInMerchantSlot(
        [CSRParameterOption(typeof(CSRCommands), nameof(MercenarySKUs))] string mercenaryID, [CSRParameterIntRange(0, 2)] int slotIndex)
    {
        if (Session.CurrentGameMode is null)
            CSR.SubSys.Error("Mercenaries can only be purchased in specific game modes");
        else if (string.IsNullOrEmpty(mercenaryID))
            CSR.SubSys.Error("No mercenary specified!");
        else if (Session.ItemFactory.GetCreator<MercenaryCreator>(mercenaryID) is null)
            CSR.SubSys.Error($"No Mercenary creator found for ID. : ProductID={mercenaryID}");
        else if (BoardPhase is not { } phase)
            CSR.SubSys.Error("Must be in board phase to force mercenary options");
        else if (phase.BoardGame is not { } game)
            CSR.SubSys.Error("Cannot set merchant slot without active board");
        else if (game.SaveData.CurrentTurn is not { ID: not "" } turn)
            CSR.SubSys.Error("Cannot set merchant slot without an active turn");
        else if (turn.GetState<PlayCardState>() is not { } cardState || Loader.LoadAsset<MerchantCardTemplate>(cardState.CardTID) is not { } merchant)
            CSR.SubSys.Error("Cannot set merchant slot unless merchant UI is active");
        else if (slotIndex < 0 || slotIndex >= merchant.Wares.Count)
            CSR.SubSys.Error("Cannot replace mercenary in merchant slot. invalid index. "
                + $": SlotIndex={slotIndex} SlotCount={merchant.Wares.Count}");
        else
            Player.CSRReplaceMercenaryInMerchantSlot(game.BoardTID, turn.ID, mercenaryID, slotIndex, cardState,
                new CSRNetworkErrorHandler(() => ReplaceMercenaryInMerchantSlot(mercenaryID, slotIndex)));
    }
}
