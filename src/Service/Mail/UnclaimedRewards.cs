using Platform.Goals;

namespace MORV.Service;

/// <summary>Sends players rewards that they can no longer collect: those of a past activity, round of goals, tower opening or board visit.</summary>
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

    /// <summary>
    /// Mails the full stashes of visits that are over. Only used when the game starts, because then the player can't return to them. If it is
    /// already running, the player may still be on that board, and can open the stash there.
    /// </summary>
    public static void SendStashes(Call call)
    {
        foreach (var activity in call.Session.ActivityState.Activities)
            SendStash(call, activity.Template as MORVActivityTemplate);
    }

    /// <summary>Opens a full stash on a board that the player can't return to. Only its free rolls are made, and what they bring is sent.</summary>
    public static void SendStash(Call call, int boardTID)
    {
        if (call.Session.GetBoardState(boardTID)?.CurrentTurn is not { StashRewardOutcomes: [_, ..] outcomes } turn)
            return;
        var rollsLeft = Math.Max(call.Session.BoardSettings.FreeStashRollCount - turn.StashRewardRollCount, 0);
        Send(call, Enumerable.Range(0, rollsLeft).Select(_ => outcomes[call.RNG.Next(outcomes.Count)]));
    }

    /// <summary>Mails a full stash from the last visit to an event, if that is over. The turn ends as well, so that nothing is sent twice.</summary>
    public static void SendStash(Call call, MORVActivityTemplate? template)
    {
        if (call.Session.GetBoardState(template?.GetBoardOfEndedVisit(call.Session) ?? tid.NULL) is not { CurrentTurn.StashRewardTableValid: true } state)
            return;
        SendStash(call, state.BoardTID);
        state.m_currentTurn = null;
        call.Changes.AddFreshBoard(state);
    }

    public static void Send(Call call, IEnumerable<SKUAmount> left)
    {
        if (new SKUAmountAccumulator(call.Session, left).GetTotalsAsSKUAmount() is [_, ..] rewards)
            new Mailbox(call.Transaction, call.PlayerID).SendUnclaimedRewards(rewards);
    }
}
