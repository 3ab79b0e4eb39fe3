namespace MORV.Client;

/// <summary>
/// A number or a word that pops up, flies in an arc and disappears. It keeps its position in the world while the camera moves. Like all
/// screens it is reused after it has closed.
/// </summary>
public partial class FloatTextUI : Component
{
    /// <summary>The height, in units, of the buttons and the turn order at the upper edge. They would cover a text.</summary>
    private const float UPPER_EDGE = 92;

    /// <summary>The distance between two texts over the same place, as a multiple of the font size.</summary>
    private const float LINE = 1.1f;

    [FromLayout] private readonly Label m_textField = null!;
    [FromLayout] private readonly SceneObject? m_iconRoot;
    [FromLayout] private readonly Image? m_icon;
    [FromLayout] private readonly Animator? m_animator;
    [FromLayout] private readonly List<Particles> m_particleSystems = [];
    [FromLayout] private readonly bool m_scaleParticleSystemTime = true;
    [FromLayout] private readonly List<PlaysAnimationEventSounds> m_eventSoundComponents = [];

    [FromLayout] private readonly LocalizationText? m_text;
    [FromLayout] private readonly Color m_color;
    [FromLayout] private readonly float m_size;

    /// <summary>The initial velocity, in units per second.</summary>
    [FromLayout] private readonly Vector2 m_direction;

    /// <summary>How many degrees the direction may randomly deviate to either side.</summary>
    [FromLayout] private readonly float m_angleRandomizationRange;

    /// <summary>How far from its place the text may start: at a random point on the line from minus this to plus this.</summary>
    [FromLayout] private readonly Vector2 m_placementRandomizationRange;

    [FromLayout] private readonly float m_gravityStrength;
    [FromLayout] private readonly float m_textVelocityMult = 1;

    /// <summary>The text's scale and opacity over its lifetime, which runs from 0 to 1.</summary>
    [FromLayout] private readonly Curve m_textScale = new((0, 1)), m_textAlpha = new((0, 1));

    private UIScreen? m_uiTemplate;
    private FloatTextAutoClose? m_autoClose;
    private Box? m_canvasRectTransform;
    private Camera? m_camera;
    private SceneObject? m_worldAnchor;
    private Vector3 m_worldPos;
    private Vector2 m_offset, m_startPosOffset, m_directionVector;
    private float m_speedMult = 1;
    private Routine? m_updateRoutine;
    private Timer? m_intervalTimer;
    private CombatInstance? m_battle;
    private LinkedListNode<Action<CombatPlaySpeed>>? m_speedChangeCallback;

    /// <summary>The previous text from the same place. This one stays below it, even if it moves faster.</summary>
    private FloatTextUI? m_before;

    /// <summary>The frame in which the text got its turn, or 0 if it isn't queued. Shows which texts are older.</summary>
    private long m_turn;

    /// <summary>The horizontal offset from the anchor at which the text started, in units.</summary>
    private float m_column;

    /// <param name="displayInfo">The reward that the text is about, for subclasses that show more of it.</param>
    public virtual void Init(MadlibBlock? madLibs, CombatPlaySpeed playSpeed, int iconTID, MORVDisplayInfo? displayInfo) =>
        Init(m_text, madLibs, playSpeed, iconTID);

    public void Init(LocalizationText? words, MadlibBlock? madLibs, CombatPlaySpeed playSpeed, int iconTID)
    {
        m_startPosOffset = Scatter() * m_placementRandomizationRange;
        var turn = Matrix3x2.CreateRotation(float.DegreesToRadians(Scatter() * m_angleRandomizationRange));
        m_directionVector = Vector2.Transform(m_direction, turn);
        m_iconRoot?.IsActive = iconTID != tid.NULL;
        m_icon?.ApplySprite(iconTID);
        m_textField.SetText(words, madLibs ?? new());
        m_textField.Color = m_color;
        m_textField.FontSize = m_size;
        SetSpeed(playSpeed);

        static float Scatter() => VisualRandom.Shared.NextSingle() * 2 - 1;
    }

    /// <summary>How many units the text rises during its lifetime.</summary>
    private float Rise
    {
        get
        {
            var seconds = m_autoClose?.UsualTime ?? 0;
            if (m_gravityStrength > 0)
                seconds = Math.Min(seconds, m_directionVector.Y / m_gravityStrength);
            return (m_directionVector.Y - m_gravityStrength * seconds / 2) * seconds;
        }
    }

    private float HighestPlace => m_before is { IsLive: true, m_turn: > 0 } before && before.m_turn < m_turn
        ? before.Owner.Box!.AnchoredPosition.Y - (before.m_size + m_size) / 2 * LINE
        : float.MaxValue;

