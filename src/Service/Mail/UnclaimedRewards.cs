using Platform.Goals;

namespace MORV.Service;

/// <summary>Sends players the rewards of an activity, a round of goals or the tower that they haven't collected, before they are lost.</summary>
internal static class UnclaimedRewards
{
    public static PlayerChanges Watch(Call call, PlayerChanges changes)
    {
        changes.Events.RegisterEvent(typeof(ActivityProgressResetData), data =>
        {
            var activity = ((ActivityProgressResetData)data).Activity;
            Send(call, activity.Template?.GetUnclaimedRewards(call.Session, activity).SelectMany(level => level.Rewards) ?? []);
        });
        changes.Events.RegisterEvent(typeof(UnclaimedGoalRewardsData), data => Send(call, ((UnclaimedGoalRewardsData)data).Rewards));
        return changes;
    }

    /// <summary>Opens a full stash on a board that the player can't return to. Only its free rolls are made, and what they bring is sent.</summary>
    public static void SendStash(Call call, int boardTID)
    {
        if (call.Session.GetBoardState(boardTID)?.m_currentTurn is not { StashRewardOutcomes: { } outcomes } turn)
            return;
        var rollsLeft = Math.Max(call.Session.BoardSettings.m_freeStashRollCount - turn.StashRewardRollCount, 0);
        Send(call, Enumerable.Range(0, rollsLeft).Select(_ => outcomes[call.RNG.Next(outcomes.Count)]));
    }

    /// <summary>As <see cref="SendStash"/>, for a visit that may be ended repeatedly: the turn ends as well, so that nothing is sent twice.</summary>
    public static void SendStashAndEndTurn(Call call, int boardTID)
    {
        if (call.Session.GetBoardState(boardTID) is not { m_currentTurn.StashRewardTableValid: true } state)
            return;
        SendStash(call, boardTID);
        state.m_currentTurn = null;
        call.Changes.BoardMods.FreshBoards = [state];
    }

    public static void Send(Call call, IEnumerable<SKUAmount> left)
    {
        if (new SKUAmountAccumulator(call.Session, left).GetTotalsAsSKUAmount() is [_, ..] rewards)
            new Mailbox(call.Transaction, call.PlayerID).SendUnclaimedRewards(rewards);
    }
}
