namespace MORV.Shared;

/// <summary>What an answer changed about the goals.</summary>
public sealed class GoalModifications
{
    public GoalModificationSet? GoalMods { get; set; }
}

/// <summary>Changes of goals, each of which sees those before it.</summary>
public sealed class GoalModificationSet
{
    private readonly List<GoalModification> m_modifications = [];

    public IReadOnlyList<GoalModification> Modifications => m_modifications;

    public void Add(GoalModification modification) => m_modifications.Add(modification);

    public void Apply(MORVGoalSystemState goalState) => m_modifications.ForEach(modification => modification.ApplyModification(goalState));
}

/// <summary>One change of one goal.</summary>
[Tagged]
public abstract class GoalModification
{
    public string GoalID { get; init; } = "";

    public abstract void ApplyModification(MORVGoalSystemState goalState);
}

/// <summary>The goal begins, or begins again, with this record.</summary>
public sealed class GoalModification_Register : GoalModification
{
    public GoalSaveDataV2? SaveData { get; init; }

    public override void ApplyModification(MORVGoalSystemState goalState)
    {
        if (SaveData is not null)
            goalState.SaveNewGoalData(SaveData);
    }
}

public sealed class GoalModification_AddProgress : GoalModification
{
    public int Amount { get; init; }

    public override void ApplyModification(MORVGoalSystemState goalState)
    {
        if (Amount > 0 && goalState.FindFirstGoalForID(GoalID) is { } goal)
            goalState.UpdateGoalProgress(goal, Amount);
    }
}

public sealed class GoalModification_Collect : GoalModification
{
    public override void ApplyModification(MORVGoalSystemState goalState)
    {
        if (goalState.FindFirstGoalForID(GoalID) is { } goal)
            goalState.MarkGoalCollected(goal);
    }
}
