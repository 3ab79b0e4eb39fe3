namespace MORV.Shared;

/// <summary>The status of an answer of the tutorial service. The numbers are what travels, so none may change.</summary>
public enum TutorialResponseStatus
{
    None, CSRCommandsDisabled, InvalidRequest, NoTutorialSaveData, SaveError, AlreadyCompleted, NoSuchObject, CantStart,

    // The game itself sets these.
    ServerResponseNull, SystemDisabled, ServerResponseCorrupt, SendFailed,
}

public static class TutorialResponseStatus_Extensions
{
    /// <summary>The status that tells an error handler whether to offer a retry. A number from a newer service may go away by itself.</summary>
    public static PlayerDataResponseStatus ToPlayerDataResponseStatus(this TutorialResponseStatus status) => status switch
    {
        TutorialResponseStatus.None => PlayerDataResponseStatus.None,
        TutorialResponseStatus.CSRCommandsDisabled or TutorialResponseStatus.SystemDisabled => PlayerDataResponseStatus.SystemDisabled,
        TutorialResponseStatus.InvalidRequest => PlayerDataResponseStatus.InvalidRequest,
        TutorialResponseStatus.NoTutorialSaveData or TutorialResponseStatus.AlreadyCompleted or TutorialResponseStatus.CantStart =>
            PlayerDataResponseStatus.TutorialCancelOnlyError,
        TutorialResponseStatus.SaveError => PlayerDataResponseStatus.SaveError,
        TutorialResponseStatus.NoSuchObject => PlayerDataResponseStatus.TutorialServerConfigurationError,
        TutorialResponseStatus.ServerResponseNull => PlayerDataResponseStatus.ServerResponseNull,
        TutorialResponseStatus.ServerResponseCorrupt => PlayerDataResponseStatus.ServerResponseCorrupt,
        TutorialResponseStatus.SendFailed => PlayerDataResponseStatus.SendError,
        _ => PlayerDataResponseStatus.TutorialRetryableError,
    };
}
