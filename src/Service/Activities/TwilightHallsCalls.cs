using static MORV.Shared.ActivityErrorCode;

namespace MORV.Service;

/// <summary>Sessions in the twilight halls: which heroes are recommended, who may enter, when a session ends, and what it pays.</summary>
[Api(ACTIVITY_API)]
internal sealed class TwilightHallsCalls(Call call)
{
    private ActivitySaveDataContainer Data => call.Session.ActivitySaveData;

    public GetTwilightHallsDetailsResponse GetTwilightHallsDetails(GetTwilightHallsDetailsRequest asked)
    {
        var halls = Require(call, asked.ActivityTID);
        if (Data.TwilightHallsHeroes.Count == 0)
            PickHeroes(call, halls);
        return new() { Heroes = [.. Data.TwilightHallsHeroes] };
    }

    public MORVActivityResponse StartTwilightHallsSession(StartTwilightHallsSessionRequest asked)
    {
        // The activity may have ended since the last update, because games needn't poll.
        new ActivityUpdater(call.Changes).Update();
        var session = call.Session;
        var halls = Require(call, asked.ActivityTID);
        var activity = session.ActivityState.GetActivity(halls.TID)!;
        Refusal.Unless(activity.IsActive, ActivityNotActive);
        Refusal.Unless(activity.TestStartRequirements(session.ActivityState.GetEventParticipant()), ActivityFailedRequirements);
        Refusal.Unless(!Data.TwilightHallsSessionActive, ActivitySessionAlreadyOpen);
        var level = halls.GetDifficultyLevel(asked.Difficulty) ?? throw new Refusal(InvalidCreateParams);
        Refusal.Unless(session.IsTwilightHallsDifficultyLevelUnlocked(halls, asked.Difficulty), ActivityFailedRequirements);
        var party = call.Team(asked.Party, halls.TID).CombatantIDs;
        if (halls.EntranceCost is { } cost)
            Refusal.Unless(call.Changes.Charge([cost], AccountingHelpers.TWILIGHT_HALLS_ENTRY) == PlayerDataResponseStatus.None, CantAfford);

        call.Changes.Events.PostEvent(new ActivityProgressResetData(activity));
        UnclaimedRewards.SendStash(call, halls);
        if (Data.TwilightHallsHeroes.Count == 0)
            PickHeroes(call, halls);
        call.Changes.Apply(new ActivityModification_StartTwilightHallsSession(halls.TID, (long)call.UtcNow.ToUnixSeconds(), asked.Difficulty));
        call.Changes.Apply(new TeamsModifications { NewTeamsByType = new() { [halls.TID] = party } });
        call.Changes.AddFreshBoard(BoardSetUp.LayOut(call.Changes, level.BoardTID));
        RefillDice(halls);
        return new();
    }

    public MORVActivityResponse EndTwilightHallsSession(EndTwilightHallsSessionRequest asked)
    {
        Leave(call, Require(call, asked.ActivityTID));
        return new();
    }

    /// <summary>Ends the session for good, because the player gives it up or collects the activity's rewards.</summary>
    internal static void Leave(Call call, TwilightHallsActivityTemplate halls)
    {
        halls.EndSession(call.Changes, success: false);
        UnclaimedRewards.SendStash(call, halls);
    }

    /// <summary>Called after a fight. The session ends with a defeat, or with a victory over the level's boss.</summary>
    internal static void CountFight(PlayerChanges changes, TwilightHallsActivityTemplate halls, int encounterTID, bool won)
    {
        var level = halls.GetDifficultyLevel(changes.Session.ActivitySaveData.CurrentTwilightHallsDifficulty);
        if (!won || encounterTID == level?.BossEncounterTID)
            halls.EndSession(changes, success: won);
    }

    /// <summary>Ends the session between two turns if there are no dice left to roll, or the activity is over.</summary>
    internal static void CloseIfOver(BoardVisit visit, TwilightHallsActivityTemplate halls)
    {
        var isShut = visit.Session.ActivityState.GetActivity(halls.TID) is not { IsActive: true };
        if (visit.State.CurrentTurn is null && (isShut || halls.GetRollCurrencyBalance(visit.Session) < 1))
            halls.EndSession(visit.Changes, success: false);
    }

    /// <summary>Records the hero who takes a skill check. Nobody can take a second one before all heroes of the party have taken one.</summary>
    internal static void RecordSkillCheck(PlayerChanges changes, TwilightHallsActivityTemplate halls, BaseSkillCheckCardTemplate card, CombatantSaveData hero)
    {
        var session = changes.Session;
        var party = session.GetTeamByType(halls.TID)?.Select(session.GetCombatantSaveData).OfType<CombatantSaveData>() ?? [];
        Refusal.Unless(card.IsAskedFor(hero, session) || !party.Any(other => card.IsAskedFor(other, session)), PlayerDataResponseStatus.InvalidRequest);
        changes.Apply(new ActivityModification_TwilightHallsSkillCheckHeroSelected(halls.TID, hero.CombatantTID));
    }

    internal static void PickHeroes(Call call, TwilightHallsActivityTemplate halls) => call.Changes.Apply(
        new ActivityModification_UpdateTwilightHallsHeroes(halls.TID, halls.PickRecommendedHeroes(call.Session, call.RNG.SystemRNG)));

    internal static TwilightHallsActivityTemplate Require(Call call, int activityTID) =>
        ActivityCalls.Require(call, activityTID).Template as TwilightHallsActivityTemplate ?? throw new Refusal(WrongActivityType);

    private void RefillDice(TwilightHallsActivityTemplate halls)
    {
        var missing = halls.RollCount - halls.GetRollCurrencyBalance(call.Session);
        var cost = call.Session.Loader.Require<BoardTemplate>(halls.GetDifficultyLevel(Data.CurrentTwilightHallsDifficulty)!.BoardTID).RollCost;
        if (missing > 0 && cost is not null)
            call.Changes.Grant([new SKUAmount(cost.ID, missing)], AccountingHelpers.TWILIGHT_HALLS_ENTRY);
    }
}

/// <summary>Calls for developers.</summary>
[Api(ACTIVITY_API, Developer = true)]
internal sealed class TwilightHallsConsoleCalls(Call call)
{
    public GetTwilightHallsDetailsResponse CSRRerollTwilightHallsHeroes(CSRRerollTwilightHallsHeroesRequest asked)
    {
        TwilightHallsCalls.PickHeroes(call, TwilightHallsCalls.Require(call, asked.ActivityTID));
        return new() { Heroes = [.. call.Session.ActivitySaveData.TwilightHallsHeroes] };
    }
}
