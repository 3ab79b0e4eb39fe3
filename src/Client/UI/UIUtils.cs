namespace MORV.Client;

/// <summary>
/// For parts that a layout may leave out: without the object, or with an empty name, these do nothing and give false or 0.
/// </summary>
public static class UIUtils
{
    /// <returns>Whether it is on now.</returns>
    public static bool SetActive(SceneObject? it, bool active) => it.Alive() && (it.IsActive = active);

    /// <inheritdoc cref="SetActive(SceneObject?, bool)"/>
    public static bool SetActive(Component? component, bool active) => SetActive(component.OrNone()?.Owner, active);

    /// <param name="mustBeFullyOnScreen">False: one corner is enough.</param>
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

    public static void Play(Animator? animator, string? state) => IfNamed(animator, state)?.Play(state!);

    /// <param name="stateHash">As <see cref="Animator.Hash"/> gives it.</param>
    public static void Play(Animator? animator, int stateHash) => animator?.Play(stateHash);

    /// <summary>What was just set shows in this frame.</summary>
    public static void UpdateAnimator(Animator? animator) => animator?.Evaluate(0);

    public static void SetSpeed(Animator? animator, float speed) => animator?.Speed = speed;

    // An animator that is gone or not yet initialised keeps still by itself.
    private static Animator? IfNamed(Animator? animator, string? name) => string.IsNullOrEmpty(name) ? null : animator;
}
