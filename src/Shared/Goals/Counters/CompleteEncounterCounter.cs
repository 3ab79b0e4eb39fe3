using Platform.Goals;

namespace MORV.Shared;

/// <summary>Counts fights.</summary>
public sealed class CompleteEncounterCounter : ProgressCounterT<EncounterCompleteData>
{
    /// <summary>If empty, any encounter counts.</summary>
    [TemplateIDField(typeof(EncounterCardTemplate))] public List<int> m_encounterTIDs = [];

    public EncounterEndState m_endState;

    /// <summary>The class name of the battle's owner; empty for any.</summary>
    public string m_encounterOwnerType = "";

    /// <summary>The goal's "Go" button is only shown if these requirements are met.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_goToLocationRequirementListTID;

    public string EncounterOwnerType => m_encounterOwnerType;

    protected override int GetProgressForEventInternal(GoalInstance goal, EncounterCompleteData data)
    {
        if (data.EncounterCardTID == tid.NULL
            || (m_encounterOwnerType != "" && m_encounterOwnerType != data.EncounterType)
            || (m_encounterTIDs.Count > 0 && !m_encounterTIDs.Contains(data.EncounterCardTID)))
            return 0;
        return m_endState == EncounterEndState.Any || data.Result.IsVictory() == (m_endState == EncounterEndState.Victory) ? 1 : 0;
    }
}

public enum EncounterEndState { Victory, Defeat, Any }
