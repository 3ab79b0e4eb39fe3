using Platform.Trails;

namespace MORV.Tests;

public sealed class TrailTests : SceneFixture
{
    private readonly Trail m_trail;

    public TrailTests() => m_trail = new SceneObject("Trail").Add<Trail>();

    [Theory]
    [InlineData(3, 1, 0, false, -1, 6, 4)]
    [InlineData(3, 1, 4, false, -1, 15, 16)] // a tube with five vertices in each ring
    [InlineData(2, 4, 0, false, -1, 10, 8)] // five samples
    [InlineData(2, 1, 0, true, -1, 16, 14)] // half a disc with six vertices at each end
    [InlineData(4, 1, 0, false, 1, 8, 4)] // two pieces
    [InlineData(4, 1, 4, false, 1, 20, 16)]
    public void Points_become_a_strip_or_a_tube(int points, int smoothness, int sides, bool round, int breakAt, int vertices, int triangles)
    {
        m_trail.m_smoothness = smoothness;
        m_trail.m_highQualityCorners = round;
        m_trail.Section = sides > 0 ? TrailSection.Circle(sides) : null;
        for (var i = 0; i < points; i++)
            m_trail.Points.Add(new(new(i, 0, 0), default, Vector3.UnitX, Vector3.UnitZ, default, 1, 1) { Discontinuous = i == breakAt });
        m_trail.UpdateMesh(Vector3.Zero);

        Assert.Equal((vertices, triangles), (m_trail.Vertices.Count, m_trail.Triangles.Count / 3));
        Assert.Equal(vertices, m_trail.Triangles.Distinct().Count());
        Assert.All(m_trail.Vertices, vertex => Assert.InRange(MathF.Abs(vertex.Y), 0, 0.1001f));
    }

    [Fact]
    public void A_warm_up_runs_as_long_as_more_than_one_step_is_left()
    {
        m_trail.m_enablePhysics = true;
        m_trail.m_warmup = 0.5f;
        m_trail.m_minDistance = 0;
        m_trail.PhysicsStep(0.125f);

        Assert.Equal(3, m_trail.Points.Count);
    }

    [Fact]
    public void A_trail_point_keeps_a_quarter_of_its_speed_each_second()
    {
        m_trail.Points.Add(default(TrailPoint) with { Velocity = new(4, 0, 0) });
        m_trail.PhysicsStep(1);

        Assert.Equal(new(1, 0, 0), m_trail.Points[0].Position);
    }

    [Fact]
    public void A_trail_freezes_in_a_pause_and_ages_away_after_it()
    {
        m_trail.m_trailType = Trail.TrailType.Billboard;
        m_trail.m_smoothness = 2;
        m_trail.m_duration = 0.5f;
        m_app.Run(0.3f); // an object that doesn't move has no direction
        Assert.All(m_trail.Vertices, vertex => Assert.True(float.IsFinite(vertex.Length())));

        TrailManager.Instance.IsPaused = true;
        TrailManager.Instance.IsPaused = true;
        TrailManager.Instance.IsPaused = false;
        m_trail.Emit = false;
        m_app.Run(2);
        Assert.NotEmpty(m_trail.Points);

        TrailManager.Instance.IsPaused = false;
        m_app.Run(1);
        Assert.Empty(m_trail.Vertices);
    }
}
