using Platform.GameDataSheet;
using Platform.Patch;

namespace MORV.Client;

// What each stage does. If it has to wait, it adds a stall or gives the patcher something to do.
public abstract partial class UIPatching
{
    public const string CINEMATIC_WAS_SHOWN_KEY = "CinematicDone";

    private const Stage CINEMATIC_DOWNLOAD_ALLOWED_STALL = Stage.GameStart, CINEMATIC_DOWNLOAD_NOT_ALLOWED_STALL = Stage.Load_MainGame;

    [FromLayout] private readonly string m_loginBundle = "Lgn.ab", m_patchingExperienceBundle = "PE.ab";
    [FromLayout] private readonly string m_globalLocalizationSection = "UI", m_patchingLocalizationSection = "START";
    [FromLayout] private readonly bool m_forceCinematicInBuild;

    /// <summary>
    /// Returns the error of the last stage, and the stage to go back to. Called before the next stage begins. If there is an error, the
    /// player is asked.
    /// </summary>
    private Func<(AssetDownloadResultCode Error, Stage Retry)>? m_outcome;

    private bool m_hasReachabilityStatus;

    public bool IsCinematicActive { get; private set; }

    public bool LocalizationLoadingInProgress { get; private set; }

    /// <summary>Whether consent has been given, or isn't needed.</summary>
    public bool PrivacyPolicyOptedIn { get; protected set; }

    /// <summary>The unlock codes for the content that the player's progress requires.</summary>
    protected virtual IReadOnlyList<string> PlayerDataUnlockCodes => [];

    protected virtual bool ShowCinematic => m_forceCinematicInBuild || Preferences.GetInt(CINEMATIC_WAS_SHOWN_KEY) == 0;

    protected virtual bool AllowDownloadDuringCinematic => false;

    private Stage CinematicStall => AllowDownloadDuringCinematic ? CINEMATIC_DOWNLOAD_ALLOWED_STALL : CINEMATIC_DOWNLOAD_NOT_ALLOWED_STALL;

    /// <param name="onLoginError">Called if the login can't even be tried.</param>
    protected abstract IEnumerator WaitForLogin(Action onLoginError);

    protected virtual void ShowPrivacyPolicy() => PrivacyPolicyOptedIn = true;

    protected virtual void OnPrePatchOfLocalizationComplete() => StartLoopingText();

    protected virtual void OnPostPatchOfLocalizationComplete() { }

    protected virtual void OnCheckClientOutOfDateComplete(bool versionChecked, bool outOfDate)
    {
        if (versionChecked && outOfDate)
            OpenMessagePrompt(MessagePromptType.GAME_UPDATE_REQUIRED, NextStage);
    }

    // Called when a download begins.
    protected virtual void OnPatchOfLogin() { }
    protected virtual void OnPatchOfPatchingExperience() { }
    protected virtual void OnPatchOfMainGame() { }
    protected virtual void OnGDSUpdate() { }
    protected virtual void OnPatchOfContent() { }

    // Called when a download has finished. An override holds the boot until it calls the base method.
    protected virtual void OnPatchOfLoginComplete() => m_stallList.Remove(Stall.Event);
    protected virtual void OnPatchOfPatchingExperienceComplete() => m_stallList.Remove(Stall.Event);
    protected virtual void OnPatchOfMainGameComplete() => m_stallList.Remove(Stall.Event);
    protected virtual void OnGDSUpdateComplete() => m_stallList.Remove(Stall.Event);
    protected virtual void OnPatchOfContentComplete() => m_stallList.Remove(Stall.Event);

    protected virtual void OnCinematicStart() { }

    protected virtual void OnBeginWaitingForCinematic() => OnCinematicEnd();

    protected virtual void OnCinematicEnd()
    {
        if (!IsCinematicActive)
            return;
        Preferences.SetInt(CINEMATIC_WAS_SHOWN_KEY, 1);
        m_stallList.Remove(CinematicStall, Stall.Cinematic);
        IsCinematicActive = false;
    }

    protected virtual void OnGameInitialize() => ClientVersionCheck.EnableCheckForDataOutOfDate();

