namespace MORV.Shared;

/// <summary>Runs the activity, whatever its schedule says.</summary>
public sealed record CSRStartActivityRequest(int ActivityTID);

/// <summary>Stops the activity, whatever its schedule says.</summary>
public sealed record CSRStopActivityRequest(int ActivityTID);

/// <summary>Lets the activity follow its schedule again.</summary>
public sealed record CSRClearOverrideStateRequest(int ActivityTID);

/// <summary>Resets the activity as if it had just started.</summary>
public sealed record CSRResetActivityRequest(int ActivityTID);

public sealed record CSRSetActivityProgressRequest(int ActivityTID, int Progress);

public sealed record CSRAddActivityProgressRequest(int ActivityTID, int Delta);

/// <summary>Completes all levels up to and including this one.</summary>
public sealed record CSRSetActivityLevelRequest(int ActivityTID, int LevelIndex);

/// <summary>Sets the progress to the beginning of a tier.</summary>
public sealed record CSRSetActivityTierRequest(int ActivityTID, int TierIndex);
