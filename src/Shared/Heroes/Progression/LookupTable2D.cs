namespace MORV.Shared;

/// <summary>A table of numbers. Indices beyond an edge return the value at that edge.</summary>
[CreateETLObjectType("lookuptable2d")]
public sealed class LookupTable2D : TemplateObject
{
    [ReorderableListField] public List<Row> m_rows = [];

    public float GetValue(int row, int column) => Nearest(Nearest(m_rows, row)?.m_values ?? [], column);

    private static T? Nearest<T>(List<T> list, int index) => list.Count == 0 ? default : list[Math.Clamp(index, 0, list.Count - 1)];

    public sealed class Row : AutoPropertyBase
    {
        public List<float> m_values = [];
    }
}
