using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Verifies a reported battle by replaying it, and settles it by the result of the replay.</summary>
[Api(PLAYER_DATA_SERVICE)]
internal sealed class BattleCalls(Call call)
{
    private const int MAX_RECORD_LENGTH = 64 * 1024;
    private const int MAX_RECORDS = 2000;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(BattleCalls));

    public ProcessEncounterResultsResponseMessage ProcessEncounterResults(ProcessEncounterResultsRequestMessage asked)
    {
        var card = call.Session.Loader.LoadAsset<EncounterCardTemplate>(asked.EncounterTID);
        Refusal.Unless(card is not null && asked.Owner is not null, EncounterInvalid_DataMismatch);
        var settlement = OnService<IEncounterSettlement>.Of(call, asked.Owner) ?? throw new Refusal(EncounterInvalid_DataMismatch);
        if (asked is { Result: EncounterResultType.AutoWin, Summary: null })
            return AutoWin(settlement, card);
        var setUp = settlement.Open(card);

        var (result, summary, agreed) = asked.Summary is null ? GiveUp(setUp, asked.Result) : Verify(setUp, asked.Result, asked.Summary);
        settlement.Settle(card, result, summary);
        var counted = settlement.CountAs(result, summary);
        if (!setUp.IsPractice)
            call.Changes.Events.PostEvent(new EncounterCompleteData(card.TID, counted, setUp.Owner!.GetType().Name, summary?.Scores));
        call.Changes.NewCombatSeed();
        var answer = settlement.NewAnswer();
        answer.Result = counted;
        answer.Status = agreed ? None : CombatValidationFailed;
        return answer;
    }

    /// <summary>Doesn't change the combat seed, because a fight that is waiting elsewhere may still need it.</summary>
    private ProcessEncounterResultsResponseMessage AutoWin(IEncounterSettlement settlement, EncounterCardTemplate card)
    {
        var owner = (settlement as IAutoWinSettlement ?? throw new Refusal(AutoWinForbidden)).AutoWin(card);
        call.Changes.Events.PostEvent(new EncounterCompleteData(card.TID, EncounterResultType.AutoWin, owner.GetType().Name, null));
        var answer = settlement.NewAnswer();
        answer.Result = EncounterResultType.AutoWin;
        return answer;
    }

    /// <summary>Accepts a defeat without a replay, but not where wounds persist, because only a replay can determine those.</summary>
    private static (EncounterResultType, CombatSummary?, bool Agreed) GiveUp(CombatPhaseInitInfo setUp, EncounterResultType claimed)
    {
        Refusal.Unless(claimed == EncounterResultType.Loss && !setUp.HealthPersistsAcrossCombats, EncounterInvalid_DataMismatch);
        return (claimed, null, true);
    }

    private (EncounterResultType, CombatSummary?, bool Agreed) Verify(
        CombatPhaseInitInfo setUp, EncounterResultType claimed, CombatSummary report)
    {
        var records = report.ActionRecords ?? "";
        Refusal.Unless(records.Length <= MAX_RECORD_LENGTH, InvalidRequest);
        Refusal.Unless(records.AsSpan().Count(CombatActionRecord.ENTRY_DIVIDER) <= MAX_RECORDS, InvalidRequest);
        Refusal.Unless(report.Seed != 0 && report.Seed == call.Session.GetCombatSeed(), EncounterInvalid_DataMismatch);
        Refusal.Unless(HaveSameHeroes(setUp.PlayerTeam, report.PlayerTeam), EncounterInvalid_DataMismatch);

        // Changes made with the console can't be replayed. Such a report is trusted if it comes from a developer, and refused otherwise.
        if (report.CSRAdjusted)
        {
            Refusal.Unless(call.IsDeveloper, EncounterInvalid_DataMismatch);
            return (claimed, report, true);
        }

        // Battles that a tutorial has arranged can't be replayed either. Only their result is used, and only while the player is in that tutorial.
        if (report.WasArranged)
        {
            Refusal.Unless(TutorialResults.TakeArrangedBattle(call.Session, claimed.IsVictory()), EncounterInvalid_DataMismatch);
            return (claimed, null, true);
        }

        var replay = CombatSimulator.StartSimulation(setUp, records, call.Session);
        var agreed = replay.Result == claimed && replay.Summary?.AgreesWith(report) == true;
        if (!agreed)
        {
            // Log the whole report, because nothing else keeps the figures in which the client's battle was different.
            sm_log.Warning($"The replay of {setUp.EncounterCard?.name} differs from the report. It gives {replay.Result}, "
                + $"the client {claimed}: {SerializerBridge.ToJson(report)}");
        }

        return (replay.Result, replay.Summary, agreed);
    }

    /// <summary>Whether both teams have the same heroes. Those that the designer has set up aren't the player's own, nor in the report.</summary>
    private static bool HaveSameHeroes(CombatTeam? entered, CombatTeam? reported) =>
        entered is not LocalPlayerTeam || Heroes(entered).SequenceEqual(Heroes(reported));

    private static IEnumerable<(int Slot, string ID)> Heroes(CombatTeam? team) =>
        (team?.CombatantIDs ?? []).Index().Where(slot => !InventoryHelpers.IsBadInventoryID(slot.Item));
}
