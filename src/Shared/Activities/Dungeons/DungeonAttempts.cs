namespace MORV.Shared;

/// <summary>Gives the attempts of each day, and takes those that the player uses. Only for the service.</summary>
public sealed class DungeonAttempts(PlayerChanges changes)
{
    private GameSession Session => changes.Session;
    private DungeonSaveDataContainer Dungeons => Session.DungeonSaveData;

    /// <summary>A group begins with a full day's attempts. No modification can add its record, so this belongs to a full load.</summary>
    public void AddMissingGroups()
    {
        var known = Dungeons.m_dungeonGroups.Select(group => group.m_groupID).ToHashSet();
        foreach (var dungeon in TodaysDungeons().Where(dungeon => known.Add(dungeon.m_groupID)))
        {
            Dungeons.UpdateDungeon(new(dungeon.m_groupID));
            changes.Apply(dungeon.m_type!.ChangeStandardAttempts(dungeon, dungeon.GetDailyAttempts(Session)));
        }
    }

    /// <summary>Gives the day's attempts anew if that is due.</summary>
    public void Renew()
    {
        var next = Session.DungeonSettings.GetNextAttemptsReset(Session.UtcNow).ToUnixSeconds();
        BringForward(next);
        if (Session.UtcNow < Session.DungeonsResetTime)
            return;

        // An event that begins or ends today counts from the first hour.
        new ActivityUpdater(changes).Update();
        Reset(next);
    }

    /// <param name="dungeonTID">0: all.</param>
    public void Refill(int dungeonTID = tid.NULL)
    {
        foreach (var dungeon in TodaysDungeons().Where(dungeon => tid.IsNull(dungeonTID) || dungeon.TID == dungeonTID))
        {
            changes.Apply(dungeon.m_type!.ChangeStandardAttempts(dungeon, dungeon.GetDailyAttempts(Session)));
            changes.Apply(dungeon.m_type.ChangeAttemptRefreshes(dungeon, 0));
        }
    }

    /// <summary>What a new patron level adds to each day is there today already.</summary>
    /// <param name="before">Of the level until now.</param>
    public void AddPerks(VipProgressionCost before) => AddNewAttempts(dungeon => dungeon.m_type!.GetAddedDailyAttempts(Session, dungeon, before));

    /// <summary>So is what an event adds that opens to the player in the midst of a day, by the board that they have just finished.</summary>
    public void StartEvent(Action start)
    {
        var before = TodaysDungeons().ToDictionary(dungeon => dungeon.TID, dungeon => dungeon.m_type!.GetAddedDailyAttempts(Session, dungeon));
        start();
        AddNewAttempts(dungeon => before[dungeon.TID]);
    }

    /// <returns>Whether it was a bought one: those are used first.</returns>
    public bool Take(DungeonTemplate dungeon)
    {
        var isBonus = dungeon.HasBonusAttemptsAvailable(Session);
        Add(dungeon, isBonus, -1);
        return isBonus;
    }

    /// <summary>The game was ended in the middle of a dungeon's fight, which can't go on: it has cost nothing.</summary>
    public void RefundUnfinished()
    {
        if (Dungeons.m_currentEncounter is not { } encounter)
            return;
        changes.Apply(new DungeonModification_CurrentEncounter(null));
        if (!encounter.HasExpired(Session.UtcNow) && Session.Loader.LoadAsset<DungeonTemplate>(encounter.m_dungeonTID) is { m_type: not null } dungeon)
        {
            Add(dungeon, encounter.m_tookBonusAttempt, 1);
            if (dungeon.GetDifficultyLevel(encounter.m_difficultyIndex, Session.Loader)?.GetEntranceCost(Session) is { } cost)
                changes.Grant([new SKUAmount(cost.ID, cost.Amount)], AccountingHelpers.ENTER_DUNGEON);
        }
    }

    private void AddNewAttempts(Func<DungeonTemplate, int> before)
    {
        // Kinds that share their attempts among several groups get them once.
        var raised = TodaysDungeons()
            .Select(dungeon => (Dungeon: dungeon, Kind: dungeon.m_type!, Left: dungeon.m_type!.GetStandardAttemptsRemaining(dungeon, Dungeons)))
            .Select(it => (it.Dungeon, it.Kind, it.Left, Added: it.Kind.GetAddedDailyAttempts(Session, it.Dungeon) - before(it.Dungeon)))
            .Where(it => it is { Left: >= 0, Added: > 0 }).ToList();
        foreach (var (dungeon, kind, left, added) in raised)
            changes.Apply(kind.ChangeStandardAttempts(dungeon, left + added));
    }

    private void Add(DungeonTemplate dungeon, bool isBonus, int count)
    {
        if (isBonus)
        {
            var bought = dungeon.m_type!.GetBonusAttemptsRemaining(dungeon, Dungeons);
            changes.Apply(new DungeonModification_GroupBonusAttemptsRemaining(dungeon.m_groupID, bought + count));
            return;
        }

        // Tries of an event that is over stay; one that comes back after the reset is among the new ones.
        var left = dungeon.m_type!.GetStandardAttemptsRemaining(dungeon, Dungeons);
        if (count < 0 || left < dungeon.GetDailyAttempts(Session))
            changes.Apply(dungeon.m_type.ChangeStandardAttempts(dungeon, left + count));
    }

    /// <summary>The clock has been set back: the next day comes sooner, and nothing else changes.</summary>
    private void BringForward(long next)
    {
        if (ClockBounds.ClampPast(Dungeons.m_resetTimeSeconds, next) == Dungeons.m_resetTimeSeconds)
            return;
        var seen = Dungeons.m_dungeonTypeResetSeen.ToList();
        changes.Apply(new DungeonModification_ResetTime(next));
        seen.ForEach(kind => changes.Apply(new DungeonModification_ResetSeen(kind.Key, kind.Value)));
    }

    private void Reset(long next)
    {
        Refill();
        changes.Apply(new DungeonModification_ResetTime(next));
        foreach (var kind in TodaysDungeons().Select(dungeon => dungeon.m_type!.Name).Distinct().ToList())
            changes.Apply(new DungeonModification_ResetSeen(kind, false));
    }

    /// <summary>One of each group: that which is open today, if there is one. What is only announced has no tries to give.</summary>
    private IEnumerable<DungeonTemplate> TodaysDungeons() => Session.DungeonSettings.GetAllDungeonsByType<DungeonTypeData>(Session.Loader)
        .Where(dungeon => !dungeon.FutureUnlock)
        .GroupBy(dungeon => dungeon.m_groupID, (_, group) => group.MaxBy(dungeon => dungeon.ScheduleAllowsEntry(Session.UtcNow))!);
}
