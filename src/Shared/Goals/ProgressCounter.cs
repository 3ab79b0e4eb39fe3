using MORV.Shared;

namespace Platform.Goals;

/// <summary>Determines which events advance a goal and by how much, and how its progress is shown.</summary>
/// <remarks>The client's half of a counter knows where players can make progress.</remarks>
public abstract class ProgressCounter : PolymorphicObject
{
    public abstract Type EventType { get; }

    /// <summary>False if the counter provides the progress itself, so that nothing is saved.</summary>
    public virtual bool ProgressIsPersisted => true;

    public virtual int Progress => 0;

    public virtual int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) => 0;

    /// <summary>Returns the increment, not the total.</summary>
    public abstract int GetProgressForEvent(GoalInstance goal, EventData eventData);

    public virtual float GetDisplayPercentage(GoalInstance goal) =>
        goal.Target == 0 ? 0 : Math.Clamp((float)goal.Progress / goal.Target, 0, 1);

    /// <summary>A goal without a record counts as not begun.</summary>
    public virtual int GetDisplayProgress(GoalInstance goal) => Math.Max(0, goal.Progress);

    public virtual int GetDisplayTarget(GoalInstance goal) => goal.Target;

    /// <summary>Adds the counter's own values for the goal's texts.</summary>
    public virtual void AddMadlibs(MadlibBlock block)
    {
    }
}

/// <summary>A counter for one type of event.</summary>
public abstract class ProgressCounterT<T> : ProgressCounter where T : EventData
{
    public sealed override Type EventType => typeof(T);

    public sealed override int GetProgressForEvent(GoalInstance goal, EventData eventData) =>
        eventData is T data ? GetProgressForEventInternal(goal, data) : 0;

    protected abstract int GetProgressForEventInternal(GoalInstance goal, T data);
}
