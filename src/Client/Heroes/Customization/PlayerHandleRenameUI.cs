namespace MORV.Client;

/// <summary>The box in which the player chooses or changes their name.</summary>
public sealed class PlayerHandleRenameUI : Component, IPlayerHandleDialog
{
    private readonly CoreButton m_confirmButton = null!, m_confirmButtonLocked = null!;
    private readonly TextField m_inputField = null!;
    private readonly SceneObject m_cancelButtonAnchor = null!;
    private readonly Label m_namePlaceholderText = null!;

    private string m_initialUsernameToBeModified = "";
    private Action? m_onClose;

    /// <summary>A name is on its way. Renames are few, so a second press must not send another.</summary>
    private bool m_isSubmitting;

    public string? NickName
    {
        get => m_inputField.Text;
        set
        {
            m_inputField.SetSilently(value ?? "");
            OnNameInputTextChanged();
        }
    }

    /// <param name="onClose">Also called when the player keeps their name.</param>
    public static PlayerHandleRenameUI? OpenUI(bool allowCancel, Action? onClose)
    {
        if (!GameManager.HasInstance || GameManager.ShuttingDown)
            return null;
        var screen = UIManager.OpenTracked<PlayerHandleRenameUI>(MORVUISettings.Instance.m_playerHandleRenameUITID);
        screen?.Initialize(allowCancel, onClose);
        return screen;
    }

    public void Initialize(bool allowCancel, Action? onClose)
    {
        (m_onClose, m_isSubmitting) = (onClose, false);
        m_cancelButtonAnchor.IsActive = allowCancel;
        m_inputField.MaxLength = Session.PlayerCustomizationSettings.m_maxPlayerHandleNameLength;
        m_initialUsernameToBeModified = MORVUserManager.LocalPlayerHandleUserName ?? "";
        m_namePlaceholderText.SetMadlibArgs("TEXT", new Verbatim(m_initialUsernameToBeModified));
        NickName = "";
        Ui.Focus = m_inputField.Owner;
    }

    public void OnNameInputTextChanged()
    {
        m_namePlaceholderText.Owner.IsActive = string.IsNullOrEmpty(NickName);
        ToggleConfirmButton(!m_isSubmitting && !string.IsNullOrEmpty(NickName) && NickName != m_initialUsernameToBeModified);
    }

    public void OnSubmitButton()
    {
        if (!m_confirmButton.Owner.IsActive)
            return;
        SetSubmitting(true);
        LoginManager.Instance.PingServer(OnServerPingToChangeHandle);
    }

    public void OnCloseUI()
    {
        if (!UIManager.HasInstance || UIManager.ShuttingDown)
            return;
        var onClose = m_onClose;
        m_onClose = null;
        onClose?.Invoke();
        UIManager.CloseUI(this);
    }

    public void ToggleConfirmButton(bool isUsable)
    {
        m_confirmButton.Owner.IsActive = isUsable;
        m_confirmButtonLocked.Owner.IsActive = !isUsable;
    }

    protected override void OnActivated() => OnNameInputTextChanged();

    private void OnServerPingToChangeHandle(PingService? ping, ReachabilityStatus status)
    {
        if (!IsLive)
            return;
        if (status is not (ReachabilityStatus.WiFi_Full or ReachabilityStatus.Mobile_Full) || ping is not { IsSuccessful: true })
        {
            SetSubmitting(false);
            MessageBox.OK(LoginManager.Instance.MessageNetworkUnavailable, GoOnWriting);
            return;
        }
        LocalPlayerHandle.SetPlayerHandle(NickName, MORVUserManager.Instance?.GetLocalPlayerHandleAvatarKey(), OnPlayerHandleSet, null);
    }

    private void OnPlayerHandleSet(PlayerHandleResult result)
    {
        if (result == PlayerHandleResult.Success)
            MORVUserManager.NotifyPlayerHandleRenamed();
        else
            ServiceManager.ShowErrorMessage(result, nameof(OnPlayerHandleSet), GoOnWriting);

        if (!IsLive)
            return;
        SetSubmitting(false);
        if (result == PlayerHandleResult.Success)
            OnCloseUI();
    }

    private void GoOnWriting()
    {
        if (IsLive)
            Ui.Focus = m_inputField.Owner;
    }

    private void SetSubmitting(bool value)
    {
        m_isSubmitting = value;
        OnNameInputTextChanged();
    }
}
