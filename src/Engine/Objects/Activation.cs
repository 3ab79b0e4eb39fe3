namespace Engine;

/// <summary>
/// Activates and deactivates whole trees, within the call that causes it. First all flags are set, then the hooks run, parents before
/// children. A hook can activate, move or destroy anything, even objects that still wait for their own hooks. So each step checks whether
/// it is still due, and a call from inside a hook finishes what the outer call has begun.
/// </summary>
internal static class Activation
{
    /// <summary>Objects whose hooks haven't run yet. Nested calls share the list: each one uses the part behind those of the others.</summary>
    private static readonly List<SceneObject> sm_waiting = [];

    /// <summary>How many nested calls are running.</summary>
    private static int sm_calls;

    /// <summary>Has to be called after each change of a flag or a parent.</summary>
    public static void Update(SceneObject it)
    {
        var active = it.MayBeActive;
        if (it.IsActiveInScene != active)
            SetFlags(it, active);
        // If no hook is running and this object is up to date, so is everything below it.
        if (it.IsAwake == active && sm_calls == 0)
            return;
        if (active)
            Wake(it);
        else
            Sleep(it);
    }

    private static void Wake(SceneObject it)
    {
        sm_calls++;
        var first = sm_waiting.Count;
        Gather(it);
        var last = sm_waiting.Count;
        for (var i = first; i < last; i++)
        {
            foreach (var component in sm_waiting[i].ComponentSpan)
            {
                if (component.Owner.IsActiveInScene)
                    component.TellCreated();
            }
        }
        for (var i = first; i < last; i++)
        {
            var next = sm_waiting[i];
            if (!next.IsActiveInScene)
                continue;
            next.IsAwake = true;
            foreach (var component in next.ComponentSpan)
                component.Follow();
        }
        sm_waiting.RemoveRange(first, sm_waiting.Count - first);
        sm_calls--;
    }

    private static void Sleep(SceneObject it)
    {
        sm_calls++;
        it.IsAwake = false;
        foreach (var component in it.ComponentSpan)
            component.Follow();

        var first = sm_waiting.Count;
        sm_waiting.AddRange(it.ChildSpan);
        var last = sm_waiting.Count;
        for (var i = first; i < last; i++)
        {
            // Skip objects that a handler has moved below an active parent.
            if (!sm_waiting[i].IsActiveInScene)
                Sleep(sm_waiting[i]);
        }
        sm_waiting.RemoveRange(first, sm_waiting.Count - first);
        sm_calls--;
    }

    private static void Gather(SceneObject it)
    {
        sm_waiting.Add(it);
        foreach (var child in it.ChildSpan)
        {
            if (child.IsActiveInScene)
                Gather(child);
        }
    }

    private static void SetFlags(SceneObject it, bool active)
    {
        it.IsActiveInScene = active;
        foreach (var child in it.ChildSpan)
        {
            if (child.IsActiveInScene != child.MayBeActive)
                SetFlags(child, active);
        }
    }
}
