namespace Engine;

/// <summary>Finds what lies under a point of the screen: <c>Raycast.Nearest(camera.RayThrough(point), out var hit)</c>.</summary>
public static class Raycast
{
    /// <summary>All layers except 2, whose objects can be clicked through.</summary>
    private const int All = ~4;

    /// <summary>Finds everything along a ray, nearest first. If there is more than <paramref name="hits"/> can hold, the nearest are kept.</summary>
    /// <returns>The number of entries in <paramref name="hits"/>.</returns>
    public static int Along(Ray ray, Span<RayHit> hits, int mask = All, float distance = float.MaxValue)
    {
        var count = 0;
        foreach (var collider in App.Current.World.Colliders)
        {
            if ((mask >> collider.Owner.Layer & 1) == 0 || collider.Hit(ray) is not { } far || far > distance) continue;
            var at = count;
            while (at > 0 && hits[at - 1].Distance > far) at--;
            if (at == hits.Length) continue;
            count = Math.Min(count + 1, hits.Length);
            hits[at..(count - 1)].CopyTo(hits[(at + 1)..]);
            hits[at] = new(collider, ray.Origin + ray.Direction * far, far);
        }
        return count;
    }

    public static bool Nearest(Ray ray, out RayHit hit, int mask = All, float distance = float.MaxValue)
    {
        hit = default;
        return Along(ray, new(ref hit), mask, distance) > 0;
    }
}
