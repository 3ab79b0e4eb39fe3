namespace MORV.Client;

/// <summary>Lets events of controls and animators set a parameter of an animator by its name.</summary>
[PublicAPI]
public sealed class AnimatorParameterHelper : Component
{
    /// <summary>Null for the one on this object.</summary>
    [FromLayout] private readonly Animator? m_animator;

    private Animator? Animator => m_animator ?? Owner.Get<Animator>();

    public void SetBoolTrue(string name) => UIUtils.SetBool(Animator, name, true);

    public void SetBoolFalse(string name) => UIUtils.SetBool(Animator, name, false);

    public void SetTrigger(string name) => UIUtils.SetTrigger(Animator, name);

    public void ResetTrigger(string name) => UIUtils.ResetTrigger(Animator, name);

    public void AddToInt(string name) => Count(name, value => value + 1);

    public void SubtractFromInt(string name) => Count(name, value => value - 1);

    public void ResetInt(string name) => Count(name, _ => 0);

    private void Count(string name, Func<int, int> next)
    {
        if (Animator is { IsLive: true } animator)
            animator.SetInteger(name, next(animator.GetInteger(name)));
    }
}
