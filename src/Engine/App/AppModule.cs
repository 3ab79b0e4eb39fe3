namespace Engine;

/// <summary>
/// A subsystem such as input, UI, world or sound: what it does in each frame, and all of its state. It is created and closed with its app,
/// so that tests don't share anything.
/// </summary>
internal abstract class AppModule
{
    /// <summary>Runs in step 2 of the frame.</summary>
    public virtual void ReadInput() { }

    /// <summary>Runs in step 5, after the animators.</summary>
    public virtual void Animate() { }

    /// <summary>Runs in steps 7 and 9. Step 9 only handles what has changed since step 7.</summary>
    public virtual void LayOut() { }

    /// <summary>Called when the window gets or loses the keyboard focus.</summary>
    public virtual void OnFocus(bool focused) { }

    /// <summary>Called when the app ends.</summary>
    public virtual void Close() { }
}
