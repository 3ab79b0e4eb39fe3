namespace Desktop.Rendering;

/// <summary>A framebuffer to draw to: a texture, a depth map, or a multisampled picture that must be resolved into a texture.</summary>
internal sealed unsafe class Framebuffer : IDisposable
{
    private uint m_frame, m_texture, m_color, m_depth;

    public int Width { get; private init; }
    public int Height { get; private init; }
    public uint Texture => m_texture;
    public uint Frame => m_frame;

    private Framebuffer(int width, int height)
    {
        Width = width;
        Height = height;
        fixed (uint* id = &m_frame) Gl.GenFramebuffers(1, id);
        Gl.BindFramebuffer(Gl.Framebuffer, m_frame);
    }

    /// <param name="format">Gl.Rgba8, Gl.Rgba16F, or Gl.Depth24 for a depth map.</param>
    public static Framebuffer Map(int width, int height, int format, bool withDepth = false)
    {
        var target = new Framebuffer(width, height);
        var isDepth = format == Gl.Depth24;
        fixed (uint* id = &target.m_texture) Gl.GenTextures(1, id);
        Gl.BindTexture(Gl.Texture2D, target.m_texture);
        var type = isDepth ? Gl.UnsignedInt : format == Gl.Rgba16F ? Gl.HalfFloat : Gl.UnsignedByte;
        Gl.TexImage2D(Gl.Texture2D, 0, format, width, height, 0, isDepth ? Gl.DepthComponent : Gl.Rgba, type, null);
        Gl.TexParameter(Gl.Texture2D, Gl.MinFilter, isDepth ? Gl.Nearest : Gl.Linear);
        Gl.TexParameter(Gl.Texture2D, Gl.MagFilter, isDepth ? Gl.Nearest : Gl.Linear);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapS, Gl.ClampToEdge);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapT, Gl.ClampToEdge);
        Gl.FramebufferTexture(Gl.Framebuffer, isDepth ? Gl.DepthAttachment : Gl.ColorAttachment0, Gl.Texture2D, target.m_texture, 0);
        if (isDepth)
        {
            Gl.DrawBuffer(0);
            Gl.ReadBuffer(0);
        }
        if (withDepth) target.Buffer(ref target.m_depth, Gl.Depth24, Gl.DepthAttachment, 0);
        return target;
    }

    public static Framebuffer Multisampled(int width, int height, int samples)
    {
        var target = new Framebuffer(width, height);
        target.Buffer(ref target.m_color, Gl.Rgba8, Gl.ColorAttachment0, samples);
        target.Buffer(ref target.m_depth, Gl.Depth24, Gl.DepthAttachment, samples);
        return target;
    }

    private void Buffer(ref uint buffer, int format, int attachment, int samples)
    {
        fixed (uint* id = &buffer) Gl.GenRenderbuffers(1, id);
        Gl.BindRenderbuffer(Gl.Renderbuffer, buffer);
        Gl.RenderbufferStorage(Gl.Renderbuffer, samples, format, Width, Height);
        Gl.FramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, buffer);
    }

    public void Begin()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, m_frame);
        Gl.Viewport(0, 0, Width, Height);
    }

    public void Bind(int unit)
    {
        Gl.ActiveTexture(Gl.Texture0 + unit);
        Gl.BindTexture(Gl.Texture2D, m_texture);
    }

    /// <summary>Resolves the samples into a target of the same size.</summary>
    public void ResolveTo(Framebuffer other, int what = Gl.ColorBit)
    {
        Gl.BindFramebuffer(Gl.ReadFramebuffer, m_frame);
        Gl.BindFramebuffer(Gl.DrawFramebuffer, other.m_frame);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, other.Width, other.Height, what, Gl.Nearest);
    }

    public void Dispose()
    {
        fixed (uint* id = &m_frame) Gl.DeleteFramebuffers(1, id);
        fixed (uint* id = &m_texture) Gl.DeleteTextures(1, id);
        fixed (uint* id = &m_color) Gl.DeleteRenderbuffers(1, id);
        fixed (uint* id = &m_depth) Gl.DeleteRenderbuffers(1, id);
    }
}
