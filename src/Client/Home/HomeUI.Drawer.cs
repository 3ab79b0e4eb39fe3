namespace MORV.Client;

// A second row of ways out, for what isn't needed every evening. It stays away until it is pulled out.
public sealed partial class HomeUI
{
    private const string SLIDE_IN_BOOL_NAME = "bSlide";

    private readonly Animator m_slideInAnimator = null!;

    /// <summary>Pulls the row out, and pushes it back.</summary>
    private readonly SceneObject m_slideInButton = null!;

    /// <summary>For the developer: any currency on a click.</summary>
    private readonly SceneObject m_csrCurrencyAnchor = null!, m_csrCurrencyButton = null!;

    private bool m_slideInOn;

    public void CSRCurrencyTesterEnabled(bool value) => m_csrCurrencyAnchor.IsActive = value;

    private void SetSlideInOn(bool value)
    {
        if (value == m_slideInOn)
            return;
        m_slideInOn = value;
        m_slideInAnimator.SetBool(SLIDE_IN_BOOL_NAME, value);
    }

    private void OnSlideInButtonClicked() => SetSlideInOn(!m_slideInOn);

    /// <summary>An empty drawer has no handle.</summary>
    private void RefreshSlideIn()
    {
        m_csrCurrencyButton.IsActive = MORVUIPatching.ShowsDiagnostics;
        m_slideInButton.IsActive = m_csrCurrencyButton.IsActive
            || m_slideInAnimator.Owner.All<LockableHomeButton>(inactiveToo: true).Exists(button => button.Owner.IsActive);
    }

    private void OnCurrencyTesterClicked() => CSRCurrencyTesterEnabled(!m_csrCurrencyAnchor.IsActive);
}
