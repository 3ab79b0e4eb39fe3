namespace Engine;

/// <summary>A hash of everything that a camera's picture depends on. As long as it stays the same, so does the picture.</summary>
internal static class ViewHash
{
    public static int Of(Camera camera)
    {
        var hash = new HashCode();
        var world = App.Current.World;
        hash.Add((camera.Owner.ToWorldMatrix, camera.FieldOfView, camera.OrthographicSize, camera.Background, camera.Target?.InstanceId));
        hash.Add((world.Environment.Ambient, world.Environment.Exposure, world.Environment.Fog,
            world.Environment.FogStart, world.Environment.FogEnd));
        foreach (var light in world.Lights)
            if ((light.Mask & camera.Mask) != 0) hash.Add((light.Owner.ToWorldMatrix, light.Color, light.Strength, light.Range));
        foreach (var renderer in world.Renderers)
        {
            if ((camera.Mask >> renderer.Owner.Layer & 1) == 0) continue;
            hash.Add((renderer.InstanceId, renderer.Owner.ToWorldMatrix, renderer.Values.Version));
            for (var i = 0; i < renderer.Materials.Count; i++) hash.Add((renderer.Materials[i]?.InstanceId, renderer.Materials[i]?.Version));
            if (renderer is Model { Mesh: { } mesh }) hash.Add((mesh.InstanceId, mesh.Version));
            else if (renderer is WorldSprite sprite) hash.Add((sprite.Sprite?.InstanceId, sprite.Color));
            else if (renderer is Particles { Count: > 0 } or MotionTrail { Spots.Count: > 1 }) hash.Add(Clock.Frame);
        }
        return hash.ToHashCode();
    }
}
