using MORV.Shared;

namespace Platform.Goals;

/// <summary>One goal of the player: in progress, then complete, then collected.</summary>
public abstract class GoalInstance(IGoalAsset asset)
{
    public abstract string ID { get; }

    /// <summary>The record in the player's container itself; null until the goal is registered.</summary>
    public IGoalSaveData? SaveData { get; private set; }

    public IGoalAsset Asset => asset;

    /// <summary>The class of the events that advance it.</summary>
    public Type? EventType => asset.ProgressCounter?.EventType;

    /// <summary>-1 without a record.</summary>
    public int Progress
    {
        get => SaveData?.Progress ?? -1;
        set => SaveData?.Progress = value;
    }

    public bool Collected
    {
        get => SaveData?.Collected == true;
        set => SaveData?.Collected = value;
    }

    public int Target => asset.Target;
    public LocalizationText? Title => asset.Title;
    public LocalizationText? Description => asset.Description;
    public int IconTID => asset.IconTID;
    public int DisplayProgress => asset.ProgressCounter?.GetDisplayProgress(this) ?? 0;
    public int DisplayTarget => asset.ProgressCounter?.GetDisplayTarget(this) ?? 0;

    /// <summary>From 0 to 1.</summary>
    public float DisplayPercentage => asset.ProgressCounter?.GetDisplayPercentage(this) ?? 0;

    public bool IsCompleted => Progress >= Target;
    public bool RewardsCollectable => IsCompleted && !Collected;

    public void InitSaveData(IGoalSaveData? record) => SaveData = record;

    public int GetInitialProgress(GoalSystemState state) => asset.ProgressCounter?.GetInitialProgress(this, state) ?? 0;

    public int GetProgressForEvent(EventData eventData) => asset.ProgressCounter?.GetProgressForEvent(this, eventData) ?? 0;

    public void ResetProgress(GoalSystemState state) => (Progress, Collected) = (GetInitialProgress(state), false);

    public void GetRewardDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos) =>
        asset.GetRewardDisplayInfo(participant, displayInfos);
}
