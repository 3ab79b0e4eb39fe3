namespace MORV.Client;

/// <summary>Lets a layout's events set parameters of one of several animators: <c>clicked="SetTrigger(tCollect)"</c>.</summary>
[PublicAPI]
public sealed class MultiAnimatorParameterHelper : Component
{
    [FromLayout] private readonly List<Animator> m_animators = [];

    private int m_currentAnimator;

    public void SetCurrentAnimator(int index) => m_currentAnimator = index;

    /// <summary>Returns the selected animator, or null if there is none at that index.</summary>
    public Animator? GetAnimator() => m_animators.ElementAtOrDefault(m_currentAnimator);

    public void SetBoolTrue(string name) => UIUtils.SetBool(GetAnimator(), name, true);

    public void SetBoolFalse(string name) => UIUtils.SetBool(GetAnimator(), name, false);

    public void SetTrigger(string name) => UIUtils.SetTrigger(GetAnimator(), name);

    public void ResetTrigger(string name) => UIUtils.ResetTrigger(GetAnimator(), name);

    public void SetTriggerToAll(string name) => m_animators.ForEach(animator => UIUtils.SetTrigger(animator, name));

    public void AddToInt(string name) => ChangeInt(name, value => value + 1);

    public void SubtractFromInt(string name) => ChangeInt(name, value => value - 1);

    public void ResetInt(string name) => ChangeInt(name, _ => 0);

    private void ChangeInt(string name, Func<int, int> change)
    {
        if (GetAnimator() is { IsLive: true } animator)
            UIUtils.SetInteger(animator, name, change(UIUtils.GetInteger(animator, name)));
    }
}
