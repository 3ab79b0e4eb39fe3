using MORV.Client;
using static Platform.Login.LoginResult;

namespace Platform.Login;

/// <summary>The button of a login provider. It signs the player in, or offers to sign out, and is disabled until that is finished.</summary>
public abstract class LoginButtonFramework : Component
{
    [FromLayout] private readonly AuthenProvider m_providerID;
    [FromLayout] private readonly Button? m_button;
    [FromLayout] private readonly LocalizationText m_captionLogout = null!, m_captionStartNewGame = null!;
    [FromLayout] private readonly LocalizationText m_messageConfirmLogout = null!, m_messageConfirmNewGame = null!, m_messageLogoutChoices = null!;

    public AuthenProvider ProviderID => m_providerID;
    public LocalizationText CaptionStartLogout => m_captionLogout;
    public LocalizationText CaptionStartNewGame => m_captionStartNewGame;
    public LocalizationText MessageConfirmStartLogout => m_messageConfirmLogout;
    public LocalizationText MessageConfirmStartNewGame => m_messageConfirmNewGame;
    public LocalizationText MessageLogoutChoices => m_messageLogoutChoices;

    public bool Interactable { get => m_button?.IsInteractable ?? false; set => m_button?.IsInteractable = value; }

    /// <summary>Whether an operation that this button has started is still running. Meanwhile the loading overlay is shown.</summary>
    public bool LoginPending
    {
        get;
        protected set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                LoadingOverlay.Push(LoginManager.LOAD_LOGIN);
            else
                LoadingOverlay.Pop(LoginManager.LOAD_LOGIN);
        }
    }

    [FromLayout]
    public virtual void OnClick()
    {
        if (LoginPending)
            return;
        Interactable = false;
        if (LoginClient.Instance.IsLoggedIn(ProviderID))
            HandleClickWhenLoggedIn();
        else
            HandleClickWhenLoggedOut();
    }

    protected abstract void StartLogin();

    protected abstract void StartLogout();

    protected abstract void StartNewGame();

    protected override void OnActivated() => Interactable = true;

    protected override void OnStarted()
    {
        if (!ProviderID.IsConcreteAuthenticator())
            throw new InvalidOperationException("LoginButton should be configured for login to an external authenticator");
        LoginClient.Instance.OnLogin += OnLoginComplete;
    }

    protected override void OnDestroyed()
    {
        if (LoginClient.ShuttingDown)
            return;
        LoginClient.Instance.OnLogin -= OnLoginComplete;
        LoginPending = false;
    }

    protected virtual void HandleClickWhenLoggedIn() => DisplayLogoutChoices();

    protected virtual void HandleClickWhenLoggedOut() => StartLogin();

    protected virtual void DisplayLogoutChoices() => MessageBox.Custom(
        MessageLogoutChoices, new ButtonConfig(CaptionStartLogout, AskConfirmStartLogout), new(CaptionStartNewGame, AskConfirmStartNewGame));

    protected virtual void AskConfirmStartLogout() => MessageBox.YesNo(MessageConfirmStartLogout, StartLogout, OnCancel);

    protected virtual void AskConfirmStartNewGame() => MessageBox.YesNo(MessageConfirmStartNewGame, StartNewGameAfterFlush, OnCancel);

    protected void OnCancel() => Interactable = true;

    protected virtual void OnLoginSuccess(AuthenProvider provider) => Interactable = true;

    /// <summary>Shows an error of this provider. Errors that concern the whole account are shown by the login manager.</summary>
    protected virtual void ReportError(AuthenProvider provider, LoginResult result)
    {
        var texts = LoginManager.Instance;
        var message = result switch
        {
            LR_AUTHENTICATOR_DISABLED => texts.MessageSignInDisabled,
            LR_INTERNAL_ERROR => texts.MessageInternalError,
            LR_NETWORK_UNAVAILABLE => texts.MessageNetworkUnavailable,
            _ => null,
        };
        if (message is not null)
            MessageBox.OK(message);
        Interactable = true;
    }

    protected void Conclude(AuthenProvider provider, LoginResult result)
    {
        if (result == LR_OK)
            OnLoginSuccess(provider);
        else
            ReportError(provider, result);
    }

    private void StartNewGameAfterFlush()
    {
        LoginPending = true;
        LoginManager.GiveUpLocalData(StartNewGame);
    }

    private void OnLoginComplete(LoginDetails details)
    {
        if (!LoginPending)
            return;
        LoginPending = false;
        var provider = details.Providers.ContainsKey(ProviderID) ? ProviderID : AuthenProvider.AP_ANON;
        if (details.Providers.TryGetValue(provider, out var result))
            Conclude(provider, result);
    }
}
