namespace MORV.Shared;

/// <summary>A series of battles that the player may enter a few times a day.</summary>
public sealed class DungeonTemplate : TemplateObject
{
    public DungeonTypeData? m_type;

    /// <summary>Dungeons of one group share their attempts.</summary>
    public int m_groupID = -1;

    /// <summary>The further share of the rewards that a video brings, as 0.25; 0: none.</summary>
    public float m_adWatchPercentage;

    /// <summary><c>None</c>: every day.</summary>
    public DayOfWeekFlags m_scheduleWeekDays;

    // In Unix seconds; 0 or less: no bound.
    public double m_scheduleStartTime;
    public double m_scheduleEndTime;

    public bool ScheduleAllowsEntry(DateTime utcNow) =>
        (m_scheduleWeekDays == DayOfWeekFlags.None || m_scheduleWeekDays.HasFlag(utcNow.DayOfWeek.AsFlag()))
        && (m_scheduleStartTime <= 0 || utcNow >= TimeHelpers.DateTimeForUnixSeconds(m_scheduleStartTime))
        && (m_scheduleEndTime <= 0 || utcNow < TimeHelpers.DateTimeForUnixSeconds(m_scheduleEndTime));
}

/// <summary>A kind of dungeon, which knows where its attempts are counted.</summary>
public abstract class DungeonTypeData : PolymorphicObject
{
    /// <summary>Saves know the kind by it.</summary>
    public abstract string Name { get; }

    /// <summary>-1 when the player has no record of them.</summary>
    public virtual int GetStandardAttemptsRemaining(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.GetDungeonGroupSaveDataByGroupID(template.m_groupID)?.m_attemptsRemaining ?? -1;

    /// <summary>The tries that patronage and events add to those of each day.</summary>
    /// <param name="preview">A VIP level to look at in place of the player's.</param>
    public virtual int GetAddedDailyAttempts(GameSession session, DungeonTemplate template, VipProgressionCost? preview = null) => 0;
}

public sealed class RotatingDungeonData : DungeonTypeData
{
    public override string Name => "Rotating Dungeon";
}

public sealed class FactionStrongholdData : DungeonTypeData
{
    public override string Name => "Faction Stronghold";
}

public sealed class HeroArenaData : DungeonTypeData
{
    public override string Name => "Hero Arena";

    public override int GetStandardAttemptsRemaining(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.m_heroArenaAttemptsRemaining;
}

public sealed class BossBattleData : DungeonTypeData
{
    public override string Name => "Boss Battle";

    public override int GetStandardAttemptsRemaining(DungeonTemplate template, DungeonSaveDataContainer dungeons) =>
        dungeons.m_bossBattleAttemptsRemaining;
}
