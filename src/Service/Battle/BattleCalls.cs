using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Checks a reported battle by fighting it again, and settles it by its own result.</summary>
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
        if (!setUp.IsPractice)
        {
            call.Changes.Events.PostEvent(new EncounterCompleteData(
                card.TID, settlement.CountAs(result, summary), setUp.Owner!.GetType().Name, summary?.Scores));
        }
        call.Changes.NewCombatSeed();
        var answer = settlement.NewAnswer();
        (answer.Result, answer.Status) = (result, agreed ? None : CombatValidationFailed);
        return answer;
    }

    /// <summary>The seed stays: a fight that waits elsewhere may still need it.</summary>
    private ProcessEncounterResultsResponseMessage AutoWin(IEncounterSettlement settlement, EncounterCardTemplate card)
    {
        var owner = (settlement as IAutoWinSettlement ?? throw new Refusal(AutoWinForbidden)).AutoWin(card);
        call.Changes.Events.PostEvent(new EncounterCompleteData(card.TID, EncounterResultType.AutoWin, owner.GetType().Name, null));
        var answer = settlement.NewAnswer();
        answer.Result = EncounterResultType.AutoWin;
        return answer;
    }

    /// <summary>Not where wounds are kept: only a replay can tell them.</summary>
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

        // What the console has done can't be replayed: a developer is taken at his word, and nobody else.
        if (report.CSRAdjusted)
        {
            Refusal.Unless(call.IsDeveloper, EncounterInvalid_DataMismatch);
            return (claimed, report, true);
        }

        // Nor can what a lesson has arranged. Its result counts only while the player is being taught it, and nothing else that is told of it.
        if (report.WasArranged)
        {
            Refusal.Unless(TutorialResults.TakeArrangedBattle(call.Session, claimed.IsVictory()), EncounterInvalid_DataMismatch);
            return (claimed, null, true);
        }

        var replay = CombatSimulator.StartSimulation(setUp, records, call.Session);
        var agreed = replay.Result == claimed && replay.Summary?.AgreesWith(report) == true;
        if (!agreed)
            sm_log.Warning($"{claimed} replays as {replay.Result}: {setUp.EncounterCard?.name}, seed {report.Seed}, {records}");

        return (replay.Result, replay.Summary, agreed);
    }

    /// <summary>A designer's staged heroes are in nobody's roster, and so not in the report.</summary>
    private static bool HaveSameHeroes(CombatTeam? entered, CombatTeam? reported) =>
        entered is not LocalPlayerTeam || Heroes(entered).SequenceEqual(Heroes(reported));

    private static IEnumerable<(int Slot, string ID)> Heroes(CombatTeam? team) =>
        (team?.CombatantIDs ?? []).Index().Where(slot => !InventoryHelpers.IsBadInventoryID(slot.Item));
}
