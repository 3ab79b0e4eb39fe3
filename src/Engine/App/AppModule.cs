namespace Engine;

/// <summary>
/// What one subject (input, UI, world, sound) does in each frame, with all the state that it keeps:
/// made with the app and gone with it, so that no test sees another's leftovers.
/// </summary>
internal abstract class AppModule
{
    /// <summary>Step 2.</summary>
    public virtual void ReadInput() { }

    /// <summary>Step 5, after the animators.</summary>
    public virtual void Animate() { }

    /// <summary>Steps 7 and 9. In step 9 only what has changed since is to be done.</summary>
    public virtual void LayOut() { }

    /// <summary>The window got or lost the keyboard.</summary>
    public virtual void OnFocus(bool focused) { }

    /// <summary>The app ends.</summary>
    public virtual void Close() { }
}
