namespace MORV.Shared;

/// <summary>One change to the player's timed activities.</summary>
[Tagged]
public abstract record ActivityModification(int ActivityTID)
{
    public virtual bool IsValid => ActivityTID != tid.NULL;

    public abstract void ApplyModification(ClientActivityState state);
}

/// <summary>All changes that one answer makes to the timed activities.</summary>
public sealed class ActivityModifications(params IEnumerable<ActivityModification> modifications)
{
    private readonly List<ActivityModification> m_modifications = [.. modifications];

    public ActivityModifications() : this([]) { }

    public IReadOnlyList<ActivityModification> Modifications => m_modifications;

    [PublicAPI] public bool HasModifications => m_modifications.Count > 0;

    public void Add(ActivityModification modification) => m_modifications.Add(modification);

    public void Apply(ClientActivityState state)
    {
        foreach (var mod in m_modifications.Where(mod => mod?.IsValid == true))
            mod.ApplyModification(state);
    }
}

/// <summary>Adds the record of a new activity, which isn't running yet.</summary>
public sealed record ActivityModification_NewActivityData(int ActivityTID) : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ClientActivityState state) => state.ApplyNewActivityData(this);
}

/// <param name="EndTime">Unix seconds.</param>
public sealed record ActivityModification_StartActivity(int ActivityTID, long EndTime) : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ClientActivityState state) => state.ApplyStartActivity(this);
}

public sealed record ActivityModification_EndActivity(int ActivityTID) : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ClientActivityState state) => state.ApplyEndActivity(this);
}

public sealed record ActivityModification_UpdateProgress(int ActivityTID, bool Completed, int Progress) : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ClientActivityState state) => state.ApplyUpdateProgress(this);
}

public sealed record ActivityModification_UpdateLastReward(int ActivityTID, int LastSeenProgress, int LastRewardIndex)
    : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ClientActivityState state) => state.ApplyUpdateLastReward(this);
}

public sealed record ActivityModification_SetCSROverrideState(int ActivityTID, CSRActivityOverrideState OverrideState)
    : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ClientActivityState state) => state.ApplySetCSROverrideState(this);
}

/// <summary>A change that applies only to this game's own activities.</summary>
public abstract record MORVActivityModification(int ActivityTID) : ActivityModification(ActivityTID)
{
    public sealed override void ApplyModification(ClientActivityState state)
    {
        if (state is MORVClientActivityState own)
            ApplyModification(own);
    }

    protected abstract void ApplyModification(MORVClientActivityState state);
}

public sealed record ActivityModification_ActivityIntroSeen(int ActivityTID) : MORVActivityModification(ActivityTID)
{
    protected override void ApplyModification(MORVClientActivityState state) => state.ApplyActivityIntroSeen(this);
}
