using System.Diagnostics.CodeAnalysis;

/// <summary>Runs routines that outlive screens. They can be counted and stopped by name.</summary>
public sealed class Runnable : MonoSingleton<Runnable>
{
    private readonly List<RunnableRoutine> m_routines = [];
    private readonly List<string> m_executingNames = [];

    static Runnable() => AppStatics.OnReset(() => OnUpdate = null);

    /// <summary>Raised once per frame, as soon as there is an instance.</summary>
    public static new event Action? OnUpdate;

    public static LogSubSystem SubSys { get; } = LogSubSystem.Create(nameof(Runnable));

    /// <summary>Starts a routine. Its first step runs within this call.</summary>
    /// <returns>Null if the routine ended in its first step, or if the app is ending.</returns>
    public static Routine? Run(IEnumerator routine, string? name = null) => ShuttingDown ? null : Instance.Start(routine, name ?? "");

    /// <summary>Ends all routines with this name once they have finished the step that they are in or waiting for.</summary>
    public static void Stop(string name) => End(name, handle => handle.Stop());

    /// <summary>Ends all routines with this name without running another step.</summary>
    public static void Cancel(string name) => End(name, handle => handle.Cancel());

    /// <summary>Counts the routines with this name, except those that have been told to end.</summary>
    public static int TrackedCount(string name) =>
        HasInstance ? Instance.m_routines.Count(routine => routine.Name == name && !routine.IsEnding) : 0;

    /// <summary>Gets the names of the routines whose steps are currently running, innermost last. Copy the list to keep it.</summary>
    public static bool GetExecutingRunnables([NotNullWhen(true)] out IReadOnlyList<string>? names)
    {
        names = HasInstance && Instance.m_executingNames.Count > 0 ? Instance.m_executingNames : null;
        return names is not null;
    }

    /// <summary>Raises <see cref="OnUpdate"/> and runs the next step of every routine, whatever it is waiting for.</summary>
    [PublicAPI]
    public void PulseRunnables()
    {
        RaiseUpdate();
        foreach (var routine in m_routines.ToList())
            routine.Handle!.Resume();
    }

    protected override void OnCreateInstance() => App.Current.Ticked += RaiseUpdate;

    protected override void OnDestroyed() => App.Current.Ticked -= RaiseUpdate;

    private static void RaiseUpdate() => OnUpdate?.Invoke();

    private static void End(string name, Action<Routine> end)
    {
        if (!HasInstance)
            return;
        foreach (var routine in Instance.m_routines.FindAll(routine => routine.Name == name))
        {
            routine.IsEnding = true;
            end(routine.Handle!);
        }
    }

    private Routine? Start(IEnumerator steps, string name)
    {
        var routine = new RunnableRoutine(name);
        routine.Handle = StartRoutine(Tracked(routine, steps));
        if (routine.Handle is not null)
            m_routines.Add(routine);
        return routine.Handle;
    }

    private IEnumerator Tracked(RunnableRoutine routine, IEnumerator steps)
    {
        try
        {
            yield return Named(routine.Name, steps);
        }
        finally
        {
            m_routines.Remove(routine);
        }
    }

    /// <summary>Steps of inner routines count as steps of the outer one.</summary>
    private IEnumerator Named(string name, IEnumerator steps)
    {
        using var ending = steps as IDisposable;
        while (Step(name, steps))
            yield return steps.Current is IEnumerator inner ? Named(name, inner) : steps.Current;
    }

    private bool Step(string name, IEnumerator steps)
    {
        if (name == "")
            return steps.MoveNext();
        m_executingNames.Add(name);
        try
        {
            return steps.MoveNext();
        }
        finally
        {
            m_executingNames.RemoveAt(m_executingNames.Count - 1);
        }
    }

    private sealed class RunnableRoutine(string name)
    {
        public string Name => name;
        public Routine? Handle { get; set; }
        public bool IsEnding { get; set; }
    }
}
