using Platform.Goals;
using static MORV.Shared.GoalSettings;

namespace MORV.Shared;

/// <summary>The player's progress in all goals, and the reset times of their rounds.</summary>
public sealed class GoalSaveDataContainer : CGSSaveData
{
    public const string OBJECT_NAME = "Goals";

    private List<GoalSaveData> m_goals = [];
    private List<GoalSaveDataV2> m_goalsV2 = [];
    private bool m_hasUnviewedGoals;

    /// <summary>In Unix seconds.</summary>
    private Dictionary<GoalType, double> m_nextResetTime = [];

    private List<GoalType> m_seenGoalResets = [];
    private int m_playtimeSecs;
    private string m_activeGuidingGoalID = "";

    public override string PersistObjectName => OBJECT_NAME;

    public IReadOnlyList<GoalSaveDataV2> Goals => m_goalsV2;
    public bool HasUnviewedGoals { get => m_hasUnviewedGoals; set => m_hasUnviewedGoals = value; }
    public IReadOnlyDictionary<GoalType, double> NextResetTimes => m_nextResetTime;

    /// <summary>The types whose latest reset the player has seen.</summary>
    public IReadOnlyList<GoalType> SeenGoalResets => m_seenGoalResets;

    public int PlaytimeSecs { get => m_playtimeSecs; set => m_playtimeSecs = value; }

    /// <summary>Empty if there is none.</summary>
    public string ActiveGuidingGoalID { get => m_activeGuidingGoalID; set => m_activeGuidingGoalID = value; }

    public override void EnsureValid()
    {
        m_goalsV2 = m_goalsV2 ?? [];
        m_nextResetTime = m_nextResetTime ?? [];
        m_seenGoalResets = m_seenGoalResets ?? [];
        m_activeGuidingGoalID ??= "";

        // Convert records of the old format.
        m_goalsV2.AddRange((m_goals ?? []).Select(record => record.ToV2()).Where(record => GetGoalSaveDataByID(record.ID) is null));
        m_goals = [];
    }

    public GoalSaveDataV2? GetGoalSaveDataByID(string goalID) => m_goalsV2.Find(record => record?.ID == goalID);

    /// <summary>
    /// Returns the record of a goal. Only subgoals get a new one if it is missing, because they begin with their parent, without a
    /// modification of their own.
    /// </summary>
    public GoalSaveDataV2? GetOrCreateGoalSaveData(GoalInstance goal, GoalSystemState goalState)
    {
        if (GetGoalSaveDataByID(goal.ID) is { } held)
            return held;
        if (goal is not MORVGoalInstance { Template: not null } || goalState.FindParentGoal(goal) is null)
            return null;
        m_goalsV2.Add(new(goal.ID, ((MORVGoalInstance)goal).Type, goal.GetInitialProgress(goalState)));
        return m_goalsV2[^1];
    }

    /// <summary>
    /// Adds a record. If there is already one for the goal, it is updated in place, so that the goal sees the new values. Does nothing if
    /// there are several.
    /// </summary>
    public void UpdateGoal(GoalSaveDataV2 record)
    {
        switch (m_goalsV2.FindAll(held => held?.ID == record.ID))
        {
            case []:
                m_goalsV2.Add(record.Clone());
                break;
            case [var held]:
                held.Progress = record.Progress;
                held.Collected = record.Collected;
                break;
        }
    }

    /// <summary>Removes the goal's record, and those of its subgoals.</summary>
    public void RemoveGoal(MORVGoalInstance goal)
    {
        m_goalsV2.RemoveAll(record => record is null || (record.ID == goal.ID && record.Type == goal.Type));
        foreach (var subgoal in goal.Subgoals.OfType<MORVGoalInstance>())
            RemoveGoal(subgoal);
    }

    public void RemoveSaveDataByID(string goalID)
    {
        if (GetGoalSaveDataByID(goalID) is { } record)
            m_goalsV2.Remove(record);
    }

    public List<GoalSaveDataV2> GetGoalsByType(GoalType goalType) => m_goalsV2.FindAll(record => record?.Type == goalType);

    public void UpdateTimer(GoalType goalType, double unixSeconds) => m_nextResetTime[goalType] = unixSeconds;

    public bool HasResetTime(GoalType goalType) => m_nextResetTime.ContainsKey(goalType);

    /// <summary>
    /// Returns the earliest reset time of several types. If the first type has none, the result is the epoch; the others are ignored if
    /// they have none.
    /// </summary>
    public DateTime GetNextResetTime(GoalType goalType, params ReadOnlySpan<GoalType> additionalGoalTypes)
    {
        var soonest = m_nextResetTime.GetValueOrDefault(goalType);
        foreach (var type in additionalGoalTypes)
            soonest = Math.Min(soonest, m_nextResetTime.GetValueOrDefault(type, soonest));
        return ToDate(soonest);
    }

    /// <summary>The epoch if no type has a reset time.</summary>
    [PublicAPI]
    public DateTime GetSoonestResetTime() => m_nextResetTime.Count == 0
        ? TimeHelpers.EPOCH_START
        : ToDate(m_nextResetTime.Where(entry => entry.Key != GoalType.Guiding).Select(entry => entry.Value).DefaultIfEmpty(double.MaxValue).Min());

    public void UpdateSeenGoalResets(GoalModifications goalModifications)
    {
        if (goalModifications.SeenGoalResets is { } seen)
            m_seenGoalResets = [.. seen];
    }

    public bool IsGoalResetSeen(GoalType goalType) => m_seenGoalResets.Contains(goalType);

    /// <returns>False if it had already been seen.</returns>
    [PublicAPI]
    public bool MarkGoalResetSeen(GoalType goalType)
    {
        if (IsGoalResetSeen(goalType))
            return false;
        m_seenGoalResets.Add(goalType);
        return true;
    }

    public bool ShouldSerializem_goals() => m_goals.Count > 0;

    public bool ShouldSerializem_goalsV2() => m_goalsV2.Count > 0;

    /// <summary>Times beyond the calendar mean never.</summary>
    private static DateTime ToDate(double unixSeconds) => (unixSeconds * 1000).TryParseUTC();
}

/// <summary>The record of one goal. The names are short because a player has hundreds of them.</summary>
public sealed class GoalSaveDataV2(string id, GoalType type, int progress = 0) : IGoalSaveData
{
    private readonly string m_i = id;
    private int m_p = progress;
    private bool m_c;
    private readonly GoalType m_t = type;

    public string ID => m_i;
    public GoalType Type => m_t;
    public int Progress { get => m_p; set => m_p = value; }
    public bool Collected { get => m_c; set => m_c = value; }

    public GoalSaveDataV2 Clone() => (GoalSaveDataV2)MemberwiseClone();

    IGoalSaveData IGoalSaveData.Clone() => Clone();
}

/// <summary>The old format of the record.</summary>
public sealed class GoalSaveData(string id, GoalType type) : IGoalSaveData
{
    private readonly string m_i = id;
    private int m_p;
    private bool m_c;
    private readonly GoalType m_t = type;

    public string ID => m_i;
    public int Progress { get => m_p; set => m_p = value; }
    public bool Collected { get => m_c; set => m_c = value; }

    public IGoalSaveData Clone() => (IGoalSaveData)MemberwiseClone();

    public GoalSaveDataV2 ToV2() => new(m_i, m_t, m_p) { Collected = m_c };
}
