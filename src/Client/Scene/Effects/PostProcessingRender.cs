namespace MORV.Client;

/// <summary>
/// Post-processes the picture of the camera at or beneath its object: blur in the distance and at the bottom, colour grading, edges, fog.
/// </summary>
public sealed class PostProcessingRender : Component
{
    [FromLayout] public float m_brightness = 1, m_contrast = 1, m_saturation = 1;

    /// <summary>The blur's radius in pixels of the half-size picture.</summary>
    [FromLayout] public float m_blurSizeX = 5, m_blurSizeY = 5;

    /// <summary>How strong the blur is.</summary>
    [FromLayout] public float m_blurAmount = 1;

    /// <summary>How much stronger the blur is at the bottom.</summary>
    [FromLayout] public float m_blurBottomMult = 1;

    /// <summary>Where the blur begins, as a fraction of the distance to the far plane.</summary>
    [FromLayout] public float m_blurDepthDistance = 0.9f;

    /// <summary>How quickly the blur increases with the distance.</summary>
    [FromLayout] public float m_blurDepthSharpness = 0.1f;

    /// <summary>How much earlier the blur begins at the sides.</summary>
    [FromLayout] public float m_blurDepthEdgeCurve = 0.1f;

    /// <summary>Where the blur at the bottom begins, as a fraction of the picture's height.</summary>
    [FromLayout] public float m_blurBottomHeight = 0.1f;

    /// <summary>How quickly the blur increases towards the bottom.</summary>
    [FromLayout] public float m_blurBottomSharpness = 0.1f;

    /// <summary>How much earlier the blur at the bottom begins at the sides.</summary>
    [FromLayout] public float m_blurBottomEdgeCurve = 0.1f;

    [FromLayout] public float m_EdgeAmount = 0.1f;

    /// <summary>Whether to show the mask of the blur instead of the picture.</summary>
    [FromLayout] public bool m_blurDebug;

    /// <summary>Whether to show the edges instead of the picture.</summary>
    [FromLayout] public bool m_edgeDebug;

    /// <summary>The fog's colour and opacity, from near (left) to far. Null for no fog.</summary>
    [FromLayout] public Texture? m_fogTexture;

    /// <summary>Where the fog begins, as a fraction of the distance to the far plane.</summary>
    [FromLayout] public float m_fogNearDistance;

    /// <summary>Where the fog ends, as a fraction of the distance to the far plane.</summary>
    [FromLayout] public float m_fogFarDistance = 1;

    /// <summary>How much more fog there is at the top of the picture.</summary>
    [FromLayout] public float m_fogCurveTop;

    /// <summary>How much more fog there is at the bottom of the picture.</summary>
    [FromLayout] public float m_fogCurveBottom;

    /// <summary>How much the fog softens edges.</summary>
    [FromLayout] public float m_fogEdgeAdjust;

    /// <summary>If one of the two materials is null, the picture stays unchanged.</summary>
    public Material? DownsampleMaterial { get; set; } = new("downsample");
    public Material? FinalPostFXMaterial { get; set; } = new("final");

    private Camera Camera => field ??= Owner.GetBelow<Camera>(inactiveToo: true)!;

    public void EnsureDepthTextureSet() => Camera.WithDepthTexture = true;

    /// <param name="target">Null for the window.</param>
    public void Render(Texture source, RenderTarget? target)
    {
        if (source.Width == 0 || source.Height == 0 || DownsampleMaterial is not { } downsample || FinalPostFXMaterial is not { } final)
        {
            Gpu.Blit(source, target);
            return;
        }

        var width = (source.Width + 1) / 2;
        var height = (source.Height + 1) / 2;
        var first = RenderTarget.Take(width, height, depth: false);
        var second = RenderTarget.Take(width, height, depth: false);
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
