namespace MORV.Client;

/// <summary>The account: a code by which another installation joins it, the field for another's code, and its deletion.</summary>
public sealed class AccountUI : Component
{
    private const int LETTERS_IN_A_GROUP = 4;

    private readonly Label m_supportID = null!, m_code = null!, m_notice = null!;
    private readonly SceneObject m_codeRoot = null!;
    private readonly CountdownTimer m_lifetime = null!;
    private readonly Button m_getCode = null!, m_join = null!;
    private readonly TextField m_enteredCode = null!;

    private string m_shownCode = "";

    private string EnteredCode => string.Concat(m_enteredCode.Text.Where(char.IsAsciiLetterOrDigit));

    public static AccountUI? OpenUI() => UIManager.OpenTracked<AccountUI>(MORVUISettings.Instance.m_accountUITID);

    protected override void OnCreated() => m_lifetime.OnCountdownComplete = () => ShowCode("");

    protected override void OnActivated()
    {
        m_supportID.SetMadlibArgs("ID", new Verbatim(LoginIDs.SupportID));
        m_enteredCode.SetSilently("");
        ShowCode("");
        OnCodeChanged();
    }

    private void OnGetCodeClicked()
    {
        m_getCode.IsInteractable = false;
        LoginClient.Instance.RequestAccountLinkCode((code, lifetime) =>
        {
            if (!IsLive)
                return;
            ShowCode(code ?? "");
            m_lifetime.SetEndTime(Session.UtcNow + lifetime);
            Tell(code is null ? new("ACCOUNT_CODE_FAILED") : null);
        });
    }

    private void OnCopyClicked()
    {
        Device.Clipboard = m_shownCode;
        Tell("ACCOUNT_CODE_COPIED");
    }

    private void OnCodeChanged()
    {
        m_join.IsInteractable = EnteredCode.Length == LoginClient.GENERATED_CODE_LENGTH;
        Tell(null);
    }

    private void OnJoinClicked()
    {
        LoadingOverlay.Push(LoginManager.LOAD_LOGIN);
        LoginClient.Instance.OnLogin += OnLogin;
        LoginClient.Instance.ApplyAccountLinkCode(EnteredCode, status =>
        {
            EndJoining();
            Tell(status switch
            {
                RestStatus.INVALID_LINK_CODE => new("ACCOUNT_CODE_WRONG"),
                RestStatus.TOO_MANY_LINK_ATTEMPTS => new("ACCOUNT_CODE_TOO_MANY"),
                RestStatus.ALREADY_LINKED => new("ACCOUNT_ALREADY_HERE"),
                _ => new LocalizationText("ACCOUNT_CODE_FAILED"),
            });
        });
    }

    /// <summary>From here on the login manager leads.</summary>
    private void OnLogin(LoginDetails details)
    {
        EndJoining();
        UIManager.CloseUI(this);
    }

    private void EndJoining()
    {
        LoginClient.Instance.OnLogin -= OnLogin;
        LoadingOverlay.Pop(LoginManager.LOAD_LOGIN);
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);

    /// <param name="code">Empty: the button that fetches one.</param>
    private void ShowCode(string code)
    {
        m_shownCode = string.Join('-', code.Chunk(LETTERS_IN_A_GROUP).Select(group => new string(group)));
        m_code.SetVerbatim(m_shownCode);
        m_codeRoot.IsActive = code.Length > 0;
        m_getCode.Owner.IsActive = m_getCode.IsInteractable = code.Length == 0;
    }

    private void Tell(LocalizationText? notice)
    {
        m_notice.Owner.IsActive = notice is not null;
        if (notice is not null)
            m_notice.SetText(notice);
    }
}
