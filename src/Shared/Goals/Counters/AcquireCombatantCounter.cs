using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts heroes who join the player.</summary>
public sealed class AcquireCombatantCounter : ProgressCounterT<CombatantCollectData>
{
    /// <summary>Whether heroes who joined before the goal began count, too.</summary>
    public bool m_countsFormerHeroes;

    public override int GetInitialProgress(GoalInstance goal, GoalSystemState goalState) =>
        m_countsFormerHeroes && goalState is MORVClientGoalSystemState { Session: var session }
            ? session.Combatants.Count(hero => hero is { m_unlocked: true, IsMercenary: false })
            : 0;

    protected override int GetProgressForEventInternal(GoalInstance goal, CombatantCollectData data) =>
        data.CombatantTID == tid.NULL ? 0 : 1;
}

public sealed class CombatantCollectData(int combatantTID, ProgressionSaveData progression) : EventData
{
    public int CombatantTID { get; } = combatantTID;
    public ProgressionSaveData Progression { get; } = progression;
}
