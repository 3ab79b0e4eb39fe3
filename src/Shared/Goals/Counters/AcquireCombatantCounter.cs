using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts heroes who join the player.</summary>
public sealed class AcquireCombatantCounter : ProgressCounterT<CombatantCollectData>
{
    protected override int GetProgressForEventInternal(GoalInstance goal, CombatantCollectData data) =>
        data.CombatantTID == tid.NULL ? 0 : 1;
}

public sealed class CombatantCollectData(int combatantTID, ProgressionSaveData progression) : EventData
{
    public int CombatantTID { get; } = combatantTID;
    public ProgressionSaveData Progression { get; } = progression;
}
