using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lets the developer's console reset boards, or advance their stories.</summary>
[Api(BOARD_SERVICE, Developer = true)]
internal sealed class BoardLayoutConsoleCalls(Call call)
{
    private GameSession Session => call.Session;

    private IReadOnlyList<int> Campaign => Session.BoardSettings.CampaignBoardTIDs;

    public CSRLoadBoardResponseMessage CSRLoadBoard(CSRLoadBoardRequestMessage asked)
    {
        var state = asked.StoryStepIndex == -1 && Session.GetBoardState(asked.BoardTID) is { } held
            ? held
            : LayOut(asked.BoardTID, Math.Max(asked.StoryStepIndex, 0), asked.PlayerTileIndex, asked.LastTeleportDestinationIndex);
        state.m_csrOpened = true;
        return new() { BoardState = state };
    }

    public CSRSetBoardStoryStepResponseMessage CSRSetBoardStoryStep(CSRSetBoardStoryStepRequestMessage asked)
    {
        var state = LayOut(asked.BoardTID, asked.StoryStepIndex, asked.PlayerTokenIndex, asked.LastTeleportDestinationIndex);
        state.m_csrOpened = true;
        var answer = new CSRSetBoardStoryStepResponseMessage
        {
            BoardStateSaveData = state,
            TileBehaviorData = state.m_tileEventBehaviorData,
            NewStoryStepIndex = asked.StoryStepIndex,
        };
        Session.ApplyConcludedStoryQuest(state, answer);
        return answer;
    }

    public CSRResetBoardResponseMessage CSRResetBoard(CSRResetBoardRequestMessage asked)
    {
        Session.GetBoardState(asked.BoardTID)?.m_adventureNodeData = null;
        var state = LayOut(asked.BoardTID);
        state.m_csrOpened = true;
        return new() { NewBoardState = state };
    }

    /// <summary>Allows only campaign boards, because there would be no way back into the campaign from any other.</summary>
    public CSRSetStartupBoardResponseMessage CSRSetStartupBoard(CSRSetStartupBoardRequestMessage asked)
    {
        Refusal.Unless(Campaign.Contains(asked.BoardTID), InvalidBoard);
        Session.UpdateCurrentCampaignBoard(asked.BoardTID);
        return new();
    }

    /// <summary>A board id of 0 completes the campaign and all journeys.</summary>
    public CSRCompleteBoardResponseMessage CSRCompleteBoard(CSRCompleteBoardRequestMessage asked) => Complete(
        asked.BoardTID == 0 ? Campaign.Concat(Session.AdventureMapSettings.GenerateOrderedListOfRelicBoards()) : [asked.BoardTID]);

    public CSRCompleteBoardResponseMessage CSRCompleteCampaignBoardAndPrecedingBoards(CSRCompleteBoardRequestMessage asked)
    {
        Refusal.Unless(Campaign.Contains(asked.BoardTID), InvalidBoard);
        return Complete(Campaign.TakeWhile(boardTID => boardTID != asked.BoardTID).Append(asked.BoardTID));
    }

    /// <summary>Completes a journey's board, and all boards that it requires directly or indirectly.</summary>
    public CSRCompleteBoardResponseMessage CSRCompleteRelicBoardAndPrecedingBoards(CSRCompleteBoardRequestMessage asked)
    {
        var levels = Session.AdventureMapSettings.MapNodes.SelectMany(node => node.Levels).ToLookup(level => level.BoardTID);
        Refusal.Unless(Session.AdventureMapSettings.IsRelicBoard(asked.BoardTID), InvalidBoard);
        List<int> boardTIDs = [asked.BoardTID];
        for (var index = 0; index < boardTIDs.Count; index++)
            boardTIDs.AddRange(levels[boardTIDs[index]].SelectMany(level => level.RequiredBoardCompleteTIDs).Except([0, .. boardTIDs]));
        return Complete(boardTIDs.AsEnumerable().Reverse());
    }

    public InventoryModifyingResponseMessage CSRInvalidateBoard5StoryStep23()
    {
        var state = LayOut(Campaign[GameBoardSaveData.STUCK_BOARD], GameBoardSaveData.STUCK_STEP);
        foreach (var mark in GameBoardSaveData.STUCK_MARKS)
            state.AddTileSaveData(new TieredTileSaveData { m_tileIndex = mark, m_hitCount = 1 });
        state.m_csrOpened = true;
        call.Changes.BoardMods.FreshBoards = [state];
        return new();
    }

