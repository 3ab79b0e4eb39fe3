namespace MORV.Client;

/// <summary>
/// A lightweight pop-up that isn't a screen: it is created to be shown once, and destroyed when it is closed. An animator on the same
/// object is controlled by its flag "bShow", and reports back through the methods marked with <see cref="AnimatorEventAttribute"/>.
/// </summary>
public class Popup : Component
{
    private const string SHOW = "bShow";

    private bool m_bShown, m_isClosing;

    /// <summary>Raised once, with whether the pop-up was cancelled.</summary>
    public event Action<bool>? OnClose;

    private Animator? LiveAnimator => Owner.Get<Animator>() is { IsLive: true } animator ? animator : null;

    public void ClosePopup(bool cancelled)
    {
        var listeners = OnClose;
        OnClose = null;
        m_isClosing = true;
        listeners?.Invoke(cancelled);

        LiveAnimator?.SetBool(SHOW, false);
        if (!m_bShown || LiveAnimator is null)
            OnCloseComplete();
    }

    [AnimatorEvent]
    public void OnOpenBegin() => m_bShown = true;

    [AnimatorEvent]
    public void OnCloseComplete() => Owner.Destroy();

    protected override void OnActivated()
    {
        // An object above it was switched off while the pop-up was closing, so the animator never finished.
        if (m_isClosing)
        {
            OnCloseComplete();
            return;
        }

        // The animator may be activated after this component, but its flag can already be set.
        var animator = Owner.Get<Animator>() is { Enabled: true } enabled ? enabled : null;
        if (UIUtils.GetBool(animator, SHOW))
            return;

        m_bShown = false;
        UIUtils.SetBool(animator, SHOW, true);
        UIUtils.UpdateAnimator(animator);
    }
}
