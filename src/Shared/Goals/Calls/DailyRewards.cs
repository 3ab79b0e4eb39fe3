using MORV.Shared;

namespace Platform.DailyRewards;

/// <summary>Asks whether the set of calendars has a reward waiting.</summary>
[Tagged]
public sealed class CheckRewardRequest
{
    public int m_scheduleSetTID;
}

/// <summary>Asks for the reward that is waiting.</summary>
public sealed class ClaimRewardRequest
{
    public int m_scheduleSetTID;
}

/// <summary>Begins the set anew, as if nothing had ever been claimed.</summary>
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

/// <summary>Says when the last reward was claimed.</summary>
public sealed class CSRSetScheduleLastRewardTimeRequest
{
    public int m_scheduleSetTID;
    public DateTime m_lastRewardTime;
}

/// <summary>An answer of the daily rewards.</summary>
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

    /// <summary>-1: there is no calendar.</summary>
    public int m_scheduleIndex;

    /// <summary>Of the day that is given next.</summary>
    public int m_rewardIndex;

    public DateTime m_lastRewardTime;
}

/// <summary>What was claimed, and the player's place after it.</summary>
public class ClaimRewardsResponse : RewardsResponse
{
    public int m_scheduleSetTID;
    public int m_scheduleIndex;
    public int m_rewardIndex;
    public DateTime m_lastRewardTime;
    public List<SKUAmount> m_rewards = [];
}

/// <summary>The numbers are what travels, so none may change.</summary>
public enum DailyRewardsErrorCode
{
    None, Unknown, PlayerBanned, ServerError,

    /// <summary>The game then leaves the service alone for a while.</summary>
    SystemDisabled,

    ServerResponseNull, ServerResponseCorrupt, RequestEmpty, InvalidRequest, ScheduleNotFound, SaveError, AlreadyClaimed,
}
