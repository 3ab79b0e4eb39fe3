namespace MORV.Shared;

/// <summary>The status of an answer from the activity service. The numeric values are transmitted, so they must never change.</summary>
public enum ActivityErrorCode
{
    None, MessageCorrupted, NoActivityState, InvalidActivity, InvalidCreateParams, ActivityNotActive, ActivityFailedRequirements,
    SaveError, ServerResponseNull, ServerResponseCorrupt, SaveDataLoadFailed, SystemDisabled, GameError, SendError,
    ActivityDataConfigurationError, WrongActivityType, CantAfford, ActivitySessionAlreadyOpen, NoOpenActivitySession_DEPRECATED,
}

/// <summary>The error of a call about an activity.</summary>
/// <param name="GameErrorCode">A <see cref="PlayerDataResponseStatus"/>, if the other code is <see cref="ActivityErrorCode.GameError"/>.</param>
public readonly record struct ActivityError(ActivityErrorCode ActivityErrorCode, int GameErrorCode = ActivityError.INVALID_GAME_ERROR_CODE)
{
    public const int INVALID_GAME_ERROR_CODE = -1;
}

public static class ActivityErrorCode_Extension
{
    /// <summary>Returns the status by which error handlers decide whether to offer a retry.</summary>
    public static PlayerDataResponseStatus ToPlayerDataResponseStatus(this ActivityErrorCode code) => code switch
    {
        ActivityErrorCode.None => PlayerDataResponseStatus.None,
        ActivityErrorCode.NoActivityState or ActivityErrorCode.InvalidActivity or ActivityErrorCode.InvalidCreateParams =>
            PlayerDataResponseStatus.ActivityServerConfigurationError,
        ActivityErrorCode.SaveError or ActivityErrorCode.SaveDataLoadFailed or < 0 or > ActivityErrorCode.SendError =>
            PlayerDataResponseStatus.ActivityRetryableError,
        _ => PlayerDataResponseStatus.ActivityCancelOnlyError,
    };
}
