namespace MORV.Shared;

/// <summary>The value of an upgrade of a secondary stat by rank, with one row for each stat of the gear mapping.</summary>
[CreateETLObjectType("statbonusvaluelookup")]
public sealed class StatBonusValueLookupTemplate : TemplateObject
{
    [ReorderableListField] public List<Row> m_rows = [];

    public StatRange? GetStatValue(int index, ProgressionSaveData progression) =>
        m_rows.ElementAtOrDefault(index)?.m_ranges is { Count: > 0 } ranges
            ? ranges[Math.Clamp(progression.m_stars, 0, ranges.Count - 1)]
            : null;

    public sealed class Row : AutoPropertyBase
    {
        public List<StatRange> m_ranges = [];
        public float m_powerPerPoint;
    }

    public sealed class StatRange : AutoPropertyBase
    {
        public float Min { get; init; }
        public float Max { get; init; }
        public float Range => Max - Min;
    }
}

/// <summary>If the game settings refer to such a template, stat bonuses in the old save format are converted.</summary>
[CreateETLObjectType("gearstatvalues")]
public sealed class GearStatValuesTemplate : TemplateObject;
