using Platform.GameDataSheet;

namespace MORV.Client;

/// <summary>The stages from launch to the main menu. One that fails asks the player, and the boot goes back to try again.</summary>
public abstract class UIPatching : Component
{
    public const string PATCH_SCENE_NAME = "PatchingScene";
    public const string MAIN_MENU_SCENE_NAME = "MainMenu";

    private static readonly LogSubSystem sm_log = LogSubSystem.Create("Patching");

    private readonly int m_downloadRetryCount;

    private Stage m_nextStage = Stage.ReachabilityCheck;
    private bool m_isPromptOpen;

    public enum Stage
    {
        ReachabilityCheck,
        CheckClientOutOfDate,
        InitialLogin,
        CheckForPatchOnWeb,
        Check_GDSUpdateOnWeb,
        Verify_GDSUpdateOnWeb,
        GameInitialize,
        GameStart,
        Completed,
    }

    public enum MessagePromptType { GAME_UPDATE_REQUIRED = 102, DATA_ERROR = 107, REACHABILITY_NO_CONNECTION = 108 }

    /// <summary>Until it is over, the content isn't the one to play with.</summary>
    public static bool IsRunning => Scene.Active.Name == PATCH_SCENE_NAME;

    /// <summary>Starts the game, in an app that <see cref="ClientStart"/> has prepared.</summary>
    public static void Boot(string serviceAddress) =>
        ClientConfig.Instance.Load(serviceAddress, onLoaded: () => Scene.Load(PATCH_SCENE_NAME));

    protected override void OnStarted() => StartRoutine(RunStages());

    protected abstract IEnumerator WaitForLogin();

    /// <param name="confirm">Lets the boot go on.</param>
    protected abstract void DisplayMessagePrompt(MessagePromptType type, Action confirm);

    protected abstract void UpdateStatus(Stage stage);

    // A stage with nothing to wait for takes no frame: the title shouldn't come later for each one that is added.
    private IEnumerator RunStages()
    {
        while (m_nextStage != Stage.Completed)
        {
            var stage = m_nextStage++;
            UpdateStatus(stage);
            yield return Enter(stage);
            while (m_isPromptOpen)
                yield return null;
        }
    }

    private IEnumerator Enter(Stage stage)
    {
        var (patcher, sheets) = (AssetFactoryPatcher.Instance, GameDataSheetAsset.Instance);
        switch (stage)
        {
            case Stage.ReachabilityCheck:
                WWWManager.VerifyCreate();
                yield return Reachability.Check();
                if (!Reachability.IsConnected)
                    OpenMessagePrompt(MessagePromptType.REACHABILITY_NO_CONNECTION, Stage.ReachabilityCheck);
                break;
            case Stage.CheckClientOutOfDate:
                yield return patcher.CheckClientVersion((isChecked, isOutOfDate) =>
                {
                    if (isChecked && isOutOfDate)
                        OpenMessagePrompt(MessagePromptType.GAME_UPDATE_REQUIRED, Stage.CheckClientOutOfDate);
                });
                break;
            case Stage.InitialLogin:
                yield return SaveCheck.Run();
                yield return WaitForLogin();
                break;
            case Stage.CheckForPatchOnWeb:
                patcher.WebVersion.SetLocalRelease();
                break;
            case Stage.Check_GDSUpdateOnWeb:
                sheets.RetryCount = m_downloadRetryCount;
                yield return sheets.UpdateCachedWebData();
                break;
            case Stage.Verify_GDSUpdateOnWeb when !sheets.IsReady:
                OpenMessagePrompt(MessagePromptType.DATA_ERROR, Stage.Check_GDSUpdateOnWeb);
                break;
            case Stage.GameInitialize:
                ClientVersionCheck.EnableCheckForDataOutOfDate();
                break;
            case Stage.GameStart:
                Scene.Load(MAIN_MENU_SCENE_NAME);
                break;
        }
    }

    private void OpenMessagePrompt(MessagePromptType type, Stage retryStage)
    {
        sm_log.Status($"OpenMessagePrompt - {type} RetryStage - {retryStage}");
        (m_isPromptOpen, m_nextStage) = (true, retryStage);
        var isFinal = type == MessagePromptType.GAME_UPDATE_REQUIRED;
        DisplayMessagePrompt(type, isFinal ? AssetFactoryPatcher.QuitForUpdate : () => m_isPromptOpen = false);
    }
}
