namespace MORV.Shared;

/// <summary>The status of a response from the tutorial service. The numbers are sent over the wire, so they must not change.</summary>
public enum TutorialResponseStatus
{
    None, CSRCommandsDisabled, InvalidRequest, NoTutorialSaveData, SaveError, AlreadyCompleted, NoSuchObject, CantStart,

    // Set by the game itself, not by the service.
    ServerResponseNull, SystemDisabled, ServerResponseCorrupt, SendFailed,
}

public static class TutorialResponseStatus_Extensions
{
    /// <summary>
    /// Returns the status by which an error handler decides whether to offer a retry. Unknown numbers, from a newer service, allow one.
    /// </summary>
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
