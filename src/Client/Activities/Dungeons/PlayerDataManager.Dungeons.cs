using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

// The dungeons: entering one, buying an attempt, and the daily reset.
public sealed partial class PlayerDataManager
{
    private const int DUNGEON_UPDATE_TIME = 2;
    private const float CHECK_FOR_DUNGEON_UPDATES_TIME = 15;
    private const string DUNGEON_POLL = "CheckForDungeonDailyAttemptsUpdatesPoll";

    /// <summary>Enters a dungeon's battle. Does nothing for other battles.</summary>
    /// <param name="onComplete">Called after a failure too.</param>
    public void EnterDungeonDifficultyLevel(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus>? onComplete, NetworkErrorHandler errorHandler)
    {
        if (initInfo.Owner is not DungeonEncounterOwner owner)
            return;

        var message = new EnterDungeonDifficultyLevelRequestMessage
        {
            DungeonTID = owner.DungeonTID,
            DifficultyLevel = owner.DifficultyIndex,
            Team = [.. initInfo.PlayerTeam?.CombatantIDs ?? []],
            EnforceSchedule = Session.Switches.CSREnforceDungeonSchedule,
            CSRRuneSetTID = Session.Switches.CSRRuneSetTID,
        };
        RequestAndApply<EnterDungeonDifficultyLevelResponseMessage>(
            DUNGEON_SERVICE, nameof(EnterDungeonDifficultyLevel), message, errorHandler, answer =>
        {
            owner.InitEncounterSaveData(answer.DungeonEncounter);
            onComplete?.Invoke(initInfo, None);
        }, status => onComplete?.Invoke(initInfo, status), onNotSent: () => onComplete?.Invoke(initInfo, SendError));
    }

    public void PurchaseDungeonBonusAttempt(
        int dungeonTID, Action<InventoryModifyingResponseMessage>? onSuccess, NetworkErrorHandler errorHandler) =>
        RequestAndApply(DUNGEON_SERVICE, nameof(PurchaseDungeonBonusAttempt),
            new PurchaseDungeonBonusAttemptRequestMessage { DungeonTID = dungeonTID }, errorHandler, onSuccess);

    public void StartDungeonAttemptPoll() => StartPoll(new(
        DUNGEON_UPDATE_TIME, DUNGEON_POLL, DungeonAttemptsPollHandler, ShouldSendDungeonAttemptPoll, triggerImmediately: true));

    [PublicAPI]
    public void StopDungeonAttemptPoll() => StopPoll(DUNGEON_POLL);

    public void RestartDungeonAttemptPoll() => StartDungeonAttemptPoll();

    /// <summary>Polls from shortly before the daily reset until the service has performed it, but only if its time is known.</summary>
    public static bool ShouldSendDungeonAttemptPoll() => SaveDataManager.Instance.IsReady
        && Session.DungeonSaveData.DungeonsResetTimeSeconds != 0
        && (Session.SecondsUntilDungeonsReset < CHECK_FOR_DUNGEON_UPDATES_TIME
            || ClockBounds.IsAhead(Session.DungeonsResetTime, Session.DungeonSettings.GetNextAttemptsReset(Session.UtcNow)));

    /// <summary>Applies the answer, whatever its status.</summary>
    public bool DungeonAttemptsPollHandler(object? request, object? response)
    {
        if (response is InventoryModifyingResponseMessage changes)
            UpdateCache("CheckForDungeonDailyAttemptsUpdates", changes);
        else
            ServiceManager.LogError(SendError, "Error sending CheckForDungeonDailyAttemptsUpdate Message to server", DUNGEON_POLL);
        return response is InventoryModifyingResponseMessage;
    }

    [StartsWithGame]
    private void AddDungeonAttemptPoll() => OnPollsStart += RestartDungeonAttemptPoll;
}
