namespace MORV.Client;

/// <summary>The options on their tabs, and the way out of the game.</summary>
public sealed class OptionsUI : TabbedUI
{
    public static OptionsUI? OpenUI() => UIManager.OpenTracked<OptionsUI>(MORVUISettings.Instance.m_optionsUITID);

    protected override void OnActivated() => Initialize(null);

    private void OnQuitClicked() => App.Current.Quit();

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
