namespace MORV.Client;

// Boards, their stories and their dice, for the developer's commands.
public sealed partial class PlayerDataManager
{
    /// <summary>Lays the board out at that step of its story, and goes there.</summary>
    /// <param name="storyStepIndex">-1: as the board stands.</param>
    public void CSRLoadBoard(int boardTID, int storyStepIndex, NetworkErrorHandler errorHandler)
    {
        var (tileIndex, teleportIndex) = FindValidPlayerLocationAndLastTeleportDestination(boardTID, storyStepIndex);
        var message = new CSRLoadBoardRequestMessage
        {
            BoardTID = boardTID,
            StoryStepIndex = storyStepIndex,
            PlayerTileIndex = tileIndex,
            LastTeleportDestinationIndex = teleportIndex,
        };
        SendBoardCommand<CSRLoadBoardResponseMessage>(nameof(CSRLoadBoard), message, errorHandler, _ => GoToBoard(boardTID));
    }

    /// <inheritdoc cref="CSRLoadBoard"/>
    public void CSRSetBoardStoryStep(int boardTID, int storyStepIndex, NetworkErrorHandler errorHandler)
    {
        var (tileIndex, teleportIndex) = FindValidPlayerLocationAndLastTeleportDestination(boardTID, storyStepIndex);
        var message = new CSRSetBoardStoryStepRequestMessage
        {
            BoardTID = boardTID,
            StoryStepIndex = storyStepIndex,
            PlayerTokenIndex = tileIndex,
            LastTeleportDestinationIndex = teleportIndex,
        };
        SendBoardCommand<CSRSetBoardStoryStepResponseMessage>(nameof(CSRSetBoardStoryStep), message, errorHandler, _ => GoToBoard(boardTID));
    }

    /// <summary>Forgets all that was done on the board.</summary>
    public void CSRResetBoard(int boardTID, NetworkErrorHandler errorHandler) => SendBoardCommand<CSRResetBoardResponseMessage>(
        nameof(CSRResetBoard), new CSRResetBoardRequestMessage { BoardTID = boardTID }, errorHandler,
        _ => UIManager.Instance.GetUI<HomeUI>()?.ShowCampaign());

    /// <summary>Makes this the board that the campaign has reached.</summary>
    public void CSRSetStartupBoard(int boardTID, NetworkErrorHandler errorHandler) => SendBoardCommand<CSRSetStartupBoardResponseMessage>(
        nameof(CSRSetStartupBoard), new CSRSetStartupBoardRequestMessage { BoardTID = boardTID }, errorHandler);

    /// <param name="tileCount">Negative: backwards.</param>
    /// <param name="forceFail">The service is to refuse the move at its end.</param>
    public void CSRMovePlayerToken(BoardGameInstance game, int tileCount, bool forceFail, NetworkErrorHandler errorHandler)
    {
        var message = new CSRMovePlayerTokenRequestMessage { BoardTID = game.BoardTID, TileCount = tileCount };
        SendBoardCommand<CSRMovePlayerTokenResponseMessage>(nameof(CSRMovePlayerToken), message, errorHandler, _ =>
        {
            if (game.SaveData.m_currentTurn is not { } turn)
                return;
            if (forceFail)
                turn.GetState<PerformMovementState>()?.CSRForceFail();
            turn.ClientExecuteState(game);
        });
    }

    /// <summary>What is full opens at once.</summary>
    public void CSRAddStashXP(int boardTID, int amount, NetworkErrorHandler errorHandler) => SendBoardCommand<CSRAddStashXPResponseMessage>(
        nameof(CSRAddStashXP), new CSRAddStashXPRequestMessage { BoardTID = boardTID, Amount = amount }, errorHandler, answer =>
        {
            if (Session.GetGameShowing(Session.GetBoardState(boardTID)) is not { } game || answer.BoardMods is not { } mods)
                return;
            if (mods.NewState is not null)
                game.SaveData.m_currentTurn?.ClientExecuteState(game);
            else if (mods.VisualizeTotalStashXPChange > 0)
                game.QueueAction(new PresentStashAction(StashMode.None, SkipUI: false, WaitForTravelEffects: false));
            Session.ShowStashXP(mods.VisualizeTotalStashXPChange);
        });

    /// <param name="seed">0: chance decides again.</param>
    public void CSRSetStashSeed(int boardTID, int seed, NetworkErrorHandler errorHandler) => SendBoardCommand<CSRSetStashSeedResponseMessage>(
        nameof(CSRSetStashSeed), new CSRSetStashSeedRequestMessage { BoardTID = boardTID, Seed = seed }, errorHandler);

    /// <param name="cardTID">0: chance decides again.</param>
    public void CSROverrideDrawnCard(int cardTID, NetworkErrorHandler errorHandler) => SendBoardCommand<InventoryModifyingResponseMessage>(
        nameof(CSROverrideDrawnCard), new CSROverrideDrawnCardRequestMessage(cardTID), errorHandler);

    /// <param name="boardTID">0: every board.</param>
    public void CSRCompleteBoard(int boardTID, NetworkErrorHandler errorHandler) =>
        SendCompletionCommand(nameof(CSRCompleteBoard), boardTID, errorHandler);

    public void CSRCompleteCampaignBoardAndPrecedingBoards(int boardTID, NetworkErrorHandler errorHandler) =>
        SendCompletionCommand(nameof(CSRCompleteCampaignBoardAndPrecedingBoards), boardTID, errorHandler);

