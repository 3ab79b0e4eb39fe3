using MORV.Shared;

namespace Platform.Goals;

/// <summary>Says which events advance a goal, by how much, and how its progress is shown.</summary>
/// <remarks>Where the player makes progress is known to its screen half.</remarks>
public abstract class ProgressCounter : PolymorphicObject
{
    public abstract Type EventType { get; }

    /// <summary>False: the counter knows the progress itself, and nothing is saved.</summary>
    public virtual bool ProgressIsPersisted => true;

    public virtual int Progress => 0;

    public virtual int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) => 0;

    /// <summary>An increment, not a total.</summary>
    public abstract int GetProgressForEvent(GoalInstance goal, EventData eventData);

    public virtual float GetDisplayPercentage(GoalInstance goal) =>
        goal.Target == 0 ? 0 : Math.Clamp((float)goal.Progress / goal.Target, 0, 1);

    /// <summary>One move can count past the target; nobody wants to read "4 of 3".</summary>
    public virtual int GetDisplayProgress(GoalInstance goal) => Math.Max(0, Math.Min(goal.Progress, goal.Target));

    public virtual int GetDisplayTarget(GoalInstance goal) => goal.Target;

    /// <summary>Values of its own for the goal's texts.</summary>
    public virtual void AddMadlibs(MadlibBlock block)
    {
    }
}

/// <summary>A counter of one class of events.</summary>
public abstract class ProgressCounterT<T> : ProgressCounter where T : EventData
{
    public sealed override Type EventType => typeof(T);

    public sealed override int GetProgressForEvent(GoalInstance goal, EventData eventData) =>
        eventData is T data ? GetProgressForEventInternal(goal, data) : 0;

    protected abstract int GetProgressForEventInternal(GoalInstance goal, T data);
}
