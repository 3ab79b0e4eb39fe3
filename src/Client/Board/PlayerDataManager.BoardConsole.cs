namespace MORV.Client;

// Service calls for developer commands about boards, their stories and their dice.
public sealed partial class PlayerDataManager
{
    /// <summary>Resets the board to this step of its story, and enters it.</summary>
    /// <param name="storyStepIndex">-1 keeps the board as it is.</param>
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

    /// <summary>Like <see cref="CSRLoadBoard"/>, but the service refuses -1 as the story step.</summary>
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

    /// <summary>Resets the player's progress on the board.</summary>
    public void CSRResetBoard(int boardTID, NetworkErrorHandler errorHandler) => SendBoardCommand<CSRResetBoardResponseMessage>(
        nameof(CSRResetBoard), new CSRResetBoardRequestMessage { BoardTID = boardTID }, errorHandler,
        _ => UIManager.Instance.GetUI<HomeUI>()?.ShowCampaign());

    /// <summary>Makes this the current board of the campaign.</summary>
    public void CSRSetStartupBoard(int boardTID, NetworkErrorHandler errorHandler) => SendBoardCommand<CSRSetStartupBoardResponseMessage>(
        nameof(CSRSetStartupBoard), new CSRSetStartupBoardRequestMessage { BoardTID = boardTID }, errorHandler);

    /// <param name="tileCount">Negative to move backwards.</param>
    /// <param name="forceFail">Whether the service should refuse the movement at its end.</param>
    public void CSRMovePlayerToken(BoardGameInstance game, int tileCount, bool forceFail, NetworkErrorHandler errorHandler)
    {
        var message = new CSRMovePlayerTokenRequestMessage { BoardTID = game.BoardTID, TileCount = tileCount };
        SendBoardCommand<CSRMovePlayerTokenResponseMessage>(nameof(CSRMovePlayerToken), message, errorHandler, _ =>
        {
            if (game.SaveData.CurrentTurn is not { } turn)
                return;
            if (forceFail)
                turn.GetState<PerformMovementState>()?.CSRForceFail();
            turn.ClientExecuteState(game);
        });
    }

    /// <summary>Adds stash XP. If this fills the stash, it opens at once.</summary>
    public void CSRAddStashXP(int boardTID, int amount, NetworkErrorHandler errorHandler) => SendBoardCommand<CSRAddStashXPResponseMessage>(
        nameof(CSRAddStashXP), new CSRAddStashXPRequestMessage { BoardTID = boardTID, Amount = amount }, errorHandler, answer =>
        {
            if (Session.GetGameShowing(Session.GetBoardState(boardTID)) is not { } game || answer.BoardMods is not { } mods)
                return;
            if (mods.NewState is not null)
                game.SaveData.CurrentTurn?.ClientExecuteState(game);
            else if (mods.VisualizeTotalStashXPChange > 0)
                game.QueueAction(new PresentStashAction(StashMode.None, SkipUI: false, WaitForTravelEffects: false));
            Session.ShowStashXP(mods.VisualizeTotalStashXPChange);
        });

    /// <param name="seed">0 for random results again.</param>
    public void CSRSetStashSeed(int boardTID, int seed, NetworkErrorHandler errorHandler) => SendBoardCommand<CSRSetStashSeedResponseMessage>(
        nameof(CSRSetStashSeed), new CSRSetStashSeedRequestMessage { BoardTID = boardTID, Seed = seed }, errorHandler);

    /// <param name="cardTID">0 for random cards again.</param>
    public void CSROverrideDrawnCard(int cardTID, NetworkErrorHandler errorHandler) => SendBoardCommand<InventoryModifyingResponseMessage>(
        nameof(CSROverrideDrawnCard), new CSROverrideDrawnCardRequestMessage(cardTID), errorHandler);

    /// <param name="boardTID">0 for all boards.</param>
    public void CSRCompleteBoard(int boardTID, NetworkErrorHandler errorHandler) =>
        SendCompletionCommand(nameof(CSRCompleteBoard), boardTID, errorHandler);

