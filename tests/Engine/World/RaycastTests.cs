namespace Engine.Tests.World;

public class RaycastTests
{
    private static readonly Ray sm_down = new(new(0, 10, 0), -Vector3.UnitY);

    [Theory]
    [InlineData(ColliderShape.Sphere, 0.4f, 9.7f)] // the side of a ball lies deeper than its top
    [InlineData(ColliderShape.Sphere, 0.6f, null)]
    [InlineData(ColliderShape.Box, 0.49f, 9.5f)]
    [InlineData(ColliderShape.Box, 0.51f, null)]
    [InlineData(ColliderShape.Plate, 0.49f, 10f)]
    [InlineData(ColliderShape.Plate, 0.51f, null)]
    public void A_ray_ends_on_the_surface(ColliderShape shape, float aside, float? distance)
    {
        using var app = App.Headless();
        Add("It", new(aside, 0, 0)).Shape = shape;

        Assert.Equal(distance != null, Raycast.Nearest(sm_down, out var hit));
        if (distance is { } far) Assert.Equal(far, hit.Distance, 0.001f);
    }

    [Fact]
    public void Hits_are_sorted_by_distance_and_the_nearest_are_kept()
    {
        using var app = App.Headless();
        foreach (var height in new[] { 2, 6, 4, 0 }) Add($"At {height}", new(0, height, 0));
        var hits = new RayHit[3];

        Assert.Equal(3, Raycast.Along(sm_down, hits));
        Assert.Equal(["At 6", "At 4", "At 2"], hits.Select(hit => hit.Collider.Owner.Name));
        Assert.Equal(1, Raycast.Along(sm_down, hits, distance: 4));
    }

    [Fact]
    public void Inactive_objects_and_those_on_other_layers_are_ignored()
    {
        using var app = App.Headless();
        Add("Off", new(0, 6, 0)).Enabled = false;
        Add("Glass", new(0, 5, 0)).Owner.Layer = 2;
        Add("Other", new(0, 4, 0)).Owner.Layer = 7;
        Add("Table", Vector3.Zero);

        Assert.True(Raycast.Nearest(sm_down, out var hit, mask: ~(1 << 7 | 1 << 2)));
        Assert.Equal("Table", hit.Collider.Owner.Name);
        Assert.True(Raycast.Nearest(sm_down, out hit));
        Assert.Equal("Other", hit.Collider.Owner.Name);
    }

    [Fact]
    public void A_collider_turns_and_grows_with_its_object()
    {
        using var app = App.Headless();
        var plank = Add("Plank", new(0, 1, 0));
        plank.Owner.LocalScale = new(6, 1, 1);
        plank.Owner.Angles = new(0, 90, 0);

        Assert.True(Raycast.Nearest(new(new(0, 10, 2.9f), -Vector3.UnitY), out var hit));
        Assert.Equal(8.5f, hit.Distance, 0.001f);
        Assert.False(Raycast.Nearest(new(new(2.9f, 10, 0), -Vector3.UnitY), out _));
    }

    private static Collider Add(string name, Vector3 at)
    {
        var collider = new SceneObject(name).Add<Collider>();
        collider.Owner.Position = at;
        return collider;
    }
}
