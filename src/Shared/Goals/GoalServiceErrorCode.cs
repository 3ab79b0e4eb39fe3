namespace MORV.Shared;

/// <summary>
/// The result of a call about goals; <c>None</c> is success. The numeric values are sent over the network, so they must not change.
/// </summary>
public enum GoalServiceErrorCode
{
    None = 0,
    MessageCorruped = 1,
    PersistFail = 2,
    NoGoalData = 3,
    NoRewardContext_DEPRECATED = 4,
    NoGoalSystem = 5,
    InvalidGoal = 6,
    GoalNotCollectable = 7,
    InvalidRewardParams = 8,
    SaveError = 9,
    ServerResponseNull = 10,
    ServerResponseCorrupt = 11,
    SystemDisabled = 12,
    AlreadyCollected = 13,
    SendError = 14,
}
