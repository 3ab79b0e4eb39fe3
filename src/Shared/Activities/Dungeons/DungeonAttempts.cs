namespace MORV.Shared;

/// <summary>Grants the daily attempts, and takes those that the player uses. Only the service uses this class.</summary>
public sealed class DungeonAttempts(PlayerChanges changes)
{
    private GameSession Session => changes.Session;
    private DungeonSaveDataContainer Dungeons => Session.DungeonSaveData;

    /// <summary>Gives new groups a full day's attempts. No modification can add a group's record, so call this only as part of a full load.</summary>
    public void AddMissingGroups()
    {
        var known = Dungeons.DungeonGroups.Select(group => group.GroupID).ToHashSet();
        foreach (var dungeon in TodaysDungeons().Where(dungeon => known.Add(dungeon.GroupID)))
        {
            Dungeons.UpdateDungeon(new(dungeon.GroupID));
            changes.Apply(dungeon.Type!.ChangeStandardAttempts(dungeon, dungeon.GetDailyAttempts(Session)));
        }
    }

    /// <summary>Restores the daily attempts if that is due.</summary>
    public void Renew()
    {
        var next = Session.DungeonSettings.GetNextAttemptsReset(Session.UtcNow).ToUnixSeconds();
        BringForward(next);
        if (Session.UtcNow < Session.DungeonsResetTime)
            return;

        // Update the events first, so that one that begins or ends today counts from the first hour.
        new ActivityUpdater(changes).Update();
        Reset(next);
    }

    /// <param name="groupID">The dungeons of a group share their attempts. Null for all groups.</param>
    public void Refill(int? groupID = null)
    {
        foreach (var dungeon in TodaysDungeons().Where(dungeon => groupID is null || dungeon.GroupID == groupID))
        {
            changes.Apply(dungeon.Type!.ChangeStandardAttempts(dungeon, dungeon.GetDailyAttempts(Session)));
            changes.Apply(dungeon.Type.ChangeAttemptRefreshes(dungeon, 0));
        }
    }

    /// <summary>Adds the extra attempts of a new VIP level right away, and not only from the next day on.</summary>
    /// <param name="before">The perks of the level until now.</param>
    public void AddPerks(VipProgressionCost before) => AddNewAttempts(dungeon => dungeon.Type!.GetAddedDailyAttempts(Session, dungeon, before));

    /// <summary>Starts an event and adds its extra attempts right away. Finishing a board can open an event in the middle of a day.</summary>
    public void StartEvent(Action start)
    {
        var before = TodaysDungeons().ToDictionary(dungeon => dungeon.TID, dungeon => dungeon.Type!.GetAddedDailyAttempts(Session, dungeon));
        start();
        AddNewAttempts(dungeon => before[dungeon.TID]);
    }

    /// <returns>Whether it was a bought attempt. Those are used first.</returns>
    public bool Take(DungeonTemplate dungeon)
    {
        var isBonus = dungeon.HasBonusAttemptsAvailable(Session);
        Add(dungeon, isBonus, -1);
        return isBonus;
    }

    /// <summary>Refunds a dungeon battle during which the game was closed, because it can't be continued.</summary>
    public void RefundUnfinished()
    {
        if (Dungeons.CurrentEncounter is not { } encounter)
            return;
        changes.Apply(new DungeonModification_CurrentEncounter(null));
        if (!encounter.HasExpired(Session.UtcNow) && Session.Loader.LoadAsset<DungeonTemplate>(encounter.m_dungeonTID) is { Type: not null } dungeon)
        {
            Add(dungeon, encounter.m_tookBonusAttempt, 1);
            if (dungeon.GetDifficultyLevel(encounter.m_difficultyIndex, Session.Loader)?.GetEntranceCost(Session) is { } cost)
                changes.Grant([new SKUAmount(cost.ID, cost.Amount)], AccountingHelpers.ENTER_DUNGEON);
        }
    }

    private void AddNewAttempts(Func<DungeonTemplate, int> before)
    {
        // Collect them before any change: some kinds share their attempts among several groups, and must get the new ones only once.
        var raised = TodaysDungeons()
            .Select(dungeon => (Dungeon: dungeon, Kind: dungeon.Type!, Left: dungeon.Type!.GetStandardAttemptsRemaining(dungeon, Dungeons)))
            .Select(it => (it.Dungeon, it.Kind, it.Left, Added: it.Kind.GetAddedDailyAttempts(Session, it.Dungeon) - before(it.Dungeon)))
            .Where(it => it is { Left: >= 0, Added: > 0 }).ToList();
        foreach (var (dungeon, kind, left, added) in raised)
            changes.Apply(kind.ChangeStandardAttempts(dungeon, left + added));
    }

    private void Add(DungeonTemplate dungeon, bool isBonus, int count)
    {
        if (isBonus)
        {
            var bought = dungeon.Type!.GetBonusAttemptsRemaining(dungeon, Dungeons);
            changes.Apply(new DungeonModification_GroupBonusAttemptsRemaining(dungeon.GroupID, bought + count));
            return;
        }

        // Don't refund beyond the daily number: after a reset, the attempt is among the new ones. Attempts left from a past event are kept.
        var left = dungeon.Type!.GetStandardAttemptsRemaining(dungeon, Dungeons);
        if (count < 0 || left < dungeon.GetDailyAttempts(Session))
            changes.Apply(dungeon.Type.ChangeStandardAttempts(dungeon, left + count));
    }

    /// <summary>Brings the next reset forward if the clock has been set back. Nothing else changes.</summary>
    private void BringForward(long next)
    {
        if (ClockBounds.ClampPast(Dungeons.DungeonsResetTimeSeconds, next) == Dungeons.DungeonsResetTimeSeconds)
            return;
        var seen = Dungeons.m_dungeonTypeResetSeen.ToList();
        changes.Apply(new DungeonModification_ResetTime(next));
        seen.ForEach(kind => changes.Apply(new DungeonModification_ResetSeen(kind.Key, kind.Value)));
    }

    private void Reset(long next)
    {
        Refill();
        changes.Apply(new DungeonModification_ResetTime(next));
        foreach (var kind in TodaysDungeons().Select(dungeon => dungeon.Type!.Name).Distinct().ToList())
            changes.Apply(new DungeonModification_ResetSeen(kind, false));
    }

    /// <summary>Returns one dungeon per group, if possible the one that is open today. Dungeons that are only announced have no attempts.</summary>
    private IEnumerable<DungeonTemplate> TodaysDungeons() => Session.DungeonSettings.GetAllDungeonsByType<DungeonTypeData>(Session.Loader)
        .Where(dungeon => !dungeon.FutureUnlock)
        .GroupBy(dungeon => dungeon.GroupID, (_, group) => group.MaxBy(dungeon => dungeon.ScheduleAllowsEntry(Session.UtcNow))!);
}
