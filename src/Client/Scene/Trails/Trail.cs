namespace Platform.Trails;

/// <summary>Leaves points behind its moving object. They live for a while, may drift, and are drawn as a strip or a tube.</summary>
public sealed partial class Trail : Component
{
    [FromLayout] public float m_initialThickness = 1;
    [FromLayout] public Color m_initialColor = new(1, 1, 1);
    [FromLayout] public Vector3 m_initialVelocity;

    /// <summary>The minimum time between two points, in seconds.</summary>
    [FromLayout] public float m_timeInterval = 0.025f;

    /// <summary>The minimum distance between two points.</summary>
    [FromLayout] public float m_minDistance = 0.025f;

    /// <summary>How many seconds a point lives.</summary>
    [FromLayout] public float m_duration = 2;

    [FromLayout] public bool m_enablePhysics;

    /// <summary>For how many seconds the trail has already been running when it first appears.</summary>
    [FromLayout] public float m_warmup;

    [FromLayout] public Vector3 m_gravity;

    /// <summary>How much of the emitter's velocity a new point gets, from 0 to 1.</summary>
    [FromLayout] public float m_inertia;

    /// <summary>How much the emitter's earlier velocity counts, from 0 to 1.</summary>
    [FromLayout] public float m_velocitySmoothing = 0.75f;

    /// <summary>The fraction of its velocity that a point loses per second.</summary>
    [FromLayout] public float m_damping = 0.75f;

    private Vector3 m_velocity, m_previousPosition;
    private float m_accumulatedTime;

    /// <summary>Sorted by age, the oldest first.</summary>
    public List<TrailPoint> Points { get; } = [];

    /// <summary>If false, the trail ends here and fades away. Setting it to true again starts a new piece.</summary>
    public bool Emit { get; set; }

    public bool WarmedUp { get; set; }

    public bool EnablePhysics => m_enablePhysics;

    public void DoUpdate(float deltaTime, Vector3 cameraPosition)
    {
        if (deltaTime > 0)
            m_velocity = Vector3.Lerp((Owner.Position - m_previousPosition) / deltaTime, m_velocity, Math.Clamp(m_velocitySmoothing, 0, 1));
        m_previousPosition = Owner.Position;
        Advance(deltaTime);
        UpdateMesh(cameraPosition);
    }

    public void PhysicsStep(float deltaTime)
    {
        if (!WarmedUp)
        {
            WarmedUp = true;
            for (var left = m_warmup; m_enablePhysics && deltaTime > 0 && deltaTime < left; left -= deltaTime)
            {
                PhysicsStep(deltaTime);
                Advance(deltaTime);
            }
        }

        var kept = MathF.Pow(1 - Math.Clamp(m_damping, 0, 1), deltaTime);
        for (var i = 0; i < Points.Count; i++)
        {
            var velocity = kept * (Points[i].Velocity + m_gravity * deltaTime);
            Points[i] = Points[i] with { Velocity = velocity, Position = Points[i].Position + velocity * deltaTime };
        }
    }

    protected override void OnActivated()
    {
        m_previousPosition = Owner.Position;
        m_velocity = Vector3.Zero;
        m_accumulatedTime = 0;
        Emit = true;
        TrailManager.Instance.RegisterTrail(this);
    }

    protected override void OnDeactivated()
    {
        if (TrailManager.HasInstance)
            TrailManager.Instance.UnregisterTrail(this);
        Points.Clear();
        WarmedUp = false;
        UpdateMesh(Vector3.Zero);
    }

    private void Advance(float deltaTime)
    {
        EmitPoint(deltaTime);
        SnapNewestPoint();
        Age(deltaTime);
    }

    private void EmitPoint(float deltaTime)
    {
        m_accumulatedTime += deltaTime;
        if (!Emit || m_accumulatedTime < m_timeInterval)
            return;
        if (Points is [.., var dropped, _] && Vector3.Distance(dropped.Position, Owner.Position) < m_minDistance)
            return;
        m_accumulatedTime = 0;
        var velocity = m_initialVelocity + m_velocity * m_inertia;
        Points.Add(new(Owner.Position, velocity, Owner.Right, Owner.Forward, m_initialColor, m_initialThickness, m_duration));
    }

    /// <summary>Moves the newest point along with the emitter until the next one is dropped.</summary>
    private void SnapNewestPoint()
    {
        if (Points is not [.., { Discontinuous: false } newest])
            return;
        Points[^1] = Emit
            ? newest with { Position = Owner.Position, Tangent = Owner.Right, Normal = Owner.Forward }
            : newest with { Discontinuous = true };
    }

    /// <summary>Ages the points and removes dead ones. A smoothed trail keeps those that still shape the curve of a living one.</summary>
    private void Age(float deltaTime)
    {
        for (var i = Points.Count - 1; i >= 0; i--)
        {
            Points[i] = Points[i] with { Life = Points[i].Life - deltaTime };
            if (IsDead(i) && (m_smoothness <= 1 || IsDead(i + 1) && IsDead(i + 2)))
                Points.RemoveAt(i);
        }

        bool IsDead(int index) => Points[Math.Min(index, Points.Count - 1)].Life <= 0;
    }
}
