using MORV.Shared;

namespace Platform.Goals;

/// <summary>One goal of the player: in progress, then complete, then collected.</summary>
public abstract class GoalInstance(IGoalAsset asset)
{
    public abstract string ID { get; }

    /// <summary>The record in the player's container itself; null until the goal is registered.</summary>
    public IGoalSaveData? SaveData { get; private set; }

    public IGoalAsset Asset { get; private set; } = asset;

    /// <summary>They are registered together with this one.</summary>
    public IReadOnlyList<GoalInstance> Subgoals { get; protected init; } = [];

    public int SubgoalCount => Subgoals.Count;

    /// <summary>The class of the events that advance it.</summary>
    public Type? EventType => Asset.ProgressCounter?.EventType;

    /// <summary>-1 without a record.</summary>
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

    /// <summary>A counter that knows the progress itself.</summary>
    private ProgressCounter? LiveCounter => Asset.ProgressCounter is { ProgressIsPersisted: false } counter ? counter : null;

    public void InitSaveData(IGoalSaveData? record) => SaveData = record;

    /// <summary>After the player's segments have changed: its numbers may be others now.</summary>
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
        (SaveData.Progress, SaveData.Collected) = (GetInitialProgress(state), false);
        foreach (var subgoal in Subgoals)
            subgoal.ResetProgress(state);
    }

    public void CSRClearProgress() => SaveData?.CSRClearProgress();

    public int CountSubgoalChanges(GoalChangeEvent change) => Subgoals.Count(subgoal => change switch
    {
        GoalChangeEvent.Completed => subgoal.IsCompleted,
        GoalChangeEvent.Collected => subgoal.Collected,
        _ => false,
    });

    /// <summary>-1: all are collected.</summary>
    public int GetFirstUncollectedSubgoalIndex()
    {
        for (var index = 0; index < SubgoalCount; index++)
        {
            if (!Subgoals[index].Collected)
                return index;
        }
        return -1;
    }

    /// <summary>What a screen shows in its place: the subgoal to work on, or the goal itself once its own reward is due.</summary>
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

    /// <returns>Null: it stays as it is.</returns>
    protected abstract IGoalAsset? LoadAsset();
}