    private void Enter(Stage stage)
    {
        Action action = stage switch
        {
            Stage.Initialize => Initialize,
            Stage.LoadPlayerBundles => LoadPlayerBundles,
            Stage.Load_Localization_PrePatch or Stage.Load_Localization_PostPatch => () => Hold(Stall.LoadBundles, LoadLocalization()),
            Stage.Load_Localization_PrePatchComplete => OnPrePatchOfLocalizationComplete,
            Stage.ReachabilityCheck => () => CheckReachability(silent: true),
            Stage.Confirm_PrivacyPolicy => () => Hold(Stall.PrivacyPolicyNotice, WaitForPrivacyPolicy()),
            Stage.CheckClientOutOfDate => CheckClientOutOfDate,
            Stage.Check_Login => () => CheckContent([BundleNames.LOGIN_UNLOCK_CODE], OnPatchOfLogin),
            Stage.Verify_Login => () => CheckOnErrorState(Stage.Check_Login),
            Stage.Load_Login => () => Hold(Stall.LoadBundles, LoadBundle(m_loginBundle, OnPatchOfLoginComplete)),
            Stage.InitialLogin => () => Hold(Stall.LoggingIn, WaitForLogin(RetryLoginError)),
            Stage.CheckForPatchOnWeb => () => StartPatcher(PatcherProcessState.CheckForPatchOnWeb),
            Stage.Check_PatchingExperience => () =>
                CheckContent([BundleNames.PATCHING_EXPERIENCE_UNLOCK_CODE], OnPatchOfPatchingExperience),
            Stage.Verify_PatchingExperience => () => CheckOnErrorState(Stage.Check_PatchingExperience),
            Stage.Load_Localization_PostPatchComplete => OnPostPatchOfLocalizationComplete,
            Stage.Load_PatchingExperience =>
                () => Hold(Stall.LoadBundles, LoadBundle(m_patchingExperienceBundle, OnPatchOfPatchingExperienceComplete)),
            Stage.Check_MainGame => () => CheckContent([BundleNames.MAIN_GAME_UNLOCK_CODE], OnPatchOfMainGame),
            Stage.Verify_MainGame => () => CheckOnErrorState(Stage.Check_MainGame, OnPatchOfMainGameComplete),
            Stage.Check_GDSUpdateOnWeb => CheckDataSheets,
            Stage.Verify_GDSUpdateOnWeb => VerifyDataSheets,
            Stage.Check_Cinematic => CheckCinematic,
            Stage.Load_MainGame => () => Hold(Stall.LoadBundles, LoadBundle(Patcher.Bundles?.GetBundleNameForScene(m_mainMenuScene))),
            Stage.Check_Content => () => CheckContent(PlayerDataUnlockCodes, OnPatchOfContent),
            Stage.Verify_Content => () => CheckOnErrorState(Stage.Check_Content, OnPatchOfContentComplete),
            Stage.GameInitialize => InitializeGame,
            Stage.GameStart => OnGameStart,
            _ => () => NextStage = Stage.Completed,
        };
        action();
    }

    /// <returns>False if the stage has failed. The player is asked then.</returns>
    private bool CheckOnLastStage()
    {
        var (error, retry) = m_outcome?.Invoke() ?? default;
        m_outcome = null;
        if (Patcher.ProcessState == PatcherProcessState.Dead)
            OpenMessagePrompt(MessagePromptType.RESTART_REQUIRED, Stage.LoadPlayerBundles);
        else if (error != AssetDownloadResultCode.None)
            AskAboutError(error, retry);
        else
            return true;
        return false;
    }

    /// <summary>Runs some steps, and holds all further stages until these have finished.</summary>
    private void Hold(Stall stall, IEnumerator steps)
    {
        m_stallList.Add(stall);
        StartRoutine(Holding());

        IEnumerator Holding()
        {
            var stage = CurrentStage;
            var hasEnded = false;
            try
            {
                yield return steps;
                hasEnded = true;
            }
            finally
            {
                m_stallList.Remove(stall);
                if (!hasEnded)
                    m_outcome = () => (AssetDownloadResultCode.DataError, stage);
            }
        }
    }

    private void Announce(Action? completionHook)
    {
        if (completionHook is null)
            return;
        m_stallList.Add(Stall.Event);
        completionHook();
    }

    /// <summary>For work of the patcher that isn't verified by a separate stage.</summary>
    private void StartPatcher(PatcherProcessState request)
    {
        var stage = CurrentStage;
        m_outcome = () => (Patcher.Failure, stage);
        Patcher.ChangeState(request);
    }

    private void Initialize()
    {
        Patcher.ChangeState(PatcherProcessState.Initialize);
        if (!AssetFactoryPatcher.UseBundles)
            NextStage = Stage.GameInitialize;
    }

    private void LoadPlayerBundles()
    {
        WWWManager.VerifyCreate();
        m_stallList.Add(Stage.CheckForPatchOnWeb, Stall.AsyncCode);
        Reachability.Check(_ =>
        {
            m_hasReachabilityStatus = true;
            m_stallList.Remove(Stage.CheckForPatchOnWeb, Stall.AsyncCode);
        });
        StartPatcher(PatcherProcessState.LoadPlayerBundles);
    }

