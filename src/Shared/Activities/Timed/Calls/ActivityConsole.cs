namespace MORV.Shared;

/// <summary>Runs the activity, whatever its schedule says.</summary>
public sealed record CSRStartActivityRequest(int ActivityTID);

/// <summary>Keeps the activity from running.</summary>
public sealed record CSRStopActivityRequest(int ActivityTID);

/// <summary>Gives the activity back to its schedule.</summary>
public sealed record CSRClearOverrideStateRequest(int ActivityTID);

/// <summary>As if it had just begun.</summary>
public sealed record CSRResetActivityRequest(int ActivityTID);

public sealed record CSRSetActivityProgressRequest(int ActivityTID, int Progress);

public sealed record CSRAddActivityProgressRequest(int ActivityTID, int Delta);

/// <summary>Completes all levels up to this one.</summary>
public sealed record CSRSetActivityLevelRequest(int ActivityTID, int LevelIndex);

/// <summary>Moves to where a tier begins.</summary>
public sealed record CSRSetActivityTierRequest(int ActivityTID, int TierIndex);
