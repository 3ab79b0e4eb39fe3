using MORV.Shared;

namespace Platform.PeriodicRewards;

/// <summary>Decides when a set of calendars gives its next reward, and which one. Only used by the service.</summary>
public abstract class ScheduleEvaluator : PolymorphicObject
{
    public abstract bool CanReward(RewardScheduleSet? set, EventParticipant? participant);

    /// <summary>Adds the next reward to those of the participant's <see cref="ServerDayEventData"/>, and advances the player's place.</summary>
    /// <remarks>The caller has to check whether a reward is due.</remarks>
    public abstract void GetRewards(RewardScheduleSet? set, EventParticipant? participant);
}

/// <summary>A player's place in each set of calendars, by the set's template.</summary>
public interface IRewardsPlayerData
{
    int GetLastScheduleIndex(int setTID);

    void SetLastScheduleIndex(int setTID, int index);

    /// <summary>The index of the next day to be rewarded.</summary>
    int GetLastRewardIndex(int setTID);

    void SetLastRewardIndex(int setTID, int index);

    DateTime GetLastRewardTime(int setTID);

    void SetLastRewardTime(int setTID, DateTime time);

    [PublicAPI]
    void Reset(int setTID);

    int GetBonusLevel();
}

/// <summary>The input of an evaluator.</summary>
public sealed class ServerDayEventData(IRewardsPlayerData playerData, DateTime utcNow) : EventData
{
    public IRewardsPlayerData PlayerData => playerData;

    public DateTime UtcNow => utcNow;

    /// <summary>Receives the granted rewards; if null, nothing is granted.</summary>
    public List<SKUAmount>? Rewards { get; init; } = [];

    /// <summary>The UTC time of day at which a new reward day begins.</summary>
    public TimeSpan RewardDayResetTime { get; init; }

    /// <summary>Returns when the reward day that contains a time began.</summary>
    public DateTime GetLastRewardDayResetTime(DateTime time)
    {
        var reset = time.Date + RewardDayResetTime;
        if (time >= reset)
            return reset;
        // A player who has never received anything has the earliest possible time, from which no day can be subtracted.
        return time.Date == DateTime.MinValue.Date ? DateTime.MinValue : reset.AddDays(-1);
    }
}
