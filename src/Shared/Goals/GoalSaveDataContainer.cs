using Platform.Goals;

namespace MORV.Shared;

/// <summary>The player's progress in all goals.</summary>
public sealed class GoalSaveDataContainer : CGSSaveData
{
    public const string OBJECT_NAME = "Goals";

    private List<GoalSaveDataV2> m_goalsV2 = [];

    public override string PersistObjectName => OBJECT_NAME;

    public IReadOnlyList<GoalSaveDataV2> Goals => m_goalsV2;

    public override void EnsureValid() => m_goalsV2 ??= [];

    public GoalSaveDataV2? GetGoalSaveDataByID(string goalID) => m_goalsV2.Find(record => record.ID == goalID);

    /// <summary>A record that is there takes the new values in place, so that the goal which holds it sees them.</summary>
    public void UpdateGoal(GoalSaveDataV2 record)
    {
        if (GetGoalSaveDataByID(record.ID) is { } held)
            (held.Progress, held.Collected) = (record.Progress, record.Collected);
        else
            m_goalsV2.Add(record.Clone());
    }

    public bool ShouldSerializem_goalsV2() => m_goalsV2.Count > 0;
}

/// <summary>The record of one goal. A player has hundreds, hence the short names.</summary>
public sealed class GoalSaveDataV2(string id, GoalSettings.GoalType type, int progress = 0) : IGoalSaveData
{
    private readonly string m_i = id;
    private int m_p = progress;
    private bool m_c;
    private readonly GoalSettings.GoalType m_t = type;

    public string ID => m_i;
    public GoalSettings.GoalType Type => m_t;
    public int Progress { get => m_p; set => m_p = value; }
    public bool Collected { get => m_c; set => m_c = value; }

    public GoalSaveDataV2 Clone() => (GoalSaveDataV2)MemberwiseClone();
}
