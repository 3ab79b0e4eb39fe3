using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>A dungeon level that the player may enter now. This is what the fight and the automatic win have in common.</summary>
internal sealed class DungeonVisit
{
    private readonly Call m_call;

    private DungeonVisit(Call call, DungeonTemplate dungeon, int difficultyIndex, DungeonDifficultyLevelTemplate level)
    {
        m_call = call;
        Dungeon = dungeon;
        DifficultyIndex = difficultyIndex;
        Level = level;
    }

    public DungeonTemplate Dungeon { get; }
    public int DifficultyIndex { get; }
    public DungeonDifficultyLevelTemplate Level { get; }

    private GameSession Session => m_call.Session;

    /// <summary>Refuses the call unless the dungeon and the level are open to the player, and an attempt is left.</summary>
    /// <param name="anyDay">Whether to ignore the dungeon's schedule, for developers.</param>
    public static DungeonVisit Open(Call call, int dungeonTID, int difficultyIndex, bool anyDay = false)
    {
        var session = call.Session;
        var now = call.UtcNow;
        new DungeonAttempts(call.Changes).Renew();
        var dungeon = Find(call, dungeonTID);
        var level = dungeon.GetDifficultyLevel(difficultyIndex, session.Loader) ?? throw new Refusal(InvalidDifficultyLevel);
        var isAllOpen = anyDay || session.DungeonSaveData.CSRAreAllDungeonsEnabled;
        Refusal.Unless(dungeon.IsUnlocked(session), DungeonLocked);
        Refusal.Unless(isAllOpen || dungeon.EntryAllowed(session, now),
            dungeon.ScheduleAllowsEntry(now - session.DungeonSettings.ScheduleGracePeriod) ? DungeonRecentlyClosed : DungeonBlockedBySchedule);
        Refusal.Unless(session.IsDungeonDifficultyLevelUnlocked(dungeon, difficultyIndex), DifficultyLevelLocked);
        Refusal.Unless(
            dungeon.HasBonusAttemptsAvailable(session) || session.GetStandardAttemptsRemainingForDungeon(dungeon) > 0, AttemptsExhausted);
        return new(call, dungeon, difficultyIndex, level);
    }

    /// <summary>Finds a dungeon, and refuses one that the game's settings don't list.</summary>
    public static DungeonTemplate Find(Call call, int dungeonTID) =>
        call.Session.DungeonSettings.Dungeons.Contains(dungeonTID)
            ? call.Session.Loader.LoadAsset<DungeonTemplate>(dungeonTID) ?? throw new Refusal(NoDungeon)
            : throw new Refusal(InvalidDungeon);

    /// <summary>Uses up an attempt, and charges the price of the level.</summary>
    /// <returns>Whether the attempt was a bought one.</returns>
    public bool Pay()
    {
        if (Level.GetEntranceCost(Session) is { Amount: > 0 } cost)
            Refusal.IfError(m_call.Changes.Charge([cost], AccountingHelpers.ENTER_DUNGEON));
        return new DungeonAttempts(m_call.Changes).Take(Dungeon);
    }
}
