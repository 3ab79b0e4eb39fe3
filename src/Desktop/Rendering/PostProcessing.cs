namespace Desktop.Rendering;

/// <summary>The post-processing of a picture: bloom in two sizes, depth of field, and dark edges.</summary>
internal sealed unsafe class PostProcessing(bool isSoft) : IDisposable
{
    private readonly ShaderProgram m_bright = new("screen.vert", "bright.frag", "", "", "Picture");
    private readonly ShaderProgram m_blur = new("screen.vert", "blur.frag", "", "Step", "Picture");
    private readonly ShaderProgram m_finish = new("screen.vert", "finish.frag", isSoft ? "SOFT" : "", "Finish", "Picture", "Bloom", "Haze");
    private Framebuffer[] m_bloom = [], m_haze = [];

    public const float MaxBlur = 6;
    public int Passes => isSoft ? 7 : 4;

    public void Resize(int width, int height)
    {
        Dispose();
        m_bloom = Pair(4);
        m_haze = Pair(16);

        Framebuffer[] Pair(int part) => [Part(part), Part(part)];
        Framebuffer Part(int part) => Framebuffer.Map(Math.Max(1, width / part), Math.Max(1, height / part), Gl.Rgba8);
    }

    /// <param name="frame">The framebuffer to draw to; 0 for the window.</param>
    public void Draw(Framebuffer picture, float dusk, uint frame, int width, int height)
    {
        m_bright.Use();
        Pass(picture, m_bloom[0]);
        Blur(m_bloom[0], m_bloom);
        if (isSoft) Blur(m_bloom[0], m_haze);
        m_finish.Use();
        m_finish.SetValues(MaxBlur, dusk, 0.35f, isSoft ? 0.5f : 0);
        m_bloom[0].Bind(1);
        m_haze[0].Bind(2);
        picture.Bind(0);
        Gl.BindFramebuffer(Gl.Framebuffer, frame);
        Gl.Viewport(0, 0, width, height);
        Gl.DrawArrays(Gl.Triangles, 0, 3);
    }

    /// <summary>Blurs along both axes. The result is in the first target of the pair.</summary>
    private void Blur(Framebuffer from, Framebuffer[] pair)
    {
        m_blur.Use();
        if (from != pair[0])
        {
            m_blur.SetValues(0.5f / pair[0].Width);
            Pass(from, pair[0]);
        }
        m_blur.SetValues(1f / pair[0].Width);
        Pass(pair[0], pair[1]);
        m_blur.SetValues(0, 1f / pair[0].Height);
        Pass(pair[1], pair[0]);
    }

    private static void Pass(Framebuffer from, Framebuffer to)
    {
        from.Bind(0);
        to.Begin();
        Gl.DrawArrays(Gl.Triangles, 0, 3);
    }

    public void Dispose()
    {
        foreach (var target in m_bloom.Concat(m_haze)) target.Dispose();
    }
}
