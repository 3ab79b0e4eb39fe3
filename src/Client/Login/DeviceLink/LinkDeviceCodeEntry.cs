namespace MORV.Client;

/// <summary>Lets the player enter the code that another device shows, and logs in to that device's account.</summary>
public sealed class LinkDeviceCodeEntry : Component
{
    private const string LOADING_ID = "LINK_CODE_ENTRY";

    [FromLayout] private readonly TextField? m_codeEntry;
    [FromLayout] private readonly Button m_applyCodeButton = null!;
    [FromLayout] private readonly LocalizationText m_codeEntryErrorText = null!;

    private bool m_isWaiting;

    public string? Code => m_codeEntry?.Text;

    [FromLayout]
    public void OnCodeEntryChanged() => m_applyCodeButton.IsInteractable = !string.IsNullOrEmpty(Code);

    /// <summary>Sends the code. Also called by the Enter key, even if the field is empty.</summary>
    [FromLayout]
    public void OnClickApply()
    {
        if (!m_applyCodeButton.IsInteractable)
            return;
        m_isWaiting = true;
        LoadingOverlay.Push(LOADING_ID);
        LoginClient.Instance.ApplyAccountLinkCode(Code!, OnAccountLinkError);
    }

    /// <summary>Called when this device has logged in to the linked account. From here on, the login manager takes over.</summary>
    public void OnLogin(LoginDetails details)
    {
        UIManager.CloseUI(this);
        EndWaiting();
    }

    protected override void OnActivated()
    {
        Listen(LoginClient.Instance, nameof(LoginClient.OnLogin), OnLogin);
        OnCodeEntryChanged();
    }

    /// <summary>Removes the loading overlay, however the screen was closed.</summary>
    protected override void OnDeactivated() => EndWaiting();

    private void OnAccountLinkError(int status)
    {
        if (!m_isWaiting)
            return;
        EndWaiting();
        MessageBox.OK(m_codeEntryErrorText);
    }

    private void EndWaiting()
    {
        if (m_isWaiting)
            LoadingOverlay.Pop(LOADING_ID);
        m_isWaiting = false;
    }
}
