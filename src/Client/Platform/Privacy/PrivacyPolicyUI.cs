using MORV.Client;

namespace Platform.Privacy;

/// <summary>Asks the player to accept the privacy policy of their country before any data is sent.</summary>
public sealed class PrivacyPolicyUI : Component
{
    [FromLayout] private readonly LocalizedHyperlinkText? m_policy;
    [FromLayout] private readonly LocalizationText? m_messageOptOut, m_textConfirmOptOut, m_textDeclineOptOut;
    [FromLayout] private readonly bool m_closeOnAccept = true;

    /// <summary>Raised when the player has accepted the policy.</summary>
    [PublicAPI] public event Action? OnClose;

    [FromLayout]
    public void OnClickAccept()
    {
        PrivacyPolicy.OptIn();
        OnClose?.Invoke();
        if (m_closeOnAccept)
            UIManager.CloseUI(this);
    }

    [FromLayout]
    public void OnClickView() => HyperlinkController.OpenURL(PrivacyPolicy.GetPrivacyPolicyURL());

    [FromLayout]
    public void OnClickOptOut()
    {
        if (m_messageOptOut.IsNullOrEmpty() || m_textConfirmOptOut.IsNullOrEmpty() || m_textDeclineOptOut.IsNullOrEmpty())
            OnClickExit();
        else
            MessageBox.Custom(
                m_messageOptOut, new ButtonConfig(m_textDeclineOptOut), new ButtonConfig(m_textConfirmOptOut, OnClickExit) { IsCostly = true });
    }

    /// <summary>Withdraws the consent and quits, because the game can't be played without it.</summary>
    public void OnClickExit()
    {
        PrivacyPolicy.OptOut();
        MessageBox.Quit();
    }

    public IEnumerator InitURL()
    {
        yield return Wait.EndOfFrame;
        m_policy?.RefreshText();
    }

    protected override void OnCreated() => m_policy?.MadLibs.AddVerbatim("URL", PrivacyPolicy.GetPrivacyPolicyURL());

    protected override void OnStarted() => StartRoutine(InitURL());
}
