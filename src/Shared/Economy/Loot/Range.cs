namespace MORV.Shared;

/// <summary>A range of integers, including both ends.</summary>
[DataSheetObject(AllFields = true)]
public sealed class Range(int min, int max) : SingleLineAutoProperty
{
    private readonly int m_min = min;
    private readonly int m_max = max;

    public Range() : this(0, 0) { }

    public int Min => m_min;
    public int Max => m_max;
    [PublicAPI] public int Size => m_max - m_min;
    [PublicAPI] public bool IsValid => m_min < m_max || (m_min == m_max && m_min != 0);

    public bool Contains(int value) => m_min <= value && value <= m_max;

    public override string ToString() => $"({m_min},{m_max})";
}

/// <summary>A range for each step of something, such as a die's stars.</summary>
[DataSheetObject(AllFields = true)]
[CreateETLObjectType("rangetable")]
public sealed class RangeTable : TemplateObject
{
    [ReorderableListField] public List<Range> m_ranges = [];

    public Range? GetRange(int index) => m_ranges.ElementAtOrDefault(index);
}