    public CSRResetProgressResponseMessage CSRResetProgress(CSRResetProgressRequestMessage asked)
    {
        if (asked.ResetCombatants)
        {
            new HeroConsoleCalls(call).CSRRemoveAllCombatants();
            call.Changes.CompleteRoster(AccountingHelpers.PLAYER_DATA_INITIALIZE);
            call.Changes.FormStartingTeam();
        }
        if (asked.ResetInventories)
        {
            new ItemConsoleCalls(call).CSRRemoveAllItems();
            new HandConsoleCalls(call).CSRRemoveAllCards();
            foreach (var hero in Session.Combatants.Where(hero => hero.m_unlocked).ToList())
                call.Changes.EquipSlotDice(hero, AccountingHelpers.PLAYER_DATA_INITIALIZE);
        }

        var answer = new CSRResetProgressResponseMessage { CurrentBoardTID = Session.CurrentCampaignBoard, StashXP = Session.BoardSaveData.StashXP };
        if (!asked.ResetBoards)
            return answer;

        answer.CurrentBoardTID = Campaign[0];
        answer.StashXP = 0;
        foreach (var state in Session.BoardSaveData.BoardStates)
            answer.ResetBoardUpdates[state.BoardTID] = new() { LastAcceptedStoryGoalIndex = -1 };
        Session.ApplyResetProgress(answer);
        call.Changes.BoardMods.FreshBoards = [.. answer.ResetBoardUpdates.Keys.Select(boardTID => LayOut(boardTID))];
        return answer;
    }

    /// <summary>Sets a board up. The indexes for the token are used only if there are such tiles.</summary>
    private GameBoardStateSaveData LayOut(int boardTID, int storyStepIndex = 0, int playerTileIndex = 0, int lastTeleport = -1)
    {
        var template = Session.Loader.LoadAsset<BoardTemplate>(boardTID) ?? throw new Refusal(InvalidBoard);
        Refusal.Unless(storyStepIndex >= 0 && storyStepIndex <= template.StoryStepCount, InvalidStoryStep);
        var towerSeed = Session.TowerSettings.IsTowerBoard(boardTID)
            ? Session.GetBoardState(boardTID)?.TowerSeed ?? call.RNG.Next(int.MaxValue)
            : -1;
        var state = BoardSetUp.LayOut(call.Changes, boardTID, towerSeed, Session.GetBounty(boardTID)?.BountyTileTID ?? 0, storyStepIndex);
        var step = template.GetStoryStep(Math.Min(storyStepIndex, template.StoryStepCount - 1))!;
        if (step.GetTileTemplateByIndex(Session.Loader, playerTileIndex) is not null)
            state.m_playerTileIndex = playerTileIndex;
        if (step.GetTileTemplateByIndex(Session.Loader, lastTeleport) is not null)
            state.m_lastTeleportDesintation = lastTeleport;
        return state;
    }

    private CSRCompleteBoardResponseMessage Complete(IEnumerable<int> boardTIDs)
    {
        var answer = new CSRCompleteBoardResponseMessage { NewBoardStates = [] };
        foreach (var boardTID in boardTIDs.ToList())
        {
            var template = Session.Loader.LoadAsset<BoardTemplate>(boardTID) ?? throw new Refusal(InvalidBoard);
            if (Session.GetBoardState(boardTID) is null)
                answer.NewBoardStates.Add(LayOut(boardTID));
            var isFirstTime = !Session.WasStoryEverCompletedForBoard(boardTID);
            for (var step = Session.GetBoardState(boardTID)!.StoryStepIndex; step < template.StoryStepCount; step++)
                call.Changes.Events.PostEvent(new StoryBeatCompletedEventData(boardTID, step));

            answer.CompletedBoardUpdates[boardTID] = template.StoryStepCount;
            Session.MoveStory(boardTID, template.StoryStepCount, complete: true);
            if (isFirstTime && Session.AdventureMapSettings.IsMapBoard(Session, boardTID))
                call.Changes.Events.PostEvent(new JourneyCompleteEventData(Session.AdventureMapSettings.GetMapModeForBoardTID(boardTID)));
        }

        // The campaign continues at its first board whose story isn't completed.
        answer.CurrentBoardTID = Campaign.FirstOrDefault(boardTID => !Session.HasCompletedBoard(boardTID), Campaign[^1]);
        Session.UpdateCurrentCampaignBoard(answer.CurrentBoardTID);
        return answer;
    }
}
