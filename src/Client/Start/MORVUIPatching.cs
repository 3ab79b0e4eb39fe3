namespace MORV.Client;

/// <summary>What the player sees of the boot: the loading screen, with a line on what is going on, and the version.</summary>
public sealed class MORVUIPatching : UIPatching
{
    private readonly Label m_statusLabel = null!;
    private readonly Label m_versionLabel = null!;

    protected override void OnStarted()
    {
        LoadingScreen.Show();
        GameManager.SetTargetFrameRate();
        Device.MaySleep = ApplicationSettings.Instance.GetValue<bool>(BaseSettings.Prefix, "AllowScreenTimeout");
        m_versionLabel.Text = ClientConfig.Instance.GetVersionInformation(checkEnabled: true, allowUserFacingVersionOverride: true);
        base.OnStarted();
    }

    protected override IEnumerator WaitForLogin()
    {
        while (!LoginManager.Instance.HasLoggedIn)
            yield return null;
    }

    protected override void DisplayMessagePrompt(MessagePromptType type, Action confirm)
    {
        if (type == MessagePromptType.GAME_UPDATE_REQUIRED)
            MessageBox.OK("START_CLIENT_OUT_OF_DATE", confirm);
        else
            MessageBox.NetworkRetryCancel(
                type == MessagePromptType.DATA_ERROR ? "START_DATA_ERROR" : "START_NO_CONNECTION", confirm, App.Current.Quit);
    }

    protected override void UpdateStatus(Stage stage) => m_statusLabel.SetText(stage switch
    {
        < Stage.InitialLogin => "START_STATUS_INITIALIZING",
        Stage.InitialLogin => "START_STATUS_LOGIN",
        < Stage.GameInitialize => "START_STATUS_CHECKING",
        _ => "START_STATUS_STARTING",
    });
}
