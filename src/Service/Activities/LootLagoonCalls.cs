using static MORV.Shared.ActivityErrorCode;

namespace MORV.Service;

/// <summary>Visits to the loot lagoon: who may enter, what they find there, and when a visit ends.</summary>
[Api(ACTIVITY_API)]
internal sealed class LootLagoonCalls(Call call)
{
    private ActivitySaveDataContainer Data => call.Session.ActivitySaveData;

    public GetLootLagoonDetailsResponse GetLootLagoonDetails(GetLootLagoonDetailsRequest asked)
    {
        var lagoon = Require(call, asked.ActivityTID);
        UpdateDetails(lagoon);
        return new(lagoon.TID, Data.LootLagoonRequirements, Data.LootLagoonRewards);
    }

    public MORVActivityResponse StartLootLagoonSession(StartLootLagoonSessionRequest asked)
    {
        // The activity may have ended since the last update, because games needn't poll.
        new ActivityUpdater(call.Changes).Update();
        var session = call.Session;
        var lagoon = Require(call, asked.ActivityTID);
        var activity = session.ActivityState.GetActivity(lagoon.TID)!;
        Refusal.Unless(activity.IsActive, ActivityNotActive);
        Refusal.Unless(activity.TestStartRequirements(session.ActivityState.GetEventParticipant()), ActivityFailedRequirements);
        Refusal.Unless(!Data.LootLagoonSessionOpen, ActivitySessionAlreadyOpen);
        UpdateDetails(lagoon);
        var party = call.Team(asked.Party, lagoon.TID).CombatantIDs;
        Refusal.Unless(LootLagoonActivityTemplate.MeetsPartyRequirements(session, party, Data.LootLagoonRequirements), ActivityFailedRequirements);
        Refusal.Unless(call.Changes.Charge([lagoon.EntranceCost], AccountingHelpers.LOOT_LAGOON_ENTRY) == PlayerDataResponseStatus.None, CantAfford);

        call.Changes.Events.PostEvent(new ActivityProgressResetData(activity));
        UnclaimedRewards.SendStash(call, lagoon);
        call.Changes.Apply(new ActivityModification_StartLootLagoonSession(lagoon.TID));
        call.Changes.Apply(new ActivityModification_SetLootLagoonLastStartTime(lagoon.TID, (long)call.UtcNow.ToUnixSeconds()));
        call.Changes.Apply(new TeamsModifications { NewTeamsByType = new() { [lagoon.TID] = party } });
        call.Changes.AddFreshBoard(BoardSetUp.LayOut(call.Changes, lagoon.BoardTID));
        RefillDice(lagoon);
        return new();
    }

    public MORVActivityResponse EndLootLagoonSession(EndLootLagoonSessionRequest asked)
    {
        Leave(call, Require(call, asked.ActivityTID));
        return new();
    }

    /// <summary>Ends the visit for good, because the player gives it up or collects the activity's rewards.</summary>
    internal static void Leave(Call call, LootLagoonActivityTemplate lagoon)
    {
        lagoon.CloseSession(call.Changes);
        UnclaimedRewards.SendStash(call, lagoon);
    }

    /// <summary>Called after a fight on the lagoon's board. A defeat ends the visit.</summary>
    internal static void CountFight(PlayerChanges changes, LootLagoonActivityTemplate lagoon, int encounterTID, bool won)
    {
        if (!won)
            lagoon.CloseSession(changes);
        else if (lagoon.GoblinEncounters.IndexOf(encounterTID) is >= 0 and var goblin
            && !changes.Session.ActivitySaveData.LootLagoonDefeatedGoblinIndexes.Contains(goblin))
            CountGoblin(changes, lagoon, goblin);
    }

    internal static void CountGoblin(PlayerChanges changes, LootLagoonActivityTemplate lagoon, int goblin)
    {
        var progress = (changes.Session.ActivityState.GetActivity(lagoon.TID)?.Progress ?? 0) + 1;
        changes.Apply(new ActivityModification_LootLagoonGoblinDefeated(lagoon.TID, goblin));
        changes.Apply(new ActivityModification_UpdateProgress(
            lagoon.TID, lagoon.GetLevelIndexForProgress(progress) == lagoon.GetLevelCount() - 1, progress));
    }

    /// <summary>Ends the visit between two turns if there are no dice left to roll, or no goblins left to find.</summary>
    internal static void CloseIfOver(BoardVisit visit, LootLagoonActivityTemplate lagoon)
    {
        if (visit.State.CurrentTurn is null && (lagoon.GetRollCurrencyBalance(visit.Session) < 1
            || visit.Session.ActivitySaveData.LootLagoonDefeatedGoblinCount >= lagoon.GoblinEncounters.Count))
            lagoon.CloseSession(visit.Changes);
    }

    internal static LootLagoonActivityTemplate Require(Call call, int activityTID) =>
        ActivityCalls.Require(call, activityTID).Template as LootLagoonActivityTemplate ?? throw new Refusal(WrongActivityType);

    /// <summary>Picks the requirements and rewards once per period of the activity.</summary>
    private void UpdateDetails(LootLagoonActivityTemplate lagoon)
    {
        if (lagoon.IsOfThisPeriod(Data.LootLagoonLastDetailsUpdateTime, call.UtcNow)
            && Data.LootLagoonRewards.Count == lagoon.GoblinEncounters.Count)
            return;
        var seed = unchecked((int)lagoon.GetStartTime(call.UtcNow).ToUnixSeconds());
        SetDetails(call, lagoon, lagoon.PickPartyRequirements(call.Session, seed), lagoon.GoblinLootTypes);
    }

    internal static void SetDetails(Call call, LootLagoonActivityTemplate lagoon, IEnumerable<int> requirements, IEnumerable<SKUAmount> rewards) =>
        call.Changes.Apply(new ActivityModification_UpdateLootLagoonDetails(
            lagoon.TID, [.. requirements], [.. rewards], (long)call.UtcNow.ToUnixSeconds()));

    /// <summary>Fills the dice up for a new visit. Dice left from an earlier visit aren't added on top.</summary>
    private void RefillDice(LootLagoonActivityTemplate lagoon)
    {
        var cost = call.Session.Loader.Require<BoardTemplate>(lagoon.BoardTID).RollCost!;
        var missing = lagoon.RollCount - lagoon.GetRollCurrencyBalance(call.Session);
        if (missing > 0)
            call.Changes.Grant([new SKUAmount(cost.ID, missing)], AccountingHelpers.LOOT_LAGOON_ENTRY);
    }
}