    private IEnumerator LoadLocalization()
    {
        // Mounting a bundle of texts clears the string table and sets the language again by itself.
        LocalizationLoadingInProgress = true;
        yield return LoadBundle(BundleNames.LANG_BUNDLE);
        foreach (var section in new[] { m_globalLocalizationSection, m_patchingLocalizationSection }.Where(name => name.Length > 0))
        {
            m_stallList.Add(Stall.StringsLoad);
            StringTable.Instance.LoadStringSection(section, OnStringTableLoaded);
        }
        LocalizationLoadingInProgress = false;
    }

    private void OnStringTableLoaded(string section, bool isLoaded) => m_stallList.Remove(Stall.StringsLoad);

    private IEnumerator LoadBundle(string? name, Action? completionHook = null)
    {
        if (!string.IsNullOrEmpty(name) && Patcher.Bundles is { } bundles)
        {
            yield return bundles.LoadBundle(name, addToExistingLoadedBundles: false);

            // Until the service has said which release it has, the shipped files can replace those that fail.
            var stage = CurrentStage;
            if (stage > Stage.CheckForPatchOnWeb && !bundles.VerifyRequiredBundles(name, mustBeInMemory: true))
            {
                var error = bundles.LastErrorCode;
                m_outcome = () => (error == AssetDownloadResultCode.None ? AssetDownloadResultCode.Unknown : error, stage);
                yield break;
            }
        }
        Announce(completionHook);
    }

    private IEnumerator WaitForPrivacyPolicy()
    {
        var policy = CoreManagers.FindManager<IPrivacyConsent>();
        while (policy is { IsLoaded: false })
            yield return null;
        PrivacyPolicyOptedIn = policy is not { IsUpdateRequired: true };
        if (!PrivacyPolicyOptedIn)
            ShowPrivacyPolicy();
        while (!PrivacyPolicyOptedIn)
            yield return null;
    }

    private void CheckClientOutOfDate()
    {
        // If the game has had its content before, it can go on without this check.
        if (Reachability.IsConnected)
            Hold(Stall.AsyncCode, Patcher.CheckClientVersion(OnCheckClientOutOfDateComplete));
        else if (Patcher.WebVersion.IsUnpatched)
            AskAboutReachability(Stage.CheckClientOutOfDate);
    }

    private void RetryLoginError() => OpenMessagePrompt(MessagePromptType.FAILED_TO_VERIFY, Stage.Check_Login);

    private void CheckContent(IReadOnlyList<string> codes, Action onDownload)
    {
        if (Patcher.IsPatchingNeeded(codes))
        {
            if (!AskAboutReachability(CurrentStage))
                return;
            onDownload();
        }
        else if (Patcher.Failure == AssetDownloadResultCode.None)
        {
            return;
        }

        // Also necessary if there is nothing to download, but the last attempt failed, because the rest of that step hasn't been done yet.
        Patcher.ChangeState(PatcherProcessState.DownloadPatchedBundles);
    }

    private void CheckOnErrorState(Stage retryStage, Action? completionHook = null)
    {
        if (Patcher.Failure == AssetDownloadResultCode.None)
            Announce(completionHook);
        else
            AskAboutError(Patcher.Failure, retryStage);
    }

    private void CheckDataSheets()
    {
        GameDataSheetAsset.Instance.InitState();
        if (GameDataSheetAsset.Instance.IsReady || !AskAboutReachability(Stage.Check_GDSUpdateOnWeb))
            return;
        OnGDSUpdate();
        Patcher.ChangeState(PatcherProcessState.CheckForGDSUpdateOnWeb);
    }

    private void VerifyDataSheets()
    {
        if (GameDataSheetAsset.Instance.IsReady)
            Announce(OnGDSUpdateComplete);
        else
            AskAboutError(AssetDownloadResultCode.DataError, Stage.Check_GDSUpdateOnWeb);
    }

    private void CheckCinematic()
    {
        if (!ShowCinematic || IsCinematicActive)
            return;
        m_stallList.Add(CinematicStall, Stall.Cinematic);
        IsCinematicActive = true;
        OnCinematicStart();
        if (!AllowDownloadDuringCinematic)
            OnBeginWaitingForCinematic();
    }

    private void InitializeGame()
    {
        OnGameInitialize();
        if (AllowDownloadDuringCinematic)
            OnBeginWaitingForCinematic();
    }
}
