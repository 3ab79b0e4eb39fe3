using Platform.Goals;
using Platform.GoalsService;

namespace MORV.Shared;

/// <summary>The changes to goals in a response.</summary>
public sealed class GoalModifications
{
    public GoalModificationSet? GoalMods { get; set; }

    /// <summary>When each of these types is next reset, in Unix seconds.</summary>
    public Dictionary<GoalSettings.GoalType, double> UpdatedTimers { get; set; } = [];

    /// <summary>Replaces the player's list, or null for no change.</summary>
    public List<GoalSettings.GoalType>? SeenGoalResets { get; set; }

    /// <summary>Null for no change.</summary>
    public string? NextActiveGuidingGoalID { get; set; }
}

/// <summary>A sequence of changes to goals. Each one sees the effects of those before it.</summary>
public sealed class GoalModificationSet
{
    private readonly List<GoalModification> m_modifications = [];

    public IReadOnlyList<GoalModification> Modifications => m_modifications;

    public bool HasModifications => m_modifications.Count > 0;

    public void Add(GoalModification modification) => m_modifications.Add(modification);

    /// <summary>Applies all changes. An entry that couldn't be read is null, and is skipped.</summary>
    public void Apply(ClientServiceGoalSystemState goalState) =>
        m_modifications.ForEach(modification => modification?.ApplyModification(goalState));
}

/// <summary>A change to a single goal.</summary>
[Tagged]
public abstract class GoalModification
{
    public string GoalID { get; init; } = "";

    public abstract void ApplyModification(ClientServiceGoalSystemState goalState);
}

/// <summary>Starts or restarts the goal with this record.</summary>
public sealed class GoalModification_Register : GoalModification
{
    public IGoalSaveData? SaveData { get; init; }

    public override void ApplyModification(ClientServiceGoalSystemState goalState) => goalState.ApplyRegisterMod(GoalID, SaveData);
}

/// <summary>Ends the goal and removes its record.</summary>
public sealed class GoalModification_Unregister : GoalModification
{
    public override void ApplyModification(ClientServiceGoalSystemState goalState) => goalState.ApplyUnregisterMod(GoalID);
}

public sealed class GoalModification_AddProgress : GoalModification
{
    public int Amount { get; init; }

    public override void ApplyModification(ClientServiceGoalSystemState goalState) => goalState.ApplyAddProgressMod(GoalID, Amount);
}

public sealed class GoalModification_Collect : GoalModification
{
    public override void ApplyModification(ClientServiceGoalSystemState goalState) => goalState.ApplyCollectMod(GoalID);
}

/// <summary>Resets the goal to its initial progress.</summary>
public sealed class GoalModification_Reset : GoalModification
{
    public override void ApplyModification(ClientServiceGoalSystemState goalState) => goalState.ApplyResetMod(GoalID);
}

/// <summary>Sets how long the player has played. It belongs to no particular goal.</summary>
public sealed class GoalModification_Playtime : GoalModification
{
    /// <summary>In seconds.</summary>
    public int Playtime { get; init; }

    public override void ApplyModification(ClientServiceGoalSystemState goalState) =>
        (goalState as MORVClientGoalSystemState)?.UpdatePlaytime(Playtime);
}
