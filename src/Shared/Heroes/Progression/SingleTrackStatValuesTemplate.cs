namespace MORV.Shared;

/// <summary>
/// Base stats for one kind of progress, such as the level. There must be a row for every value, because missing ones aren't interpolated.
/// </summary>
[CreateETLObjectType("singletrackstatvalues")]
public sealed class SingleTrackStatValuesTemplate : StatEvaluatorTemplate
{
    public ProgressionType m_forProgression;
    [ReorderableListField] public List<SingleTrackStatRow> m_rows = [];

    public override float GetStatValue(int mappingIndex, ProgressionSaveData? progressionState, ValueModification? modification) =>
        Find(mappingIndex, progressionState) is { } value ? ValueModification.ModifyValue(modification, value) : 0;

    public override float GetStatRawValue(int mappingIndex, ProgressionSaveData? progressionState) =>
        Find(mappingIndex, progressionState) ?? 0;

    private float? Find(int mappingIndex, ProgressionSaveData? progressionState)
    {
        var trackValue = progressionState?.GetProgress(m_forProgression) ?? 0;
        foreach (var row in m_rows)
        {
            if (row.TrackValue == trackValue)
                return mappingIndex >= 0 && mappingIndex < row.Values.Count ? row.Values[mappingIndex] : null;
        }
        return null;
    }

    public sealed class SingleTrackStatRow : AutoPropertyBase
    {
        public int m_trackValue;

        /// <summary>In the order of the stat mapping.</summary>
        public List<float> m_values = [];

        public int TrackValue => m_trackValue;
        public IReadOnlyList<float> Values => m_values;
    }
}
