using MORV.Shared;

namespace Platform.PeriodicRewards;

/// <summary>Decides when a set of calendars gives its next reward, and which. Only the service asks it.</summary>
public abstract class ScheduleEvaluator : PolymorphicObject
{
    public abstract bool CanReward(RewardScheduleSet? set, EventParticipant? participant);

    /// <summary>Adds what is next to the rewards of the participant's <see cref="ServerDayEventData"/>, and moves the player on.</summary>
    /// <remarks>Whether anything is due is the caller's question.</remarks>
    public abstract void GetRewards(RewardScheduleSet? set, EventParticipant? participant);
}

/// <summary>A player's place in each set of calendars, by the set's template.</summary>
public interface IRewardsPlayerData
{
    int GetLastScheduleIndex(int setTID);

    void SetLastScheduleIndex(int setTID, int index);

    /// <summary>Of the day that is given next.</summary>
    int GetLastRewardIndex(int setTID);

    void SetLastRewardIndex(int setTID, int index);

    DateTime GetLastRewardTime(int setTID);

    void SetLastRewardTime(int setTID, DateTime time);

    void Reset(int setTID);

    int GetBonusLevel();
}

/// <summary>What an evaluator works with.</summary>
public sealed class ServerDayEventData(IRewardsPlayerData playerData, DateTime utcNow) : EventData
{
    public IRewardsPlayerData PlayerData => playerData;

    public DateTime UtcNow => utcNow;

    /// <summary>Takes what is granted; null: nothing is.</summary>
    public List<SKUAmount>? Rewards { get; init; } = [];

    /// <summary>The time of day, by UTC, at which a new day of rewards begins.</summary>
    public TimeSpan RewardDayResetTime { get; init; }

    /// <summary>When the day of rewards began to which that moment belongs.</summary>
    public DateTime GetLastRewardDayResetTime(DateTime time)
    {
        var reset = time.Date + RewardDayResetTime;
        if (time >= reset)
            return reset;
        // The time of a player who has never got anything is the earliest there is.
        return time.Date == DateTime.MinValue.Date ? DateTime.MinValue : reset.AddDays(-1);
    }
}
