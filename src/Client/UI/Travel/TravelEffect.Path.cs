namespace MORV.Client;

// The movement itself: along the straight line to the target, with a lateral offset from a curve.
public partial class TravelEffect
{
    /// <summary>The step size for measuring the length of a path.</summary>
    private const float PATH_SAMPLE_RATE = 0.01f;

    [FromLayout] private readonly MovementType m_movement;

    /// <summary>The paths. Each curve gives the lateral offset over the course from 0 to 1, as a fraction of the remaining distance.</summary>
    [FromLayout] private readonly List<Curve> m_pathOffsets = [];

    /// <summary>Whether the offset is always upwards, instead of to the left of the direction of flight.</summary>
    [FromLayout] private readonly bool m_offsetGlobal;

    [FromLayout] private readonly bool m_lookAtTarget, m_mirrorGoingLeft;

    private Curve? m_path;
    private Vector3 m_offset;
    private float m_directTraveled, m_pathTotal, m_pathTraveled, m_pathTime;

    public enum MovementType { Linear, Accelerate, SmoothInOut }

    private float ParentScale => Transform.Parent?.WorldScale.X ?? 1;

    /// <summary>Turns the effect towards its target, or mirrors it. On a curved path, <see cref="Travel"/> does the turning.</summary>
    public void LookAtTarget()
    {
        if (m_travelStyle is null)
            return;

        var way = m_travelStyle.TargetPos - Position;
        var scale = Transform.LocalScale;
        if (m_lookAtTarget && m_path is null)
            Face(way);
        else if (!m_lookAtTarget && m_mirrorGoingLeft && way.X < 0 != scale.X < 0)
            Transform.LocalScale = scale with { X = -scale.X };
    }

    private void ChoosePath(int pathIndex)
    {
        m_offset = Vector3.Zero;
        m_directTraveled = 0;
        m_pathTotal = 0;
        m_pathTraveled = 0;
        m_pathTime = 0;
        m_path = m_pathOffsets.Count == 0 ? null : m_pathOffsets[(pathIndex < 0 ? VisualRandom.Shared.Next() : pathIndex) % m_pathOffsets.Count];
        if (m_path is null)
            return;

        for (var t = 0f; m_movement == MovementType.Linear && t < 1; t += PATH_SAMPLE_RATE)
            m_pathTotal += PathLength(t, Math.Min(t + PATH_SAMPLE_RATE, 1));
        if (m_lookAtTarget)
        {
            var ahead = UnitOf(m_travelStyle!.TargetPos - Position);
            Face(PATH_SAMPLE_RATE * ahead + m_path.At(PATH_SAMPLE_RATE) * AsideOf(ahead));
        }
    }

    /// <summary>Moves the effect. The target may move, so each step depends on the distance covered plus the distance left.</summary>
    private void Travel(float time)
    {
        var part = m_movement switch
        {
            MovementType.Accelerate => Smooth.Step(0, 2, time / 2),
            MovementType.SmoothInOut => Smooth.Step(0, 1, time),
            _ => m_path is null ? time : WalkPath(time * m_pathTotal),
        };
        var from = Position;
        var onLine = Position - m_offset;
        var left = m_travelStyle!.TargetPos - onLine;
        var distance = left.Length();
        var ahead = UnitOf(left);
        if (m_path is not null)
            m_offset = distance * m_path.At(part) * AsideOf(ahead);

        var step = (distance + m_directTraveled) * part - m_directTraveled;
        m_directTraveled += step;
        Position = onLine + m_offset + step * ahead;
        if (m_lookAtTarget && m_path is not null)
            Face(Position - from);
    }

    /// <returns>The position on the path, from 0 to 1, at which this length has been covered.</returns>
    private float WalkPath(float length)
    {
        while (m_pathTime < 1 && m_pathTraveled < length)
        {
            var share = Math.Min(1, (length - m_pathTraveled) / PathLength(m_pathTime, m_pathTime + PATH_SAMPLE_RATE));
            var next = m_pathTime + share * PATH_SAMPLE_RATE;
            m_pathTraveled = m_pathTraveled + PathLength(m_pathTime, next);
            m_pathTime = next;
            if (share < 1)
                break;
        }
        return Math.Min(m_pathTime, 1);
    }

    private float PathLength(float from, float to) => new Vector2(to - from, ParentScale * (m_path!.At(to) - m_path.At(from))).Length();

    private Vector3 AsideOf(Vector3 ahead) => m_offsetGlobal ? Vector3.UnitY : new(-ahead.Y, ahead.X, 0);

    private void Face(Vector3 way)
    {
        if (way != Vector3.Zero)
            Transform.Angles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
    }

    private static Vector3 UnitOf(Vector3 way) => way.LengthSquared() > 0 ? Vector3.Normalize(way) : Vector3.Zero;
}
