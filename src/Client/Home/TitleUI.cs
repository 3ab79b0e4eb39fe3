namespace MORV.Client;

/// <summary>The title screen: the game's name in front of a village, and the button that starts the game.</summary>
public sealed class TitleUI : Component
{
    private const string SHOW_BUTTONS_BOOL = "bShowButtons";

    [FromLayout] private readonly Label m_version = null!;
    [FromLayout] private readonly Label m_startText = null!;
    [FromLayout] private readonly SceneObject m_buttons = null!;
    [FromLayout] private readonly SceneObject m_loadingIndicatorAnchor = null!;

    public static TitleUI? OpenUI() => UIManager.OpenTracked<TitleUI>(MORVUISettings.Instance.TitleUITID);

    public void CloseUI() => UIManager.CloseUI(this);

    public bool IsOpen() => Owner.Get<UIScreen>() is { State: UIState.Open };

    public void ShowButtons(bool show)
    {
        if (show)
            m_startText.SetText(GameManager.Session.BoardSaveData.BoardStates is [] ? "HOME_START" : "HOME_CONTINUE");
        m_buttons.IsActive = show;
        Owner.Get<Animator>()?.SetBool(SHOW_BUTTONS_BOOL, show);
    }

    public void ShowLoadingIndicator(bool show) => m_loadingIndicatorAnchor.IsActive = show;

    [FromLayout]
    public void OnGameStartClicked() => (GameManager.Instance.CurrentGamePhase as LobbyPhase)?.StartGame();

    [FromLayout]
    public void OnOptionsClicked() => OptionsUI.OpenUI(minimalOptions: true);

    protected override void OnActivated()
    {
        ShowButtons(false);
        ShowLoadingIndicator(false);
        var version = ClientConfig.Instance.GetVersionInformation(checkEnabled: false, allowUserFacingVersionOverride: true);
        m_version.SetText("HOME_VERSION", MadlibBlock.With("TEXT", version));
        AudioManager.StartMusic("title");
    }
}
