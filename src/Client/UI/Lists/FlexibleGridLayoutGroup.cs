namespace MORV.Client;

/// <summary>A grid whose numbers of rows and columns depend on the number of its children, and whose cells can be fitted to its box.</summary>
public sealed class FlexibleGridLayoutGroup : LayoutGroup
{
    private Axis m_startAxis;
    private Constraint m_constraint;
    private int m_rows, m_columns;

    /// <summary>The size of a cell. With <see cref="Axis.Vertical"/>, x is the height. The same applies to spacing and fitting.</summary>
    private Vector2 m_cellSize;

    [FromLayout] private Vector2 m_spacing;

    private bool m_fitX, m_fitY;

    /// <summary>The direction in which the cells are filled first.</summary>
    public enum Axis { Horizontal, Vertical }

    /// <summary>The first three derive the numbers of rows and columns, and fit the cells. The last two fix one of the numbers.</summary>
    public enum Constraint { FitUniform, FitWidth, FitHeight, FixedColumnCount, FixedRowCount }

    public Axis StartAxis { get => m_startAxis; set => Set(ref m_startAxis, value); }

    [FromLayout] public Constraint FitConstraint { get => m_constraint; set => Set(ref m_constraint, value); }

    public int Rows { get => m_rows; set => Set(ref m_rows, value); }

    [FromLayout] public int Columns { get => m_columns; set => Set(ref m_columns, value); }

    public Vector2 CellSize { get => m_cellSize; set => Set(ref m_cellSize, value); }

    public new Vector2 Spacing { get => m_spacing; set => Set(ref m_spacing, value); }

    [FromLayout] public bool FitX { get => m_fitX; set => Set(ref m_fitX, value); }

    [FromLayout] public bool FitY { get => m_fitY; set => Set(ref m_fitY, value); }

    /// <summary>Inactive children count too.</summary>
    protected override void OnChildrenChanged() => MarkDirty();

    protected override (float Min, float Preferred, float Flexible) Measure(int axis) => (0, 0, 0);

    protected override void Arrange(int axis)
    {
        if (!CountRowsAndColumns(Owner.Children.Count))
            return;

        // The component of cell size, spacing and padding that applies to this axis.
        var isByRows = m_startAxis == Axis.Horizontal;
        var side = isByRows ? axis : 1 - axis;
        var (cells, room) = axis == 0 ? (m_columns, Owner.Box!.Area.Width) : (m_rows, Owner.Box!.Area.Height);
        var margins = side == 0 ? Padding.Left + Padding.Right : Padding.Top + Padding.Bottom;
        if (side == 0 ? m_fitX : m_fitY)
            m_cellSize[side] = (room - margins - m_spacing[side] * (cells - 1)) / cells;

        var inALine = isByRows ? m_columns : m_rows;
        var start = side == 0 ? Padding.Left : Padding.Top;
        for (var index = 0; index < Items.Count; index++)
        {
            var place = side == 0 ? index % inALine : index / inALine;
            Put(Items[index], axis, start + place * (m_cellSize[side] + m_spacing[side]), m_cellSize[side]);
        }
    }

    /// <returns>False if there are no children, or no rows or columns to place them in.</returns>
    private bool CountRowsAndColumns(int children)
    {
        var root = (int)Math.Ceiling(Math.Sqrt(children));
        var given = m_constraint switch { Constraint.FixedColumnCount => m_columns, Constraint.FixedRowCount => m_rows, _ => root };
        if (children == 0 || given < 1)
            return false;

        var needed = (children + given - 1) / given;
        (m_columns, m_rows) = m_constraint switch
        {
            Constraint.FitUniform => (given, given),
            Constraint.FitWidth or Constraint.FixedColumnCount => (given, needed),
            _ => (needed, given),
        };
        if (m_constraint <= Constraint.FitHeight)
            m_fitX = m_fitY = true;
        return true;
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        MarkDirty();
    }
}
