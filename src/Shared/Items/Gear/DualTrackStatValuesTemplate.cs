namespace MORV.Shared;

/// <summary>The values of primary stats by level and by rank, with one row for each stat of the gear mapping.</summary>
[CreateETLObjectType("dualtrackstatvalues")]
public sealed class DualTrackStatValuesTemplate : TemplateObject
{
    [ReorderableListField] public List<Row> m_rows = [];

    /// <summary>Levels or ranks beyond the end of a list use its last entry.</summary>
    public float GetStatValue(int index, ProgressionSaveData progression) =>
        m_rows.ElementAtOrDefault(index) is { } row
            ? At(row.m_levelValues, progression.m_level, 0) * At(row.m_rankFactors, progression.m_stars, 1)
            : 0;

    private static float At(List<float> values, int index, float whenEmpty) =>
        values.Count == 0 ? whenEmpty : values[Math.Clamp(index, 0, values.Count - 1)];

    public sealed class Row : AutoPropertyBase
    {
        public List<float> m_levelValues = [];
        public List<float> m_rankFactors = [];
        public float m_powerPerPoint;
    }
}
