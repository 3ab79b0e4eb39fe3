namespace MORV.Client;

/// <summary>The button of a login provider in the options, with a tick while the player is signed in.</summary>
public sealed class MORVLoginButton : LinkAccountButton
{
    public const string LOGGED_IN_PARAM = "bShow";

    [FromLayout] private readonly SceneObject m_parent = null!;
    [FromLayout] private readonly Animator m_loggedInIndicator = null!;
    [FromLayout] private readonly Label m_providerLabel = null!;
    [FromLayout] private readonly LocalizationText m_providerName = null!;

    /// <summary>Shows the button only if this device has the provider.</summary>
    public bool CheckIsValid() => m_parent.IsActive = AuthenProviderFactory.IsValid(ProviderID);

    protected override void OnActivated()
    {
        base.OnActivated();
        m_providerLabel.SetText(m_providerName);
        Listen(LoginClient.Instance, nameof(LoginClient.OnLogin), (LoginDetails _) => Refresh());
        Listen(typeof(ClientSocial), nameof(ClientSocial.OnAuthenticatorsUpdated), Refresh);
        Refresh();
    }

    protected override void StartNewGame()
    {
        SaveDataManager.OnPlayerDataLoaded += OnNewPlayerLoaded;
        base.StartNewGame();
    }

    private static void OnNewPlayerLoaded()
    {
        SaveDataManager.OnPlayerDataLoaded -= OnNewPlayerLoaded;
        GameManager.Instance.ReturnToLobby(reloadLobbyPhase: true);
    }

    private void Refresh() => UIUtils.SetBool(m_loggedInIndicator, LOGGED_IN_PARAM, LoginClient.Instance.IsLoggedIn(ProviderID));
}