    public void CSRCompleteCampaignBoardAndPrecedingBoards(int boardTID, NetworkErrorHandler errorHandler) =>
        SendCompletionCommand(nameof(CSRCompleteCampaignBoardAndPrecedingBoards), boardTID, errorHandler);

    public void CSRCompleteRelicBoardAndPrecedingBoards(int boardTID, NetworkErrorHandler errorHandler) =>
        SendCompletionCommand(nameof(CSRCompleteRelicBoardAndPrecedingBoards), boardTID, errorHandler);

    /// <summary>Completes a quest. The player still has to collect its reward.</summary>
    public void CSRCompleteStoryQuest(int boardTID, int questIndex, NetworkErrorHandler errorHandler) =>
        SendBoardCommand<InventoryModifyingResponseMessage>(nameof(CSRCompleteStoryQuest),
            new CSRCompleteStoryQuestRequestMessage { BoardTID = boardTID, QuestIndex = questIndex }, errorHandler,
            _ => TryActivateBoardTurnEndUIs());

    /// <summary>Makes the turn invalid on the service only, to test how the client recovers.</summary>
    public void CSRInvalidateTurn(int boardTID, NetworkErrorHandler errorHandler) => SendBoardCommand<InventoryModifyingResponseMessage>(
        nameof(CSRInvalidateTurn), new CSRInvalidateTurnRequestMessage { BoardTID = boardTID }, errorHandler);

    /// <summary>Creates the invalid state that <see cref="GameBoardSaveData.FixupBoard5StoryStep23"/> repairs.</summary>
    public void CSRInvalidateBoard5StoryStep23(NetworkErrorHandler errorHandler) =>
        SendBoardCommand<InventoryModifyingResponseMessage>(nameof(CSRInvalidateBoard5StoryStep23), null, errorHandler, LeaveOldLayout);

    public void CSRSetProxyTileData(int boardTID, int tileIndex, int tileTID, NetworkErrorHandler errorHandler) =>
        SendBoardCommand<CSRSetProxyTileDataResponseMessage>(nameof(CSRSetProxyTileData),
            new CSRSetProxyTileDataRequestMessage { BoardTID = boardTID, TileIndex = tileIndex, TileTID = tileTID }, errorHandler);

    /// <param name="newMercenaryID">The mercenary's SKU.</param>
    /// <param name="playCardState">The state of the current turn that contains the merchant's card.</param>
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

    /// <summary>Resets those parts of the player's progress whose parameter is true.</summary>
    public void CSRResetProgress(bool combatants, bool inventory, bool boards, NetworkErrorHandler errorHandler) =>
        SendBoardCommand<CSRResetProgressResponseMessage>(
            nameof(CSRResetProgress), new CSRResetProgressRequestMessage(combatants, inventory, boards), errorHandler, answer =>
            {
                AdventureMapUI.ForgetCompletedBoard();
                UIManager.Instance.GetUI<HomeUI>()?.ShowCampaign();
                LeaveOldLayout(answer);
            });

    /// <summary>Makes the service's next roll show these faces, one for each die.</summary>
    /// <param name="name">The name under which the service stores the faces: a GUID, which can be used for one roll.</param>
    public void CSRForceNextServiceDiceRoll(string name, List<int> faceList, NetworkErrorHandler errorHandler) =>
        RequestAndApply<PlayerDataResponseMessage>(PLAYER_DATA_SERVICE, nameof(CSRForceNextServiceDiceRoll),
            new CSRForceNextDiceRollRequest(name, faceList), errorHandler,
            _ => DiceVisualizationManager.Instance.SetNextServiceForcedDiceRolls([name], clearOnUse: true));

    /// <summary>Restarts the current board if it was reset, because what the screen shows is outdated.</summary>
    private static void LeaveOldLayout(InventoryModifyingResponseMessage answer)
    {
        if (Session.BoardGame is { BoardTID: var shown } && answer.BoardMods?.FreshBoards?.Exists(board => board.BoardTID == shown) == true)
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
