namespace MORV.Client;

/// <summary>The game's name over the edge of the village, and the button that begins the evening.</summary>
public sealed class TitleUI : Component
{
    private readonly Label m_version = null!;

    public event Action? StartClicked;

    public static TitleUI? OpenUI() => UIManager.OpenTracked<TitleUI>(MORVUISettings.Instance.m_titleUITID);

    protected override void OnActivated()
    {
        m_version.SetText("HOME_VERSION", MadlibBlock.With("TEXT", typeof(TitleUI).Assembly.GetName().Version?.ToString(2)));
        AudioManager.StartMusic("title");
    }

    protected override void OnDeactivated() => StartClicked = null;

    private void OnGameStartClicked() => StartClicked?.Invoke();

    private void OnOptionsClicked() => OptionsUI.OpenUI();
}
