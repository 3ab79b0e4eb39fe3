using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lets the developer's console change a board that is being played.</summary>
[Api(BOARD_SERVICE, Developer = true)]
internal sealed class BoardConsoleCalls(Call call)
{
    private const int LONGEST_MOVE = MORVConsts.COUNT_EXCEEDED_LIMIT, MAX_STASH_XP = 1_000_000;

    public CSRMovePlayerTokenResponseMessage CSRMovePlayerToken(CSRMovePlayerTokenRequestMessage asked)
    {
        Refusal.Unless(asked.TileCount is >= -LONGEST_MOVE and <= LONGEST_MOVE, InvalidRequest);
        var visit = BoardVisit.OpenBetweenTurns(call, asked.BoardTID);
        visit.State.m_currentTurn = CSRMoveRequest.CreateTurnRecord(asked.TileCount);
        return visit.Leave(new CSRMovePlayerTokenResponseMessage());
    }

    public CSRAddStashXPResponseMessage CSRAddStashXP(CSRAddStashXPRequestMessage asked)
    {
        Refusal.Unless(asked.Amount is > 0 and <= MAX_STASH_XP, InvalidRequest);
        var visit = BoardVisit.OpenBetweenTurns(call, asked.BoardTID);
        visit.Mods.ActualTotalStashXPChange = asked.Amount;
        visit.Mods.VisualizeTotalStashXPChange = asked.Amount;
        Stash.OfferIfFull(visit);
        if (visit.Mods.StashRewardOutcomes is { Count: > 0 })
            visit.Mods.NewState = new RollStashRewardsState();
        var answer = new CSRAddStashXPResponseMessage { BoardMods = visit.Mods, LastStashSeed = visit.State.LastStashSeed };
        visit.State.ApplyConsoleStashXP(answer, call.Session, visit.Game);
        return visit.Leave(answer);
    }

    public CSRSetStashSeedResponseMessage CSRSetStashSeed(CSRSetStashSeedRequestMessage asked)
    {
        var visit = BoardVisit.Open(call, asked.BoardTID);
        visit.State.CSRStashSeed = asked.Seed;
        visit.State.SetForgeOutcomes(Stash.RollForge(visit));
        return visit.Leave(new CSRSetStashSeedResponseMessage { LastStashSeed = visit.State.LastStashSeed, ForgeSKUs = visit.State.m_forgeSKUs });
    }

    public InventoryModifyingResponseMessage CSROverrideDrawnCard(CSROverrideDrawnCardRequestMessage asked)
    {
        Refusal.Unless(asked.CardTID == 0 || call.Session.Loader.LoadAsset<CardTemplate>(asked.CardTID) is not null, InvalidRequest);
        call.Session.ForcedDieRollSaveData.m_nextCardTID = asked.CardTID;
        return new();
    }

    public InventoryModifyingResponseMessage CSRCompleteStoryQuest(CSRCompleteStoryQuestRequestMessage asked)
    {
        var visit = BoardVisit.Open(call, asked.BoardTID);
        Refusal.Unless(!visit.State.IsStoryComplete(call.Session.Loader), InvalidStoryStep);
        var goal = visit.Board.Quests.OfType<BoardStoryQuestGoalInstance>().FirstOrDefault(goal => goal.QuestIndex == asked.QuestIndex);
        Refusal.Unless(goal is not null, InvalidGoal);
        call.Session.GoalSystem.UpdateGoalProgress(goal, Math.Max(goal.Target - goal.Progress, 0));
        visit.Leave();
        return new();
    }

    /// <summary>Replaces the current turn, so that the game's next call names one that isn't open any more. The game isn't told.</summary>
    public InventoryModifyingResponseMessage CSRInvalidateTurn(CSRInvalidateTurnRequestMessage asked)
    {
        var state = call.Session.GetBoardState(asked.BoardTID) ?? throw new Refusal(NoBoard);
        Refusal.Unless(state.CurrentTurn?.State is IEncounterCardState, InvalidTurnState);
        state.m_currentTurn = CSRMoveRequest.CreateTurnRecord(0);
        return new();
    }

    /// <summary>Also changes a bounty that hasn't begun yet, because its board will be set up from the bounty's data.</summary>
    public CSRSetProxyTileDataResponseMessage CSRSetProxyTileData(CSRSetProxyTileDataRequestMessage asked)
    {
        var loader = call.Session.Loader;
        Refusal.Unless(loader.LoadAsset<BoardTemplate>(asked.BoardTID)?.GetTilePositionData(asked.TileIndex) is not null, InvalidTileIndex);
        Refusal.Unless(loader.LoadAsset<TileTemplate>(asked.TileTID) is not null, InvalidTile);
        call.Session.GetBoardState(asked.BoardTID)?.SetProxyTile(asked.TileIndex, asked.TileTID);
        if (call.Session.GetBounty(asked.BoardTID) is { } bounty)
        {
            bounty.m_bountyTileTID = asked.TileTID;
            call.Changes.ChangeBounties();
        }
        return new();
    }

    public CSRReplaceMercenaryInMerchantSlotResponseMessage CSRReplaceMercenaryInMerchantSlot(
        CSRReplaceMercenaryInMerchantSlotRequestMessage asked)
    {
        var visit = BoardVisit.OpenTurn(call, asked.BoardTID, asked.TurnID);
        visit.RequireCard<MerchantCardTemplate>(InvalidMerchantCard);
        var stall = visit.RequireState<PlayCardState>();
        Refusal.Unless(asked.SlotIndex >= 0 && asked.SlotIndex < stall.PreRolledItems?.Count, InvalidMerchantWareIndex);
        Refusal.Unless(call.Session.ItemFactory.GetCreator<MercenaryCreator>(asked.NewMercenaryID) is not null, InvalidMerchantWare);
        stall.PreRolledItems[asked.SlotIndex] = MerchantCalls.Describe(visit, new SKUAmount(asked.NewMercenaryID!, 1));
        return visit.Leave(new CSRReplaceMercenaryInMerchantSlotResponseMessage { UpdatedItems = stall.PreRolledItems });
    }
}
