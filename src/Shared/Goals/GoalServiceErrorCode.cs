namespace MORV.Shared;

/// <summary>How a call about goals ended: <c>None</c> is success. The numbers are what travels, so none may change.</summary>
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
