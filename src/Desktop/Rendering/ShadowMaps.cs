using Engine;

namespace Desktop.Rendering;

/// <summary>
/// The lamp's shadow map, and the ground map: a view of the table from above that stores the brightness and height of each point. Both are
/// reused as long as nothing moves.
/// </summary>
internal sealed unsafe class ShadowMaps
{
    private readonly ModelPainter m_models;
    private readonly ShaderProgram m_shadow = new("standard.vert", "shadow.frag", "SHADOW", "");
    private readonly ShaderProgram m_ground = new("standard.vert", "ground.frag", "GROUND", "Surface", "Print", "LampShade", "LampDepth");
    private readonly Framebuffer m_lampMap, m_groundMap;
    private readonly uint m_compare;
    private readonly List<(Mesh?, int, Matrix4x4)> m_last = [];

    /// <summary>
    /// The lamp's last transformation. Null before the first picture: the maps are then drawn even without any models, because the ground
    /// map needs its mipmaps.
    /// </summary>
    private Matrix4x4? m_lastLamp;

    public ShadowMaps(Quality quality, ModelPainter models)
    {
        m_models = models;
        GroundSize = quality.GroundSize;
        m_lampMap = Framebuffer.Map(quality.ShadowSize, quality.ShadowSize, Gl.Depth24);
        m_groundMap = Framebuffer.Map(quality.GroundSize, quality.GroundSize, Gl.Rgba16F, withDepth: true);
        m_groundMap.Bind(0);
        Gl.TexParameter(Gl.Texture2D, Gl.MinFilter, Gl.LinearMipmapLinear);

        // The shadow map is read in two ways: directly as depth, and through a comparison by the graphics card, which smooths between texels.
        fixed (uint* id = &m_compare) Gl.GenSamplers(1, id);
        Gl.SamplerParameter(m_compare, Gl.MinFilter, Gl.Linear);
        Gl.SamplerParameter(m_compare, Gl.MagFilter, Gl.Linear);
        Gl.SamplerParameter(m_compare, Gl.WrapS, Gl.ClampToEdge);
        Gl.SamplerParameter(m_compare, Gl.WrapT, Gl.ClampToEdge);
        Gl.SamplerParameter(m_compare, Gl.CompareMode, Gl.CompareRefToTexture);
        Gl.SamplerParameter(m_compare, Gl.CompareFunc, Gl.LessOrEqual);
    }

    public int GroundSize { get; }

    /// <summary>Updates the maps if anything has changed, and binds both of them.</summary>
    public void Update(List<RenderItem> models, Matrix4x4 lamp)
    {
        Gl.BindSampler(1, m_compare);
        if (TakeMovement(models, lamp)) Draw(models);
        m_lampMap.Bind(1);
        m_lampMap.Bind(2);
        m_groundMap.Bind(3);
    }

    private void Draw(List<RenderItem> models)
    {
        m_lampMap.Begin();
        Gl.Clear(Gl.DepthBit);
        Gl.Enable(Gl.PolygonOffsetFill);
        Gl.PolygonOffset(1.2f, 1);
        m_models.Draw(models, m_shadow, withSurface: false);
        Gl.Disable(Gl.PolygonOffsetFill);

        m_groundMap.Begin();
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(Gl.ColorBit | Gl.DepthBit);
        m_lampMap.Bind(1);
        m_lampMap.Bind(2);
        m_models.Draw(models, m_ground);
        m_groundMap.Bind(3);
        Gl.GenerateMipmap(Gl.Texture2D);
    }

    /// <summary>Returns whether the lamp or a model has moved since the last call, and remembers their new positions.</summary>
    private bool TakeMovement(List<RenderItem> models, Matrix4x4 lamp)
    {
        var moved = lamp != m_lastLamp || m_last.Count != models.Count;
        m_lastLamp = lamp;
        for (var i = 0; i < models.Count; i++)
        {
            var mesh = ((Model)models[i].Renderer).Mesh!;
            var now = (mesh, mesh.Version, models[i].Place);
            if (i == m_last.Count) m_last.Add(default);
            moved |= now != m_last[i];
            m_last[i] = now;
        }
        m_last.RemoveRange(models.Count, m_last.Count - models.Count);
        return moved;
    }
}
