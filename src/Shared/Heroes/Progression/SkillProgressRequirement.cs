namespace MORV.Shared;

/// <summary>The progress of the skill that is being used.</summary>
public sealed class SkillProgressionEventData(ProgressionSaveData? saveData) : EventData
{
    public ProgressionSaveData? SaveData { get; } = saveData;
}

/// <summary>Compares the progress of the skill that is being used, so that an action can require a skill level.</summary>
public sealed class SkillProgressRequirement : ReqNumericT<int>
{
    public ProgressionType m_progressionType;

    public override bool ValidateRequirement(EventParticipant participant) =>
        m_progressionType != ProgressionType.None && ProgressOf(participant) is not null;

    protected override int? GetNumericArgument(EventParticipant participant) =>
        ProgressOf(participant)?.GetProgress(m_progressionType);

    private static ProgressionSaveData? ProgressOf(EventParticipant participant) =>
        participant.GetDataByType<SkillProgressionEventData>()?.SaveData;
}
