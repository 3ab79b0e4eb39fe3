using MORV.Client;

namespace Platform.Trails;

/// <summary>Updates all trails after everything else has moved, at the battle's speed.</summary>
[StartsWithGame(StartOrder.Trails)]
public sealed class TrailManager : MonoSingleton<TrailManager>
{
    private readonly List<Trail> m_trails = [];

    private int m_pauseCount;

    /// <summary>Reference-counted: everyone who sets it must clear it again.</summary>
    public bool IsPaused
    {
        get => m_pauseCount > 0;
        set => m_pauseCount += value ? 1 : -1;
    }

    private bool IsIdle => m_trails.Count == 0 || IsPaused || TimeManager.Instance.DeltaTimeScaledPause <= 0;

    public void RegisterTrail(Trail trail) => m_trails.Add(trail);

    public void UnregisterTrail(Trail trail) => m_trails.Remove(trail);

    protected override void OnLateUpdate()
    {
        if (IsIdle)
            return;
        var eye = (Camera.Main ?? Scene.All<Camera>().FirstOrDefault())?.Owner.Position ?? Vector3.Zero;
        foreach (var trail in m_trails)
            trail.DoUpdate(TimeManager.Instance.DeltaTimeScaledPause, eye);
    }

    protected override void OnFixedStep()
    {
        if (IsIdle)
            return;
        foreach (var trail in m_trails)
        {
            if (trail.EnablePhysics)
                trail.PhysicsStep((float)Clock.FixedStep * TimeManager.Instance.TimeScale);
        }
    }
}