    /// <summary>Places the text over the anchor's current position. Without a camera it stays where the layout has put it.</summary>
    public void SetAnchorObject(Camera? camera, SceneObject? anchor, Vector2 offset)
    {
        m_camera = camera;
        m_worldAnchor = anchor;
        m_offset = offset;
        m_canvasRectTransform = m_uiTemplate is null ? null : UICanvas.GetUICanvas(m_uiTemplate.ParentTag)?.CanvasRect;
        m_worldPos = anchor?.Box is { } box ? UICanvas.MiddleOf(box) : anchor?.Position ?? Vector3.Zero;
        UpdateWorldPosition();
        if (m_camera.Alive() && m_uiTemplate?.ParentTag == "World" && m_canvasRectTransform is { Area.Height: var height })
        {
            m_offset.Y -= Math.Max(0, Owner.Box!.AnchoredPosition.Y + Rise - (height / 2 - UPPER_EDGE));
            UpdateWorldPosition();
        }
        m_updateRoutine?.Cancel();
        m_updateRoutine = StartRoutine(Move());
    }

    public void UpdateWorldPosition()
    {
        if (m_camera.Alive() && m_canvasRectTransform is not null)
        {
            var place = CameraHelpers.WorldToCanvas(m_camera, m_worldPos, m_canvasRectTransform) + m_startPosOffset + m_offset;
            var sinks = Math.Max(0, place.Y - HighestPlace);
            m_offset.Y -= sinks;
            Owner.Box!.AnchoredPosition = place - new Vector2(0, sinks);
        }
        if (m_autoClose?.Timer is not { NormalizedTime: var age })
            return;
        Owner.LocalScale = new(m_textScale.At(age));
        Owner.Box!.Alpha = m_textAlpha.At(age);
    }

    public void SetMultipliers(float scaleMult, float velocityMult)
    {
        Owner.LocalScale = new(scaleMult);
        m_directionVector = m_direction * velocityMult;
    }

    public void SetSpeed(CombatPlaySpeed playSpeed)
    {
        m_speedMult = FloatTextManager.PlaySpeed(playSpeed);
        UIUtils.SetSpeed(m_animator, m_speedMult);
        CombatHelpers.UpdatePlaysAnimationEventSounds(m_eventSoundComponents, playSpeed);
        if (m_scaleParticleSystemTime)
            FloatTextManager.UpdateParticleSystems(m_particleSystems, playSpeed);
    }

    /// <summary>Makes the anchor's next text wait for one interval, measured in battle time.</summary>
    public void ResetIntervalTimer(CombatPlaySpeed playSpeed)
    {
        DestroyIntervalTimer();
        m_intervalTimer = new ScaledTimerPausable(FloatTextManager.PlaySpeed(playSpeed) * Session.GameSettings.FloatTextMinSpawnInterval);
        m_intervalTimer.Delegate = OnIntervalTimerComplete;
        m_intervalTimer.Reset();
        m_intervalTimer.AddToProcessing(recurring: false);
    }

    public void DestroyIntervalTimer()
    {
        m_intervalTimer?.RemoveFromProcessing();
        m_intervalTimer = null;
    }

    /// <summary>Lets the anchor's next text open.</summary>
    public void OnIntervalTimerComplete(Timer timer)
    {
        DestroyIntervalTimer();
        if (FloatTextManager.HasInstance)
            FloatTextManager.Instance.OnSpawnIntervalComplete(m_worldAnchor);
    }

    protected override void OnCreated()
    {
        m_uiTemplate = Owner.Get<UIScreen>();
        m_autoClose = Owner.Get<FloatTextAutoClose>();
        m_speedChangeCallback = new(SetSpeed);
    }

    protected override void OnActivated()
    {
        SetMultipliers(m_textScale.At(0), m_textVelocityMult);
        m_battle = FloatTextManager.Battle;
        m_battle?.AddSpeedCallback(m_speedChangeCallback);
    }

    protected override void OnDeactivated()
    {
        // The next text is opened one frame later, so that it doesn't happen while this one, or a whole phase, is closing its screens.
        if (m_intervalTimer is not null && m_worldAnchor is var anchor && FloatTextManager.IsUsable)
            FloatTextManager.Instance.After(0, () => FloatTextManager.Instance.OnSpawnIntervalComplete(anchor));
        DestroyIntervalTimer();
        m_battle?.RemoveSpeedCallback(m_speedChangeCallback);
        SetSpeed(CombatPlaySpeed.OneX);
        SetMultipliers(1, 1);
        Owner.Box?.AnchoredPosition = Vector2.Zero;
        m_battle = null;
        m_worldAnchor = null;
        m_camera = null;
        m_before = null;
        m_turn = 0;
    }

    /// <summary>Keeps this text below the previous ones in the same column. Texts in different columns don't affect each other.</summary>
    private void StayBelowThoseBefore(float column)
    {
        m_before = UIManager.Instance.OpenUIs.Select(screen => screen.Owner.Get<FloatTextUI>())
            .Where(other => other is { m_turn: > 0 } && other.m_worldAnchor == m_worldAnchor && other.m_column == column)
            .MaxBy(other => other!.m_turn);
        m_column = column;
        m_turn = Clock.Frame;
        UpdateWorldPosition();
    }

    private IEnumerator Move()
    {
        while (true)
        {
            yield return Wait.Frame;
            // The text doesn't age during a pause, so it mustn't fall either.
            var seconds = TimeManager.Instance.DeltaTimePause;
            m_directionVector.Y -= m_gravityStrength * seconds;
            m_offset += m_speedMult * seconds * m_directionVector;
            UpdateWorldPosition();
        }
    }
}
