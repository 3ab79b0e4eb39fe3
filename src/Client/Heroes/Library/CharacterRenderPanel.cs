namespace MORV.Client;

/// <summary>
/// Shows a hero as a paper figure that can be turned, in coloured light or in front of the landscape of the hero's element. It can also
/// show a token.
/// </summary>
public sealed class CharacterRenderPanel : RenderPanel
{
    private const string RANK_UP_TRIGGER_NAME = "tRankUp", SPAWN_TRIGGER_NAME = "tSpawn", CAMERA_POSITION_INTEGER_NAME = "nCamera";

    [FromLayout] private readonly Image? m_landscape, m_light;

    [FromLayout, TemplateIDField] private int m_defaultOffscreenRendererTID;
    [TemplateIDField] private int m_defaultVisualTID;

    private CombatantTemplate? m_template;
    private CameraPosition m_cameraPosition;

    /// <summary>Null unless a token is shown.</summary>
    private TokenVisualHolder? m_tokenVisualHolder;

    public enum CameraPosition { Default, RankUp, Summon, CharacterDailyRewards, DO_NOT_REPOSITION }

    /// <summary>
    /// The rig for tokens, and for heroes without a figure. Such heroes also need <see cref="DefaultVisualTID"/>. If either is missing, the
    /// panel keeps what it shows.
    /// </summary>
    public int DefaultOffscreenRendererTID { get => m_defaultOffscreenRendererTID; set => m_defaultOffscreenRendererTID = value; }

    /// <summary>The visual for heroes without a figure.</summary>
    public int DefaultVisualTID { get => m_defaultVisualTID; set => m_defaultVisualTID = value; }

    /// <summary>The hero who is shown; null for a token or the default visual.</summary>
    public CombatantTemplate? Template => m_template;

    /// <param name="overrideRendererTID">Replaces the hero's own rig; 0 to use that.</param>
    public void Initialize(
        CombatantTemplate? hero, CameraPosition cameraPosition = CameraPosition.Default, int overrideWidth = NO_OVERRIDE,
        int overrideHeight = NO_OVERRIDE, int overrideRendererTID = tid.NULL)
    {
        if (hero?.Appearance is not CombatantAppearance looks)
        {
            if (DefaultOffscreenRendererTID == tid.NULL || DefaultVisualTID == tid.NULL)
                return;
            m_template = null;
            m_cameraPosition = cameraPosition;
            DestroyTokenVisualHolder();
            Initialize(DefaultOffscreenRendererTID, DefaultVisualTID, interactable: true, overrideWidth, overrideHeight);
            return;
        }

        m_template = hero;
        m_cameraPosition = cameraPosition;
        DestroyTokenVisualHolder();
        var element = hero.Element() as ElementDescriptorTemplate;
        m_landscape?.ApplySprite(element?.BackgroundSpriteTID ?? 0);
        m_light?.Color = Theme.Color(element is null ? "lamp" : $"element.{element.name}") with { A = m_light.Color.A };
        Initialize(
            overrideRendererTID != tid.NULL ? overrideRendererTID : looks.m_offscreenRendererTID, looks.VisualTID, interactable: true,
            overrideWidth, overrideHeight);
    }

    /// <summary>Shows a token that consists of the given options.</summary>
    /// <param name="modelOptionTID">A hero or a figure.</param>
    public void Initialize(int tokenBaseTID, int modelPose, int modelOptionTID, int modelEffectTID)
    {
        DestroyOffscreenRenderer();
        DestroyTokenVisualHolder();
        m_template = null;
        m_cameraPosition = CameraPosition.Default;
        m_tokenVisualHolder = new(GetRenderImageDimensions())
        {
            BaseOptionTID = tokenBaseTID, ModelPoseID = modelPose, ModelOptionTID = modelOptionTID, ModelEffectTID = modelEffectTID,
        };
        Initialize(DefaultOffscreenRendererTID, tid.NULL, interactable: true);
    }

    public void SetCameraPosition(CameraPosition position) => SetAnimationInteger(CAMERA_POSITION_INTEGER_NAME, (int)position);

    public void PlaySpawnAnimation()
    {
        SetTrigger(SPAWN_TRIGGER_NAME);
        Owner.Get<Animator>()?.SetTrigger(SPAWN_TRIGGER_NAME);
    }

    public void PlayRankUpAnimation() => SetTrigger(RANK_UP_TRIGGER_NAME);

    /// <summary>Removes the token, if one is shown.</summary>
    public void DestroyTokenVisualHolder()
    {
        m_tokenVisualHolder?.DestroyVisual();
        m_tokenVisualHolder = null;
    }

    protected override void CreateOffscreenRenderer()
    {
        var size = GetRenderImageDimensions();
        if (m_tokenVisualHolder is not null)
        {
            m_offscreenRenderer = AppearanceVisualOffscreenRenderer.Create(
                RenderRawImage, OffscreenRenderTID, m_tokenVisualHolder, m_xRotationOnly);
        }
        else if (m_template is not null)
        {
            m_offscreenRenderer = AppearanceVisualCombatantOffscreenRenderer.Create(
                RenderRawImage, OffscreenRenderTID, m_visualTID, m_template.TID, size.X, size.Y, m_xRotationOnly);
        }

        if (m_offscreenRenderer is null)
            base.CreateOffscreenRenderer();
        if (m_cameraPosition != CameraPosition.DO_NOT_REPOSITION)
            SetCameraPosition(m_cameraPosition);
    }
}
