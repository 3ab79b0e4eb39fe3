using Platform.Patch;

/// <summary>
/// From <see cref="Initialize"/> to <see cref="CheckForGDSUpdateOnWeb"/> the requests; from <see cref="Initializing"/> on their
/// steps.
/// </summary>
public enum PatcherProcessState
{
    Uninitialized,

    /// <summary>What comes with the game is damaged: every request is refused.</summary>
    Dead,

    /// <summary>A step is running.</summary>
    ReturnToReady,

    Ready,
    Initialize,
    LoadPlayerBundles,
    CheckForPatchOnWeb,
    DownloadPatchedBundles,
    CheckForGDSUpdateOnWeb,
    Locked,
    Initializing,
    LoadingPlayerBundles,
    CheckingForPatchOnWeb,
    DownloadingPatchedBundles,
    CheckingForGDSUpdateOnWeb,
}

public enum PatcherEndState
{
    Unknown,
    BundleManifestNotValid,
    PlayerBundlesIncorrect,
    SuccessfulUpdatesButBundlesStillOutOfDate,
    PatchingComplete,
    ClientOutOfDate,
}

/// <summary>How a batch of downloads stands.</summary>
/// <param name="OverallProgress">0 to 1.</param>
public sealed record PatchEventArgs(
    DownloadEvent Event, bool RequiresProgressBar, long TotalDownloadBytes, float OverallProgress,
    PatcherEndState EndState = PatcherEndState.Unknown);
