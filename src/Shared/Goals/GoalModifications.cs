using Platform.Goals;
using Platform.GoalsService;

namespace MORV.Shared;

/// <summary>What an answer changed about the goals.</summary>
public sealed class GoalModifications
{
    public GoalModificationSet? GoalMods { get; set; }

    /// <summary>When each of these kinds begins anew, in Unix seconds.</summary>
    public Dictionary<GoalSettings.GoalType, double> UpdatedTimers { get; set; } = [];

    /// <summary>Takes the place of the player's list; null: no change.</summary>
    public List<GoalSettings.GoalType>? SeenGoalResets { get; set; }

    /// <summary>Null: no change.</summary>
    public string? NextActiveGuidingGoalID { get; set; }
}

/// <summary>Changes of goals, each of which sees those before it.</summary>
public sealed class GoalModificationSet
{
    private readonly List<GoalModification> m_modifications = [];

    public IReadOnlyList<GoalModification> Modifications => m_modifications;

    public bool HasModifications => m_modifications.Count > 0;

    public void Add(GoalModification modification) => m_modifications.Add(modification);

    /// <summary>An entry that couldn't be read is null, and is passed over.</summary>
    public void Apply(ClientServiceGoalSystemState goalState) =>
        m_modifications.ForEach(modification => modification?.ApplyModification(goalState));
}

/// <summary>One change of one goal.</summary>
[Tagged]
public abstract class GoalModification
{
    public string GoalID { get; init; } = "";

    public abstract void ApplyModification(ClientServiceGoalSystemState goalState);
}

/// <summary>The goal begins, or begins again, with this record.</summary>
public sealed class GoalModification_Register : GoalModification
{
    public IGoalSaveData? SaveData { get; init; }

    public override void ApplyModification(ClientServiceGoalSystemState goalState) => goalState.ApplyRegisterMod(GoalID, SaveData);
}

/// <summary>The goal is over, and its record goes.</summary>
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

/// <summary>Back to where the goal began.</summary>
public sealed class GoalModification_Reset : GoalModification
{
    public override void ApplyModification(ClientServiceGoalSystemState goalState) => goalState.ApplyResetMod(GoalID);
}

/// <summary>How long the player has played; it belongs to no goal.</summary>
public sealed class GoalModification_Playtime : GoalModification
{
    /// <summary>In seconds.</summary>
    public int Playtime { get; init; }

    public override void ApplyModification(ClientServiceGoalSystemState goalState) =>
        (goalState as MORVClientGoalSystemState)?.UpdatePlaytime(Playtime);
}
