using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Opens the full stash at the end of a turn, and repairs it on the home tile.</summary>
[Api(BOARD_SERVICE)]
internal sealed class StashCalls(Call call)
{
    public OutcomeTableRollResponseMessage QueueStashRewardRollOutcome(QueueStashRewardRollOutcomeRequestMessage asked)
    {
        var visit = BoardVisit.OpenTurn(call, asked);
        visit.RequireState<RollStashRewardsState>(RollStashRewardsNotFinalTurnState);
        var turn = visit.State.CurrentTurn!;
        Refusal.Unless(turn.StashRewardOutcomes is { Count: > 0 }, NoStashRewardsRolled);

        if (HasFreeRoll(turn))
        {
            Refusal.Unless(!asked.Purchase, OutOfTurnStashRollPurchase);
        }
        else
        {
            Refusal.Unless(asked.Purchase, FreeStashRollsExhausted);
            var price = call.Session.BoardSettings.GetCostForStashRollCount(turn.StashRewardRollCount)
                ?? throw new Refusal(PaidStashRollsExhausted);
            Refusal.IfError(call.Changes.Charge([price], AccountingHelpers.ADDITIONAL_STASH_ROLL));
        }

        var faces = visit.Roll(visit.Board.StashRewardDieCollection, asked.ForcedDieRoll).GetFaceIndexes();
        var outcome = Math.Max(faces[0], 0) % turn.GetOutcomeCount();
        visit.Grant([turn.StashRewardOutcomes[outcome]], AccountingHelpers.STASH_COLLECT);
        turn.MarkOutcomeSelected(outcome);
        call.Changes.Events.PostEvent(new ItemForgedData());
        return visit.Leave(new OutcomeTableRollResponseMessage { OutcomeIndex = outcome, DieRolls = faces });
    }

    public StashRewardRollsCompleteResponseMessage StashRewardRollsComplete(StashRewardRollsCompleteRequestMessage asked)
    {
        var visit = BoardVisit.OpenTurn(call, asked);
        visit.RequireState<RollStashRewardsState>(RollStashRewardsNotFinalTurnState);
        Refusal.Unless(!HasFreeRoll(visit.State.CurrentTurn!), TurnNotComplete);

        visit.Mods.StashRewardOutcomes = Stash.RollForge(visit);
        visit.State.ApplyStashRollsComplete(visit.Mods, visit.Game);
        return visit.Leave(new StashRewardRollsCompleteResponseMessage());
    }

    public CollectStashResponseMessage CollectStash(CollectStashRequestMessage asked)
    {
        var visit = BoardVisit.Open(call, asked.BoardTID);
        Refusal.Unless(visit.Tile.GetActiveTileFunction() is HomeTileFunction, InvalidTile);
        visit.State.ClearForgeSabotage();
        return visit.Leave(new CollectStashResponseMessage());
    }

    private bool HasFreeRoll(TurnRecord turn) =>
        turn.StashRewardTableValid && turn.StashRewardRollCount < call.Session.BoardSettings.FreeStashRollCount;
}
