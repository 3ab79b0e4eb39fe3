namespace MORV.Client;

/// <summary>Reworks the picture of the camera at or beneath its object: blur far away and at the bottom, grading, edges, fog.</summary>
public sealed class PostProcessingRender : Component
{
    public float m_brightness = 1, m_contrast = 1, m_saturation = 1;

    /// <summary>The blur's reach in pixels of the halved picture, how much of it shows, and how much more at the bottom.</summary>
    public float m_blurSizeX = 5, m_blurSizeY = 5, m_blurAmount = 1, m_blurBottomMult = 1;

    /// <summary>Where blur begins, as a part of the way to the far plane; how quickly; how much sooner at the sides.</summary>
    public float m_blurDepthDistance = 0.9f, m_blurDepthSharpness = 0.1f, m_blurDepthEdgeCurve = 0.1f;

    /// <summary>The same for the strip at the bottom, as a part of the picture's height.</summary>
    public float m_blurBottomHeight = 0.1f, m_blurBottomSharpness = 0.1f, m_blurBottomEdgeCurve = 0.1f;

    public float m_EdgeAmount = 0.1f;

    /// <summary>Shows the mask of the blur, or the edges, in place of the picture.</summary>
    public bool m_blurDebug, m_edgeDebug;

    /// <summary>The fog's colour and cover, from near (left) to far. None: no fog.</summary>
    public Texture? m_fogTexture;

    /// <summary>As parts of the way to the far plane.</summary>
    public float m_fogNearDistance, m_fogFarDistance = 1;

    /// <summary>More fog at the top and at the bottom of the picture, and how much it softens edges.</summary>
    public float m_fogCurveTop, m_fogCurveBottom, m_fogEdgeAdjust;

    /// <summary>Without one of the two the picture passes unchanged.</summary>
    public Material? DownsampleMaterial { get; set; } = new("downsample");
    public Material? FinalPostFXMaterial { get; set; } = new("final");

    private Camera Camera => field ??= Owner.GetBelow<Camera>(inactiveToo: true)!;

    public void EnsureDepthTextureSet() => Camera.WithDepthTexture = true;

    /// <param name="target">Null: the window.</param>
    public void Render(Texture source, RenderTarget? target)
    {
        if (source.Width == 0 || source.Height == 0 || DownsampleMaterial is not { } downsample || FinalPostFXMaterial is not { } final)
        {
            Gpu.Blit(source, target);
            return;
        }

        var (width, height) = ((source.Width + 1) / 2, (source.Height + 1) / 2);
        var (first, second) = (RenderTarget.Take(width, height, depth: false), RenderTarget.Take(width, height, depth: false));
        SetBlur(downsample);
        Gpu.Blit(source, first, downsample, pass: 0);
        Gpu.Blit(first, second, downsample, pass: 1);

        SetBlur(final);
        final.SetTexture("_BlurTex", second);
        final.SetVector("_ImgParams", new(m_brightness - 1, m_contrast, m_saturation, 0));
        final.SetVector("_EdgeParams", new(m_EdgeAmount * 20, 0, 0, m_fogEdgeAdjust));
        final.SetVector("_CurveParams", new(m_blurDepthEdgeCurve * 0.01f, m_blurBottomEdgeCurve, 0, 0));
        final.SetVector("_FogParams", new(m_fogNearDistance, m_fogFarDistance, m_fogCurveTop, m_fogCurveBottom));
        final.SetVector("_ClipParams", new(Camera.Near, Camera.Far, 0, 0));
        if (m_fogTexture is not null)
            final.SetTexture("_FogTex", m_fogTexture);
        final.SetKeyword("ENABLE_FOG", m_fogTexture is not null);
        final.SetKeyword("EDGEDEBUG", m_edgeDebug);
        final.SetKeyword("BLURDEBUG", m_blurDebug);
        Gpu.Blit(source, target, final);
        first.GiveBack();
        second.GiveBack();
    }

    protected override void OnActivated()
    {
        EnsureDepthTextureSet();
        Camera.AfterDraw += Render;
    }

    protected override void OnDeactivated() => Camera.AfterDraw -= Render;

    private void SetBlur(Material material)
    {
        material.SetVector(
            "_MaskParams", new(m_blurBottomHeight, m_blurBottomSharpness * 100, (1 - m_blurDepthDistance) * 10, m_blurDepthSharpness * 10));
        material.SetVector("_BlurParams", new(m_blurSizeX, m_blurSizeY, m_blurAmount, m_blurBottomMult));
    }
}