    public void CSRCompleteRelicBoardAndPrecedingBoards(int boardTID, NetworkErrorHandler errorHandler) =>
        SendCompletionCommand(nameof(CSRCompleteRelicBoardAndPrecedingBoards), boardTID, errorHandler);

    /// <summary>The player still collects the quest's reward.</summary>
    public void CSRCompleteStoryQuest(int boardTID, int questIndex, NetworkErrorHandler errorHandler) =>
        SendBoardCommand<InventoryModifyingResponseMessage>(nameof(CSRCompleteStoryQuest),
            new CSRCompleteStoryQuestRequestMessage { BoardTID = boardTID, QuestIndex = questIndex }, errorHandler,
            _ => TryActivateBoardTurnEndUIs());

    /// <summary>Spoils the turn on the service alone, to see how the game gets over it.</summary>
    public void CSRInvalidateTurn(int boardTID, NetworkErrorHandler errorHandler) => SendBoardCommand<InventoryModifyingResponseMessage>(
        nameof(CSRInvalidateTurn), new CSRInvalidateTurnRequestMessage { BoardTID = boardTID }, errorHandler);

    /// <summary>Brings about what <see cref="GameBoardSaveData.FixupBoard5StoryStep23"/> mends.</summary>
    public void CSRInvalidateBoard5StoryStep23(NetworkErrorHandler errorHandler) =>
        SendBoardCommand<InventoryModifyingResponseMessage>(nameof(CSRInvalidateBoard5StoryStep23), null, errorHandler, LeaveOldLayout);

    public void CSRSetProxyTileData(int boardTID, int tileIndex, int tileTID, NetworkErrorHandler errorHandler) =>
        SendBoardCommand<CSRSetProxyTileDataResponseMessage>(nameof(CSRSetProxyTileData),
            new CSRSetProxyTileDataRequestMessage { BoardTID = boardTID, TileIndex = tileIndex, TileTID = tileTID }, errorHandler);

    /// <param name="newMercenaryID">The mercenary's SKU.</param>
    /// <param name="playCardState">The open turn's, with the merchant's card.</param>
    public void CSRReplaceMercenaryInMerchantSlot(int boardTID, string turnID, string newMercenaryID, int slotIndex,
        PlayCardState playCardState, NetworkErrorHandler errorHandler)
    {
        var message = new CSRReplaceMercenaryInMerchantSlotRequestMessage
        {
            BoardTID = boardTID,
            TurnID = turnID,
            NewMercenaryID = newMercenaryID,
            SlotIndex = slotIndex,
        };
        SendBoardCommand<CSRReplaceMercenaryInMerchantSlotResponseMessage>(
            nameof(CSRReplaceMercenaryInMerchantSlot), message, errorHandler, answer =>
            {
                playCardState.SetPreRolledItems(answer.UpdatedItems);
                UIManager.Instance.GetUI<MerchantCardUI>()?.Refresh();
            });
    }

    /// <summary>Takes from the player whatever is true.</summary>
    public void CSRResetProgress(bool combatants, bool inventory, bool boards, NetworkErrorHandler errorHandler) =>
        SendBoardCommand<CSRResetProgressResponseMessage>(
            nameof(CSRResetProgress), new CSRResetProgressRequestMessage(combatants, inventory, boards), errorHandler, answer =>
            {
                AdventureMapUI.ForgetCompletedBoard();
                UIManager.Instance.GetUI<HomeUI>()?.ShowCampaign();
                LeaveOldLayout(answer);
            });

    /// <summary>The next roll of the service shows these faces, one for each die.</summary>
    /// <param name="name">Under which the service keeps them. It is good for one roll.</param>
    public void CSRForceNextServiceDiceRoll(string name, List<int> faceList, NetworkErrorHandler errorHandler) =>
        RequestAndApply<PlayerDataResponseMessage>(PLAYER_DATA_SERVICE, nameof(CSRForceNextServiceDiceRoll),
            new CSRForceNextDiceRollRequest(name, faceList), errorHandler,
            _ => DiceVisualizationManager.Instance.SetNextServiceForcedDiceRolls([name], clearOnUse: true));

    /// <summary>If the board that lies on the table is among those that were laid anew, nothing on it is true any more.</summary>
    private static void LeaveOldLayout(InventoryModifyingResponseMessage answer)
    {
        if (Session.BoardGame is { BoardTID: var shown } && answer.BoardMods?.FreshBoards?.Exists(board => board.m_boardTID == shown) == true)
            GoToBoard(shown);
    }

    private static void GoToBoard(int boardTID) => GameManager.Instance.SetNextPhase(new BoardGamePhase(new(boardTID)));

    private void SendBoardCommand<T>(string call, object? message, NetworkErrorHandler errorHandler, Action<T>? onSuccess = null)
        where T : PlayerDataResponseMessage =>
        RequestAndApply(BOARD_SERVICE, call, message, errorHandler, onSuccess);

    private void SendCompletionCommand(string call, int boardTID, NetworkErrorHandler errorHandler) =>
        SendBoardCommand<CSRCompleteBoardResponseMessage>(call, new CSRCompleteBoardRequestMessage { BoardTID = boardTID }, errorHandler, answer =>
        {
            foreach (var (completedTID, storyStepIndex) in answer.CompletedBoardUpdates)
            {
                if (Session.AdventureMapSettings.IsMapBoard(Session, completedTID))
                    AdventureMapUI.AdventureMapCompletedBoardTID = completedTID;
                Session.GetGameShowing(Session.GetBoardState(completedTID))?.StartNewStoryStepSequence(storyStepIndex);
            }

            UIManager.Instance.GetUI<HomeUI>()?.ShowCampaign();
        });
}
