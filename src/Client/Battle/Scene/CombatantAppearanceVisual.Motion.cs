namespace MORV.Client;

// Moves and turns the figure, on the battle's clock. The callback of each motion is called exactly once, however the motion ends.
public sealed partial class CombatantAppearanceVisual
{
    private Quaternion m_homeRotation = Quaternion.Identity;
    private Routine? m_move, m_turn;

    /// <param name="distanceCurve">The fraction of the distance over the fraction of the time; null for a constant speed.</param>
    /// <param name="heightCurve">The height above the straight line, or null.</param>
    public void MoveToLocation(SceneObject? node, float duration, Curve? distanceCurve, Curve? heightCurve, Action? onComplete)
    {
        EndMotion(ref m_move);
        var from = Owner.Position;
        var to = node?.Position ?? Owner.Position;
        StartMotion(ref m_move, node is null ? 0 : duration, onComplete, t => Owner.Position = t >= 1
            ? to
            : Vector3.Lerp(from, to, distanceCurve?.At(t) ?? t) + Vector3.UnitY * (heightCurve?.At(t) ?? 0));
    }

    /// <summary>Turns the figure's printed side towards the node.</summary>
    public void LookAt(SceneObject? node, float duration, Curve? rotationCurve, Action? onComplete)
    {
        var away = Owner.Position - (node?.Position ?? Owner.Position);
        var rotation = node is null ? Owner.Rotation : Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(away.X, away.Z));
        Turn(rotation, node is null ? 0 : duration, rotationCurve, onComplete);
    }

    public Routine? RestoreOriginalRotation(float duration, Curve? rotationCurve, Action? onComplete) =>
        Turn(m_homeRotation, duration, rotationCurve, onComplete);

    /// <summary>Calls the step with the fraction of the time that has passed. The last call is always with exactly 1.</summary>
    private static IEnumerator Run(float seconds, Action<float> step, Action? onComplete = null, Func<bool>? until = null)
    {
        try
        {
            for (float passed = 0; passed < seconds && until?.Invoke() != true; passed += TimeManager.Instance.DeltaTimeScaledPause)
            {
                step(passed / seconds);
                yield return Wait.Frame;
            }
            step(1);
        }
        finally
        {
            onComplete?.Invoke();
        }
    }

    private Routine? Turn(Quaternion to, float duration, Curve? curve, Action? onComplete)
    {
        EndMotion(ref m_turn);
        var from = Owner.Rotation;
        StartMotion(ref m_turn, duration, onComplete, t => Owner.Rotation = t >= 1 ? to : Quaternion.Slerp(from, to, curve?.At(t) ?? t));
        return m_turn;
    }

    /// <summary>Cancels a motion. If its callback starts another one, that is cancelled too.</summary>
    private static void EndMotion(ref Routine? motion)
    {
        while (motion is { } running)
        {
            motion = null;
            running.Cancel();
        }
    }

    private void StartMotion(ref Routine? motion, float seconds, Action? onComplete, Action<float> step)
    {
        if (IsLive && seconds > 0)
        {
            motion = StartRoutine(Run(seconds, step, onComplete));
            return;
        }

        // Don't change the motion after the callback, because it may have started the next one.
        step(1);
        onComplete?.Invoke();
    }
}
