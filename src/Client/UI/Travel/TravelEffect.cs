namespace MORV.Client;

/// <summary>
/// Something that flies to a target. It may wait and jump aside first, and leaves an effect behind when it arrives. It comes from a pool,
/// and returns there by itself when its trail has faded.
/// </summary>
public partial class TravelEffect : Component, IPrecache
{
    private const int END_VFX_PRECACHE_COUNT = 6;

    /// <summary>How many seconds it waits before it moves.</summary>
    [FromLayout] private readonly float m_startDelay;

    /// <summary>The maximum of a random additional delay, in seconds.</summary>
    [FromLayout] private readonly float m_startDelayRandomRange;

    /// <summary>The travel time in seconds, depending on the distance as a fraction of the window's average side length.</summary>
    [FromLayout] private readonly Curve m_travelTimes = new();

    /// <summary>How many seconds after the arrival the end effect appears.</summary>
    [FromLayout] private readonly float m_endDelay;

    [FromLayout, TemplateIDField] private readonly int m_endVFX;
    [FromLayout] private readonly SceneObject? m_hideAtEnd;
    [FromLayout] private readonly TravelTrail? m_trail;
    [FromLayout] private readonly bool m_pausable = true;

    private TravelEffectsBurstSettings? m_burstSettings;
    private List<Particles>? m_particles;
    private TravelStyle? m_travelStyle;
    private Action<TravelEffect>? m_callback;
    private Vector3 m_burstStartPos, m_burstTargetVector;
    private float m_accumulatedTime, m_startTimeOffset, m_burstDelay;
    private bool m_hasArrived;
    private Routine? m_waitForExpireCR;

    /// <summary>Whether it stops while the game is paused.</summary>
    public bool Pausable => m_pausable;

    /// <summary>The object that moves.</summary>
    public SceneObject Transform => Owner;

    public SceneObject? Target => m_travelStyle?.Target;

    public float TravelTime { get; private set; }

    private Vector3 Position
    {
        get => m_travelStyle!.GetTransformPosition(Transform);
        set => m_travelStyle!.SetTransformPosition(Transform, value);
    }

    public virtual void OnPrecache(bool async)
    {
        if (m_endVFX != tid.NULL)
            PrefillHelper.CacheAndPrefill(m_endVFX, END_VFX_PRECACHE_COUNT);
    }

    /// <summary>Starts a flight from the current position.</summary>
    public void Init(TravelStyle style, float travelTime, Action<TravelEffect>? callback, int pathIndex)
    {
        m_travelStyle = style;
        Init(travelTime, callback, pathIndex);
    }

    /// <summary>Removes the callback, so that the arrival isn't reported.</summary>
    public void ClearCallback() => m_callback = null;

    public void SetTravelTimeFrom(Vector3 startPos)
    {
        var distance = m_travelStyle?.GetScreenDist(CameraHelpers.CameraOf(Transform), startPos).Length() ?? 0;
        TravelTime = m_travelTimes.At(distance / ((Device.ScreenSize.X + Device.ScreenSize.Y) / 2));
    }

    public void ToggleParticles(bool on)
    {
        foreach (var particles in m_particles ?? [])
            particles.IsEmitting = on;
    }

    /// <summary>Whether particles are still visible. On a canvas, this means the trail.</summary>
    public bool CheckParticlesAlive() => m_trail is { IsSeen: true } || m_particles?.Exists(static particles => particles.Count > 0) == true;

    public virtual EffectHelper? CreateEndVFX()
    {
        var effect = m_endVFX == tid.NULL ? null : EffectHelper.CreateEffect(m_endVFX, Transform.Parent);
        if (effect is not null)
            m_travelStyle?.SetEndEffectInitializePosition(effect, Transform);
        return effect;
    }

    protected virtual void Init(float travelTime, Action<TravelEffect>? callback, int pathIndex)
    {
        m_callback = callback;
        TravelTime = travelTime;
        if (travelTime == OWN_TIME)
            SetTravelTimeFrom(Position);
        m_startTimeOffset = UpTo(m_startDelayRandomRange);
        ChoosePath(pathIndex);

        m_accumulatedTime = 0;
        m_burstDelay = 0;
        m_hasArrived = false;
        if (m_burstSettings is { m_active: true } burst)
        {
            m_burstStartPos = Position;
            m_burstTargetVector = m_travelStyle!.GetBurstDistance(burst) * new Vector3(UpTo(2) - 1, UpTo(2) - 1, UpTo(2) - 1);
            m_burstDelay = burst.m_timeForBurst + burst.m_timeToLinger + UpTo(burst.m_timeToLingerRandomRange);
        }
        LookAtTarget();
        ToggleParticles(true);
        m_hideAtEnd?.IsActive = true;

        static float UpTo(float most) => VisualRandom.Shared.NextSingle() * most;
    }

    protected override void OnCreated()
    {
        m_particles = Owner.All<Particles>();
        m_burstSettings = Owner.Get<TravelEffectsBurstSettings>();
    }

    protected override void OnUpdate()
    {
        var seconds = m_pausable ? TimeManager.Instance.DeltaTimePause : TimeManager.Instance.DeltaTimeReal;
        if (m_waitForExpireCR is not null || m_travelStyle is null || seconds == 0)
            return;

        m_travelStyle.UpdateTargetPos();
        m_accumulatedTime += seconds;
        var time = m_accumulatedTime - (m_startDelay + m_startTimeOffset + m_burstDelay);
        if (time >= TravelTime)
        {
            Arrive(time - TravelTime);
            return;
        }

        LookAtTarget();
        if (time >= 0)
            Travel(time / TravelTime);
        else if (time >= -m_burstDelay)
            Position = m_burstStartPos + m_burstSettings!.m_movementEasing.At((time + m_burstDelay) / m_burstDelay) * m_burstTargetVector;
    }

    /// <summary>An effect that is removed on its way counts as arrived.</summary>
    protected override void OnDeactivated()
    {
        if (GameManager.ShuttingDown || m_travelStyle is null)
            return;

        TellArrival();
        m_waitForExpireCR = null;
        m_travelStyle = null;
        // If the effect was hidden with its parent, it would otherwise reappear with it.
        GameObjectPool.ReleaseToPool(this);
    }

    private void Arrive(float secondsAgo)
    {
        if (!m_hasArrived)
        {
            m_hasArrived = true;
            Position = m_travelStyle!.TargetPos;
            m_hideAtEnd?.IsActive = false;
            TellArrival();
        }
        // The callback may have removed the effect, or even started it again.
        if (m_travelStyle is null || !m_hasArrived || secondsAgo < m_endDelay)
            return;

        CreateEndVFX();
        if (CheckParticlesAlive())
            m_waitForExpireCR = StartRoutine(WaitForExpire());
        else
            GameObjectPool.ReleaseToPool(this);
    }

    private void TellArrival()
    {
        var callback = m_callback;
        m_callback = null;
        callback?.Invoke(this);
    }

    private IEnumerator WaitForExpire()
    {
        ToggleParticles(false);
        do
            yield return Wait.Frame;
        while (CheckParticlesAlive());
        GameObjectPool.ReleaseToPool(this);
    }
}
