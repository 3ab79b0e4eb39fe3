namespace MORV.Tests;

public sealed class TravelPathTests : SceneFixture
{
    private readonly TravelEffect m_effect;

    public TravelPathTests() => m_effect = new SceneObject("Effect").Add<TravelEffect>();

    [Theory]
    [InlineData(0, 5, 0)]
    [InlineData(5, 3.2f, 6.3f)] // the third path: half of its length is in its first third
    public void A_linear_flight_follows_its_path_at_a_constant_speed(int pathIndex, float halfwayX, float halfwayY)
    {
        List<Curve> paths = [new((0, 0), (1, 0)), new((0, 0), (0.5f, -1), (1, 0)), new((0, 0), (0.2f, 1), (1, 0))];
        Author(m_effect, "m_pathOffsets", paths);
        var arrivals = 0;

        Fly(new(10, 0, 0), pathIndex, _ => arrivals++);
        m_app.Run(0.5f);
        Assert.Equal(halfwayX, m_effect.Owner.Position.X, 0.4f);
        Assert.Equal(halfwayY, m_effect.Owner.Position.Y, 0.4f);
        m_app.Run(0.45f);
        Assert.InRange(Vector3.Distance(m_effect.Owner.Position, new(10, 0, 0)), 0.1f, 1.5f);
        m_app.Run(0.2f);

        Assert.Equal((new Vector3(10, 0, 0), 1), (m_effect.Owner.Position, arrivals));
    }

    [Theory]
    [InlineData("m_lookAtTarget", 135, 1)]
    [InlineData("m_mirrorGoingLeft", 0, -1)]
    public void An_effect_is_turned_in_the_direction_of_its_flight(string manner, float angle, float scale)
    {
        Author(m_effect, manner, true);

        Fly(new(-10, 10, 0));
        m_app.Run(0.5f);

        Assert.Equal(angle, m_effect.Owner.Angles.Z, 0.1f);
        Assert.Equal(scale, m_effect.Owner.LocalScale.X);
    }

    private void Fly(Vector3 target, int pathIndex = TravelEffect.ANY_PATH, Action<TravelEffect>? callback = null)
    {
        var style = new TravelStyle();
        style.SetTarget(target);
        m_effect.Init(style, travelTime: 1, callback, pathIndex);
    }
}
