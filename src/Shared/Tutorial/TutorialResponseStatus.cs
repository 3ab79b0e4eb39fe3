namespace MORV.Shared;

/// <summary>The status of an answer of the tutorial service. The numbers are what travels, so none may change.</summary>
public enum TutorialResponseStatus
{
    None, CSRCommandsDisabled, InvalidRequest, NoTutorialSaveData, SaveError, AlreadyCompleted, NoSuchObject, CantStart,
    ServerResponseNull, SystemDisabled, ServerResponseCorrupt,
}

public static class TutorialResponseStatus_Extensions
{
    /// <summary>The status that tells an error handler whether to offer a retry.</summary>
    public static PlayerDataResponseStatus ToPlayerDataResponseStatus(this TutorialResponseStatus status) => status switch
    {
        TutorialResponseStatus.None => PlayerDataResponseStatus.None,
        TutorialResponseStatus.CSRCommandsDisabled or TutorialResponseStatus.SystemDisabled => PlayerDataResponseStatus.SystemDisabled,
        TutorialResponseStatus.InvalidRequest => PlayerDataResponseStatus.InvalidRequest,
        TutorialResponseStatus.SaveError => PlayerDataResponseStatus.SaveError,
        TutorialResponseStatus.NoSuchObject => PlayerDataResponseStatus.TutorialServerConfigurationError,
        TutorialResponseStatus.ServerResponseNull => PlayerDataResponseStatus.ServerResponseNull,
        TutorialResponseStatus.ServerResponseCorrupt => PlayerDataResponseStatus.ServerResponseCorrupt,
        _ => PlayerDataResponseStatus.TutorialCancelOnlyError,
    };
}
