namespace MORV.Client;

/// <summary>The game's name over the edge of the village, and the button that begins the evening.</summary>
public sealed class TitleUI : Component
{
    private readonly SceneObject m_start = null!;
    private readonly SceneObject m_loadingAnchor = null!;
    private readonly Label m_version = null!;

    public event Action? StartClicked;

    public static TitleUI? OpenUI() => UIManager.OpenTracked<TitleUI>(MORVUISettings.Instance.m_titleUITID);

    public bool IsOpen() => Owner.Get<UIScreen>()?.State == UIState.Open;

    public void ShowButtons(bool show) => m_start.IsActive = show;

    public void ShowLoadingIndicator(bool show) => m_loadingAnchor.IsActive = show;

    protected override void OnActivated()
    {
        m_version.SetText("HOME_VERSION", MadlibBlock.With("TEXT", typeof(TitleUI).Assembly.GetName().Version?.ToString(2)));
        AudioManager.StartMusic("title");
    }

    protected override void OnDeactivated()
    {
        StartClicked = null;
        ShowButtons(false);
        ShowLoadingIndicator(false);
    }

    private void OnGameStartClicked() => StartClicked?.Invoke();

    private void OnOptionsClicked() => OptionsUI.OpenUI();
}
