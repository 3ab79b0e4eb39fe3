namespace MORV.Client;

/// <summary>The table that everything stands on, the room behind it, the lamp over it and the window's cool light.</summary>
public sealed class LitTable : Component
{
    private const string PLANKS = "art/prints/planks";

    [FromLayout] private readonly SceneObject m_lights = null!;
    [FromLayout] private readonly Light m_lamp = null!;
    [FromLayout] private readonly Light m_window = null!;

    /// <summary>How much higher the wall is placed, so that the window painted on it can be seen above something tall.</summary>
    [FromLayout] private readonly float m_windowRise;

    private EnvironmentRenderState m_state = new();
    private float m_reach = 1;

    /// <summary>Hangs the lamp over a point, and makes the table and the light large enough for what stands there.</summary>
    /// <param name="reach">The size of that place. 1 suits nine tiles across.</param>
    public void Aim(Vector3 middle, float reach)
    {
        m_reach = reach;
        m_lights.Position = middle;
        foreach (var model in Owner.All<Model>())
            model.Owner.LocalScale = new(reach);
        Show(m_state);
    }

    public void Show(EnvironmentRenderState state)
    {
        m_state = state;
        m_lights.LocalAngles = state.m_lightRotation;
        PlaceLight(m_lamp, "lamp", new(-4.2f, 7.8f, -7), state.m_lightIntensity);
        PlaceLight(m_window, "window", new(9, 7, 9), 1);
        m_lamp.Color = state.m_lightColor ?? m_lamp.Color;
        SceneEnvironment.Ambient = state.m_ambientColor ?? Theme.Color("light.room");
        SceneEnvironment.Sky = state.m_skyColor ?? Theme.Color("night");
        SceneEnvironment.Fog = state.m_fogColor;
        SceneEnvironment.FogStart = state.m_fogStart;
        SceneEnvironment.FogEnd = state.m_fogEnd;
        SceneEnvironment.Exposure = Theme.Number("light.exposure");
        SceneEnvironment.Vignette = state.m_vignette ? 0.85f : 0;
    }

    protected override void OnCreated()
    {
        Content.Load<Texture>(PLANKS)?.Repeats = true;
        var top = new MeshBuilder();
        top.Face(new(-30, 0, -20), new(30, 0, -20), new(30, 0, 14), new(-30, 0, 14), Vector3.UnitY,
            new(Skin.White, new(-1, -0.5f, 3, 1.7f)));
        Owner.AddModel("Planks", top.ToMesh(), SceneMaterials.Table(PLANKS));
        var wall = new MeshBuilder();
        var low = -8.5f + m_windowRise;
        var high = 29 + m_windowRise;
        wall.Face(new(-39, low, 14), new(39, low, 14), new(39, high, 14), new(-39, high, 14), -Vector3.UnitZ,
            new(Skin.White, new(-1, -1, 3, 5)));
        Owner.AddModel("Wall", wall.ToMesh(), SceneMaterials.Backdrop("art/prints/wall"));
    }

    protected override void OnActivated() => Show(EnvironmentRenderStateManager.Instance.Current);

    private void PlaceLight(Light light, string name, Vector3 place, float intensity)
    {
        light.Owner.LocalPosition = place * m_reach;
        light.Owner.LookAt(m_lights.Position);
        light.Color = Theme.Color($"light.{name}.color");
        light.Radius = Theme.Number($"light.{name}.radius");
        light.Strength = Theme.Number($"light.{name}.strength") * intensity * m_reach * m_reach;
    }
}
