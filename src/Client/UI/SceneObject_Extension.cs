namespace MORV.Client;

/// <summary>Finds and changes objects and components by name. If there is no match, nothing happens.</summary>
[PublicAPI]
public static class SceneObject_Extension
{
    /// <summary>Returns the first component, depth first, whose object has exactly this name.</summary>
    public static T? GetComponentWithName<T>(this SceneObject? baseObject, string name, bool includeInactive = false) where T : Component =>
        baseObject?.All<T>(includeInactive).Find(component => component.Owner.Name == name);

    public static T? GetOrAddComponent<T>(this SceneObject? it) where T : Component, new() =>
        it.Alive() ? it.Get<T>() ?? it.Add<T>() : null;

    public static ButtonClickSound? AddRequiredButtonClicker(this SceneObject? it) => it.GetOrAddComponent<ButtonClickSound>();

    public static AnimationEventSoundBehavior? AddRequiredEventSounds(this SceneObject? it) =>
        it.GetOrAddComponent<AnimationEventSoundBehavior>();

    public static FootstepSound? AddRequiredFootstepSounds(this SceneObject? it) => it.GetOrAddComponent<FootstepSound>();

    public static T? SetComponentEnabled<T>(this SceneObject? parent, string objectName, bool enabled) where T : Component
    {
        var component = parent.GetComponentWithName<T>(objectName, includeInactive: true);
        component?.Enabled = enabled;
        return component;
    }

    public static void SetChildObjectActive(this SceneObject? parent, string objectName, bool active) =>
        parent?.Find(objectName)?.IsActive = active;

    public static void SetImage(this SceneObject? parent, string imageName, Sprite? image) =>
        parent.GetComponentWithName<Image>(imageName, includeInactive: true)?.Sprite = image;

    public static void SetLabelText(this SceneObject? parent, string labelName, string text) =>
        parent.GetComponentWithName<Label>(labelName, includeInactive: true)?.Text = text;

    public static void SetObjectFlagsRecursive(this SceneObject? it, ObjectFlags flags)
    {
        it?.Flags = flags;
        foreach (var child in it?.Children ?? [])
            child.SetObjectFlagsRecursive(flags);
    }

    /// <summary>Returns the active object of this name, or else an instantiated copy of one.</summary>
    public static SceneObject? FindOrFindClone(string name) => Scene.Find(name) ?? Scene.Find($"{name}(Clone)");

    /// <summary>Returns the world-space bounds around the object's position and all its renderers.</summary>
    public static Bounds GetTotalBounds(this SceneObject? it)
    {
        if (!it.Alive())
            return default;

        var min = it.Position;
        var max = it.Position;
        foreach (var renderer in it.All<Renderer>().Where(renderer => renderer.Enabled))
        {
            min = Vector3.Min(min, renderer.Bounds.Min);
            max = Vector3.Max(max, renderer.Bounds.Max);
        }
        return new(min, max);
    }

    /// <summary>Destroys the object in the next frame.</summary>
    public static void DestroyAfter(this SceneObject? it) => Runnable.Run(DestroyAfterRoutine(it), nameof(DestroyAfter));

    public static IEnumerator DestroyAfterRoutine(SceneObject? it)
    {
        yield return Wait.Frame;
        it?.Destroy();
    }
}
