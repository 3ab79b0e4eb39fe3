using System.Runtime.InteropServices;

namespace MORV.Client;

/// <summary>Chooses among the objects under a point of the screen. If several are equally near, the first wins.</summary>
[PublicAPI]
public static class InputHelpers
{
    /// <summary>Finds the hit that is frontmost on the table. Spheres are compared by their centre.</summary>
    public static bool GetClosestHitInfo(ReadOnlySpan<RayHit> hits, out RayHit hit) => GetLeast(hits, DepthOf, out hit);

    /// <summary>Finds the nearest hit along the ray.</summary>
    public static bool GetClosestHitInfo2D(ReadOnlySpan<RayHit> hits, out RayHit hit) => GetLeast(hits, one => one.Distance, out hit);

    public static bool GetClosestRaycastResult(List<UiHit>? results, out UiHit? result)
    {
        var isAny = GetLeast(CollectionsMarshal.AsSpan(results), one => one.Distance, out var closest);
        result = isAny ? closest : null;
        return isAny;
    }

    /// <summary>Whether this component's object is among the hits.</summary>
    public static bool FindRayCastObject<T>(List<UiHit>? results, T wanted) where T : class =>
        results is not null && results.Exists(hit => hit.Object.Get<T>() == wanted);

    /// <summary>Returns the component of the first hit object that has one.</summary>
    public static T? GetRaycastResult<T>(List<UiHit>? results) where T : class =>
        results?.Select(hit => hit.Object.Get<T>()).FirstOrDefault(found => found is not null);

    private static float DepthOf(RayHit hit) =>
        hit.Collider is { Shape: ColliderShape.Sphere } sphere ? sphere.Center.Z + sphere.Owner.Position.Z : hit.Point.Z;

    private static bool GetLeast<T>(ReadOnlySpan<T> hits, Func<T, float> measure, out T least) where T : struct
    {
        least = hits.IsEmpty ? default : hits[0];
        foreach (var hit in hits)
        {
            if (measure(hit) < measure(least))
                least = hit;
        }
        return !hits.IsEmpty;
    }
}
