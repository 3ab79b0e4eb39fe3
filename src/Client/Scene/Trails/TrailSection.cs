namespace Platform.Trails;

/// <summary>The outline that turns a trail into a tube. Defined in <c>content/trails</c>. A closed outline ends at its first point.</summary>
[CreateETLObjectType("trailsection")]
public sealed class TrailSection : TemplateObject
{
    [ReorderableListField] private readonly List<Vector2> m_vertices = [];

    public IReadOnlyList<Vector2> Vertices => m_vertices;

    public int Segments => m_vertices.Count - 1;

    [PublicAPI]
    public static TrailSection Circle(int segments)
    {
        var circle = new TrailSection();
        for (var i = 0; i <= segments; i++)
            circle.m_vertices.Add(new(MathF.Cos(MathF.Tau * i / segments), MathF.Sin(MathF.Tau * i / segments)));
        return circle;
    }

    public override void Check(ContentReport report)
    {
        if (Segments < 1)
            report.Error(this, nameof(m_vertices), "an outline needs at least 2 points");
    }
}
