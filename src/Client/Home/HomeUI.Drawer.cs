namespace MORV.Client;

// A drawer with a second row of buttons, for places that aren't needed every day. It is hidden until it is pulled out.
public sealed partial class HomeUI
{
    private const string SLIDE_IN_BOOL_NAME = "bSlide";

    [FromLayout] private readonly Animator m_slideInAnimator = null!;

    /// <summary>Opens and closes the drawer.</summary>
    [FromLayout] private readonly SceneObject m_slideInButton = null!;

    /// <summary>For developers: grants any currency on a click.</summary>
    [FromLayout] private readonly SceneObject m_csrCurrencyAnchor = null!, m_csrCurrencyButton = null!;

    private bool m_slideInOn;

    public void CSRCurrencyTesterEnabled(bool value) => m_csrCurrencyAnchor.IsActive = value;

    public void SetSlideInOn(bool value)
    {
        if (value == m_slideInOn)
            return;
        m_slideInOn = value;
        m_slideInAnimator.SetBool(SLIDE_IN_BOOL_NAME, value);
    }

    [FromLayout]
    public void OnSlideInButtonClicked() => SetSlideInOn(!m_slideInOn);

    /// <summary>Hides the drawer's handle if the drawer is empty.</summary>
    private void RefreshSlideIn()
    {
        m_csrCurrencyButton.IsActive = MORVUIPatching.IsDeveloperMode;
        m_slideInButton.IsActive = m_csrCurrencyButton.IsActive
            || m_slideInAnimator.Owner.All<LockableHomeButton>(inactiveToo: true).Exists(button => button.Owner.IsActive);
    }

    [FromLayout]
    private void OnCurrencyTesterClicked() => CSRCurrencyTesterEnabled(!m_csrCurrencyAnchor.IsActive);
}
