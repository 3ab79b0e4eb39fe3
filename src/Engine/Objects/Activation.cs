namespace Engine;

/// <summary>
/// Wakes and puts to sleep whole trees, inside the call that causes it. First every flag is right, then the hooks run,
/// parents before children. A hook may switch, move or destroy anything, also what is still waiting for its own hook:
/// so each step asks anew whether it is due, and a call from inside a hook finishes what the outer one has only begun.
/// </summary>
internal static class Activation
{
    /// <summary>Objects still to be told. Shared by nested calls, each of which uses the end beyond the others' part.</summary>
    private static readonly List<SceneObject> sm_waiting = [];

    /// <summary>How many calls are under way inside each other.</summary>
    private static int sm_calls;

    /// <summary>To be called after any change of a flag or a parent.</summary>
    public static void Update(SceneObject it)
    {
        var active = it.MayBeActive;
        if (it.IsActiveInScene != active)
            SetFlags(it, active);
        // Outside of any hook an object has heard how it stands, and so has everything beneath it.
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
            // Not those that a handler has moved to a living place.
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
