namespace MORV.Client;

/// <summary>
/// A light pop-up that is no screen: it lives from its making until it is closed, and is never used again. An animator beside
/// it is asked through its flag "bShow" and answers with the two events below.
/// </summary>
public class Popup : Component
{
    private const string SHOW = "bShow";

    private bool m_bShown, m_isClosing;

    /// <summary>Each listener is told once. True: it was cancelled.</summary>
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
        // Whatever it hangs on was switched off while it was closing, so the animator never came to its end.
        if (m_isClosing)
        {
            OnCloseComplete();
            return;
        }

        // The animator may wake after this component, but takes its flag all the same.
        var animator = Owner.Get<Animator>() is { Enabled: true } enabled ? enabled : null;
        if (UIUtils.GetBool(animator, SHOW))
            return;

        m_bShown = false;
        UIUtils.SetBool(animator, SHOW, true);
        UIUtils.UpdateAnimator(animator);
    }
}
