namespace MORV.Client;

/// <summary>Requests a code that links another device to this account, and shows it until it expires.</summary>
public sealed class LinkDeviceCodeDisplay : Component
{
    private const string LOADING_ID = "LINK_CODE_GENERATION";

    /// <summary>For how many seconds the button says that the code was copied.</summary>
    private const float COPIED_SECONDS = 2;

    [FromLayout] private readonly Label m_codeLabel = null!, m_expireTimeLabel = null!, m_copyText = null!;
    [FromLayout] private readonly LocalizationText m_codeGenerationErrorText = null!, m_codeExpiredText = null!;

    private string m_code = "";
    private bool m_isWaiting;

    public void OnCodeGenerated(string? code, TimeSpan expireTime)
    {
        // The screen was closed meanwhile. It will request a new code when it opens again.
        if (!m_isWaiting)
            return;
        EndWaiting();
        if (string.IsNullOrEmpty(code))
        {
            MessageBox.OK(m_codeGenerationErrorText, CloseUI);
            return;
        }
        ShowCode(code);
        m_codeLabel.Owner.IsActive = true;
        StartRoutine(CountdownToExpiration(expireTime));
    }

    public IEnumerator CountdownToExpiration(TimeSpan expireTime)
    {
        var end = Session.UtcNow + expireTime;
        while (true)
        {
            // Another device has used the code and taken over the login. This device has already been notified.
            if (WWWManager.HasInvalidToken())
                yield break;
            var seconds = Math.Max(0, (end - Session.UtcNow).TotalSeconds);
            m_expireTimeLabel.SetMadlibArgs("TIME", () => Session.LocSettings.GenerateTimeTextForSeconds(seconds));
            if (seconds <= 0)
                break;
            yield return Wait.RealSeconds(1);
        }
        ShowCode("");
        MessageBox.OK(m_codeExpiredText, CloseUI);
    }

    protected override void OnActivated()
    {
        ShowCode("");
        m_copyText.SetText("ACCOUNT_COPY");
        m_expireTimeLabel.SetMadlibArgs("TIME", "");
        m_isWaiting = true;
        LoadingOverlay.Push(LOADING_ID);
        LoginClient.Instance.RequestAccountLinkCode(OnCodeGenerated);
    }

    protected override void OnDeactivated() => EndWaiting();

    private void EndWaiting()
    {
        if (m_isWaiting)
            LoadingOverlay.Pop(LOADING_ID);
        m_isWaiting = false;
    }

    private void ShowCode(string code)
    {
        m_code = code;
        m_codeLabel.SetMadlibArgs("TEXT", new Verbatim(code));
    }

    [FromLayout]
    private void OnCopyClicked()
    {
        Device.Clipboard = m_code;
        m_copyText.SetText("ACCOUNT_COPIED");
        After(COPIED_SECONDS, () => m_copyText.SetText("ACCOUNT_COPY"));
    }

    private void CloseUI() => UIManager.CloseUI(this);
}
