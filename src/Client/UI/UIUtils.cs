namespace MORV.Client;

/// <summary>Helpers for optional parts of a layout. If the object is missing or the name is empty, they do nothing and return false or 0.</summary>
public static class UIUtils
{
    /// <returns>Whether the object is active now.</returns>
    public static bool SetActive(SceneObject? it, bool active) => it.Alive() && (it.IsActive = active);

    /// <inheritdoc cref="SetActive(SceneObject?, bool)"/>
    public static bool SetActive(Component? component, bool active) => SetActive(component.OrNone()?.Owner, active);

    /// <param name="mustBeFullyOnScreen">If false, a single visible corner is enough.</param>
    public static bool IsObjectOnScreen(Box? box, Camera? camera, bool mustBeFullyOnScreen)
    {
        if (box is not { Owner.IsActiveInScene: true } || !camera.Alive())
            return false;

        var window = new Rect(0, 0, Device.ScreenSize.X, Device.ScreenSize.Y);
        Span<Vector3> corners = stackalloc Vector3[4];
        box.WorldCorners(corners);
        var inside = 0;
        foreach (var corner in corners)
            inside += window.Contains(camera.ToScreen(corner).AsVector2()) ? 1 : 0;
        return mustBeFullyOnScreen ? inside == corners.Length : inside > 0;
    }

    /// <inheritdoc cref="IsObjectOnScreen(Box?, Camera?, bool)"/>
    [PublicAPI]
    public static bool IsObjectOnScreen(Component? component, Camera? camera, bool mustBeFullyOnScreen) =>
        IsObjectOnScreen(component.OrNone()?.Owner.Box, camera, mustBeFullyOnScreen);

    public static void SetBool(Animator? animator, string? name, bool value) => IfNamed(animator, name)?.SetBool(name!, value);

    public static bool GetBool(Animator? animator, string? name) => IfNamed(animator, name)?.GetBool(name!) ?? false;

    public static void SetInteger(Animator? animator, string? name, int value) => IfNamed(animator, name)?.SetInteger(name!, value);

    public static int GetInteger(Animator? animator, string? name) => IfNamed(animator, name)?.GetInteger(name!) ?? 0;

    public static void SetFloat(Animator? animator, string? name, float value) => IfNamed(animator, name)?.SetFloat(name!, value);

    public static float GetFloat(Animator? animator, string? name) => IfNamed(animator, name)?.GetFloat(name!) ?? 0;

    public static void SetTrigger(Animator? animator, string? name) => IfNamed(animator, name)?.SetTrigger(name!);

    public static void ResetTrigger(Animator? animator, string? name) => IfNamed(animator, name)?.ResetTrigger(name!);

    [PublicAPI]
    public static void Play(Animator? animator, string? state) => IfNamed(animator, state)?.Play(state!);

    /// <param name="stateHash">A hash from <see cref="Animator.Hash"/>.</param>
    [PublicAPI]
    public static void Play(Animator? animator, int stateHash) => animator?.Play(stateHash);

    /// <summary>Applies changed parameters in this frame.</summary>
    public static void UpdateAnimator(Animator? animator) => animator?.Evaluate(0);

    public static void SetSpeed(Animator? animator, float speed) => animator?.Speed = speed;

    // Animators that are destroyed or not initialised yet ignore calls by themselves.
    private static Animator? IfNamed(Animator? animator, string? name) => string.IsNullOrEmpty(name) ? null : animator;
}
