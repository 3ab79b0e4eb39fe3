using MORV.Shared;

namespace Platform.Goals;

/// <summary>One of the player's goals. It is in progress first, then completed, then collected.</summary>
public abstract class GoalInstance(IGoalAsset asset)
{
    public abstract string ID { get; }

    /// <summary>The goal's record in the player's container (not a copy), or null until the goal is registered.</summary>
    public IGoalSaveData? SaveData { get; private set; }

    public IGoalAsset Asset { get; private set; } = asset;

    /// <summary>The subgoals, which are registered together with this goal.</summary>
    public IReadOnlyList<GoalInstance> Subgoals { get; protected init; } = [];

    public int SubgoalCount => Subgoals.Count;

    /// <summary>The type of the events that advance the goal.</summary>
    public Type? EventType => Asset.ProgressCounter?.EventType;

    /// <summary>-1 if there is no record.</summary>
    public int Progress
    {
        get => LiveCounter?.Progress ?? SaveData?.Progress ?? -1;
        set
        {
            if (LiveCounter is null)
                SaveData?.Progress = value;
        }
    }

    public bool Collected
    {
        get => SaveData?.Collected == true;
        set => SaveData?.Collected = value;
    }

    public int Target => Asset.Target;
    public LocalizationText? Title => Asset.Title;
    public LocalizationText? Description => Asset.Description;
    public int IconTID => Asset.IconTID;
    public int DisplayProgress => Asset.ProgressCounter?.GetDisplayProgress(this) ?? 0;
    public int DisplayTarget => Asset.ProgressCounter?.GetDisplayTarget(this) ?? 0;

    /// <summary>From 0 to 1.</summary>
    public float DisplayPercentage => Asset.ProgressCounter?.GetDisplayPercentage(this) ?? 0;

    public bool IsCompleted => Progress >= Target;
    public bool RewardsCollectable => IsCompleted && !Collected;

    /// <summary>The counter, if it provides the progress itself instead of a record.</summary>
    private ProgressCounter? LiveCounter => Asset.ProgressCounter is { ProgressIsPersisted: false } counter ? counter : null;

    public void InitSaveData(IGoalSaveData? record) => SaveData = record;

    /// <summary>Reloads the asset after the player's segments have changed, because that can change its numbers.</summary>
    public void ReloadAsset() => Asset = LoadAsset() ?? Asset;

    public void OnGoalRegistered(GoalSystemState state)
    {
        foreach (var subgoal in Subgoals)
            state.RegisterGoal(subgoal, trackChanges: false);
    }

    public void OnGoalUnregistered(GoalSystemState state)
    {
        foreach (var subgoal in Subgoals)
            state.UnregisterGoal(subgoal);
    }

    public int GetInitialProgress(GoalSystemState state) => Asset.ProgressCounter?.GetInitialProgress(this, state) ?? 0;

    public int GetProgressForEvent(EventData eventData) => Asset.ProgressCounter?.GetProgressForEvent(this, eventData) ?? 0;

    public void ResetProgress(GoalSystemState state)
    {
        if (SaveData is null)
            return;
        SaveData.Progress = GetInitialProgress(state);
        SaveData.Collected = false;
        foreach (var subgoal in Subgoals)
            subgoal.ResetProgress(state);
    }

    [PublicAPI]
    public void CSRClearProgress() => SaveData?.CSRClearProgress();

    public int CountSubgoalChanges(GoalChangeEvent change) => Subgoals.Count(subgoal => change switch
    {
        GoalChangeEvent.Completed => subgoal.IsCompleted,
        GoalChangeEvent.Collected => subgoal.Collected,
        _ => false,
    });

    /// <summary>-1 if all are collected.</summary>
    public int GetFirstUncollectedSubgoalIndex()
    {
        for (var index = 0; index < SubgoalCount; index++)
        {
            if (!Subgoals[index].Collected)
                return index;
        }
        return -1;
    }

    /// <summary>The goal that a screen shows in place of this one: the current subgoal, or the goal itself once its own reward is due.</summary>
    public GoalInstance GetActiveGoal()
    {
        var index = GetFirstUncollectedSubgoalIndex();
        var countsSubgoals = Asset.ProgressCounter is SubgoalProgressCounter;
        if (index < 0 && !countsSubgoals)
            index = SubgoalCount - 1;
        if (index < 0)
            return this;

        var active = Subgoals[index].GetActiveGoal();
        return Asset.HasReward && Target < (countsSubgoals ? index + 1 : active.Target) ? this : active;
    }

    public void GetRewardDisplayInfo(EventParticipant participant, ICollection<DisplayInfo> displayInfos) =>
        Asset.GetRewardDisplayInfo(participant, displayInfos);

    public void AwardRewards(EventParticipant participant, PlayerChanges changes, string source) =>
        Asset.AwardRewards(participant, changes, source);

    protected abstract GoalInstance ConstructSubgoal(IGoalAsset asset);

    /// <returns>Null to keep the current asset.</returns>
    protected abstract IGoalAsset? LoadAsset();
}
