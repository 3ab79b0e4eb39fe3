using MORV.Shared;

namespace Platform.DailyRewards;

/// <summary>Asks whether the set of calendars has a reward to claim.</summary>
[Tagged]
public sealed class CheckRewardRequest
{
    public int m_scheduleSetTID;
}

/// <summary>Claims the next reward.</summary>
public sealed class ClaimRewardRequest
{
    public int m_scheduleSetTID;
}

/// <summary>Restarts the set, as if nothing had ever been claimed.</summary>
public sealed class ResetScheduleRequest
{
    public int m_scheduleSetTID;
}

/// <summary>Moves the player to a day of a calendar.</summary>
public sealed class CSRSetScheduleLocationRequest
{
    public int m_scheduleSetTID;
    public int m_scheduleIndex;
    public int m_rewardIndex;
}

/// <summary>Sets when the last reward was claimed.</summary>
public sealed class CSRSetScheduleLastRewardTimeRequest
{
    public int m_scheduleSetTID;
    public DateTime m_lastRewardTime;
}

/// <summary>A response of the daily rewards service.</summary>
[Tagged]
public class RewardsResponse : IRefusable
{
    public DailyRewardsErrorCode m_errorCode;
    public int m_statusCode;
    public string m_statusMessage = "";

    Enum? IRefusable.RefusedWith => m_errorCode == DailyRewardsErrorCode.None ? null : m_errorCode;

    void IRefusable.Refuse(Enum code) => m_errorCode = code switch
    {
        DailyRewardsErrorCode own => own,
        PlayerDataResponseStatus.InvalidRequest => DailyRewardsErrorCode.InvalidRequest,
        _ => DailyRewardsErrorCode.ServerError,
    };
}

public class CheckRewardResponse : RewardsResponse
{
    public bool m_hasRewards;

    /// <summary>-1 if there is no calendar.</summary>
    public int m_scheduleIndex;

    /// <summary>The index of the next day to be rewarded.</summary>
    public int m_rewardIndex;

    public DateTime m_lastRewardTime;
}

/// <summary>The claimed rewards, and the player's new place in the calendars.</summary>
public class ClaimRewardsResponse : RewardsResponse
{
    public int m_scheduleSetTID;
    public int m_scheduleIndex;
    public int m_rewardIndex;
    public DateTime m_lastRewardTime;
    public List<SKUAmount> m_rewards = [];
}

/// <summary>The numeric values are sent over the network, so they must not change.</summary>
public enum DailyRewardsErrorCode
{
    None, Unknown, PlayerBanned, ServerError,

    /// <summary>Makes the game stop calling the service for a while.</summary>
    SystemDisabled,

    ServerResponseNull, ServerResponseCorrupt, RequestEmpty, InvalidRequest, ScheduleNotFound, SaveError, AlreadyClaimed,
}
