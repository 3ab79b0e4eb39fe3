using Platform.Patch;

/// <summary>
/// The patcher's state. The values from <see cref="Initialize"/> to <see cref="CheckForGDSUpdateOnWeb"/> are requests. The values
/// after them never occur: while a request is carried out, the state is <see cref="ReturnToReady"/>.
/// </summary>
public enum PatcherProcessState
{
    Uninitialized,

    /// <summary>The shipped content is damaged, so all requests are refused.</summary>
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

/// <summary>The progress of a batch of downloads.</summary>
/// <param name="OverallProgress">From 0 to 1.</param>
public sealed record PatchEventArgs(
    DownloadEvent Event, bool RequiresProgressBar, long TotalDownloadBytes, float OverallProgress,
    PatcherEndState EndState = PatcherEndState.Unknown);
