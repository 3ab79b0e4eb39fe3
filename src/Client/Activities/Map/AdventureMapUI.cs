using Platform.Goals;

namespace MORV.Client;

/// <summary>The screen over the map of boards. The player selects the story or a kind of journey here, and sees how many stars they have.</summary>
public sealed class AdventureMapUI : Component, IHomeMap, IBackHandler
{
    private const string ANIM_SHOW_BANNER = "tShowBanner";

    private static int s_adventureMapCompletedBoardTID;

    private readonly SegmentedProgressBar m_progressBar = null!;

    /// <summary>The names of the map's modes, in the order of <see cref="Shared.MapMode"/>, and the marker of the selected one.</summary>
    private readonly List<Label> m_modeTexts = [];
    private readonly Box m_modeMarker = null!;

    /// <summary>Its name contains the current mode, so that tutorials can find out which one is shown.</summary>
    private readonly NamedObject m_shownMode = null!;

    /// <summary>One for each mode, in order. Shown if the mode isn't selected and has rewards to collect.</summary>
    private readonly List<SceneObject> m_rewardMarks = [];

    private readonly SceneObject m_starTarget = null!;
    private readonly Animator m_banner = null!;
    private readonly SceneObject m_hardDifficultyUnlockedBanner = null!, m_veteranDifficultyUnlockedBanner = null!;

    private readonly CoreButton m_back = null!;

    /// <summary>Blocks all clicks while the map plays a sequence.</summary>
    private readonly SceneObject m_overlay = null!;

    // 0 if there is none.
    [TemplateIDField] private readonly int m_tutorialTID, m_promptHardModeTutorialTID, m_promptVeteranModeTutorialTID;

    static AdventureMapUI() => AppStatics.OnReset(() =>
    {
        s_adventureMapCompletedBoardTID = tid.NULL;
        AdventureMapNewBoardTID = tid.NULL;
    });

    /// <summary>Null while the map is closed.</summary>
    public static AdventureMapUI? Current => UIManager.HasInstance ? UIManager.Instance.GetUI<AdventureMapUI>() : null;

    /// <summary>The board that was just completed, or 0. It blocks pop-ups until the map has shown its star, and is then reset.</summary>
    public static int AdventureMapCompletedBoardTID
    {
        get => s_adventureMapCompletedBoardTID;
        set
        {
            var isBlocking = value != tid.NULL;
            if (isBlocking != (s_adventureMapCompletedBoardTID != tid.NULL))
                BlockHomeUIPopUps.IsBlocking = BlockOfferManagerPopUps.IsBlocking = isBlocking;
            s_adventureMapCompletedBoardTID = value;
        }
    }

    /// <summary>The board that was just unlocked, or 0. It's reset once the map has unfolded the board.</summary>
    public static int AdventureMapNewBoardTID { get; set; }

    public MapMode MapMode { get; private set; }

    public AdventureMapDisplay? MapDisplay { get; private set; }

    /// <summary>Whether the player pressed the back key during a sequence. The map closes at the end of it.</summary>
    public bool IsLeaving { get; private set; }

    public SegmentedProgressBar ProgressBar => m_progressBar;

    /// <summary>The target of flying stars.</summary>
    public SceneObject StarTarget => m_starTarget;

    private static AdventureMapSettings Settings => Session.AdventureMapSettings;

    /// <param name="targetTID">The board to show; 0 for the last position.</param>
    public static AdventureMapUI? OpenUI(int targetTID, MapMode mode = MapMode.Campaign)
    {
        var screen = UIManager.OpenTracked<AdventureMapUI>(MORVUISettings.Instance.m_adventureMapUITID);
        screen?.Init(targetTID, mode);
        return screen;
    }

    /// <summary>Forgets the completed and unlocked boards, because the map has shown them, or never will.</summary>
    public static void ForgetCompletedBoard() => AdventureMapCompletedBoardTID = AdventureMapNewBoardTID = tid.NULL;

    /// <summary>Blocks or unblocks clicks while the map plays a sequence.</summary>
    public static void SetOverlay(bool isOn) => Current?.Cover(isOn);

    public void CloseMap() => CloseAdventureMap(reopenHomeUI: false);

    public void CloseAdventureMap(bool reopenHomeUI)
    {
        MapDisplay?.Deinit();
        MapDisplay = null;
        MapNodeInspectorUI.CloseAll();
        Owner.IsActive = false;
        if (reopenHomeUI)
            HomeUI.OpenUI();
    }

    /// <summary>Starts a journey's tutorials, and announces a newly unlocked mode. Called when the mode changes and after a sequence.</summary>
    public void CheckForTutorials()
    {
        if (MapMode == MapMode.Campaign || TutorialQueue.TryQueue(m_tutorialTID))
            return;
        if (MapMode == MapMode.Normal)
            AnnounceNextMode(m_promptHardModeTutorialTID, m_hardDifficultyUnlockedBanner);
        else if (MapMode == MapMode.Hard)
            AnnounceNextMode(m_promptVeteranModeTutorialTID, m_veteranDifficultyUnlockedBanner);
    }

    bool IBackHandler.StepBack()
    {
        IsLeaving |= m_overlay.IsActive;
        return m_overlay.IsActive;
    }

    protected override void OnActivated()
    {
        AudioManager.StartMusic("hub");
        Listen(Session.GoalSystem, nameof(GoalSystemState.OnGoalCollected), (Action<GoalInstance>)(_ => MarkRewards()));
    }

    protected override void OnDeactivated()
    {
        MapDisplay?.Deinit();
        MapDisplay = null;
        Cover(false);
        SetMapMode(MapMode.Campaign);
    }

    private void Init(int targetTID, MapMode mode)
    {
        Cover(false);
        IsLeaving = false;
        EnableBanner(null);
        SetMapMode(mode);
        MapDisplay = new();
        MapDisplay.Init(targetTID, mode);
        StartRoutine(ShowTheRest());
    }

    /// <summary>Blocks clicks. The back button looks disabled, so that players don't keep clicking it and hit whatever appears next.</summary>
    private void Cover(bool isOn)
    {
        m_overlay.IsActive = isOn;
        m_back.IsInteractable = !isOn;
    }

    /// <summary>PERF: creating the places already makes a long frame. The rest follows in the next one, while the screen still fades in.</summary>
    private IEnumerator ShowTheRest()
    {
        yield return null;
        RefreshProgressBar();
    }

    private void SetMapMode(MapMode mode)
    {
        MapMode = mode;
        foreach (var (index, text) in m_modeTexts.Index())
            text.Color = Theme.Color(index == (int)mode ? "brassLight" : "creamFaint");
        m_shownMode.NamePostfix = $"_{mode}";
        m_modeMarker.AnchoredPosition = m_modeTexts[(int)mode].Owner.Parent!.Box!.AnchoredPosition;
        MarkRewards();
    }

    private void MarkRewards()
    {
        var modes = MORVGoalManager.Instance.GetGoalsByType(GoalSettings.GoalType.Journey).Where(goal => goal.RewardsCollectable)
            .Select(goal => (goal.Template?.m_progressCounter as JourneyCompleteProgressCounter)?.MapModeCompleted).ToHashSet();
        foreach (var (index, mark) in m_rewardMarks.Index())
            mark.IsActive = index != (int)MapMode && modes.Contains((MapMode)index);
    }

    private void Refresh(MapMode mode)
    {
        SetMapMode(mode);
        RefreshProgressBar();
    }

    /// <summary>Updates the number of stars, without one that is still about to fly to the bar.</summary>
    private void RefreshProgressBar()
    {
        var isStarOnItsWay = AdventureMapCompletedBoardTID != tid.NULL
            && Settings.GetMapModeForBoardTID(AdventureMapCompletedBoardTID) == MapMode;
        m_progressBar.Refresh(isStarOnItsWay ? 1 : 0, MapMode);
    }

    private void AnnounceNextMode(int promptTID, SceneObject banner)
    {
        if (Settings.IsModeFullyCompleted(Session, MapMode))
            TutorialQueue.TryQueue(promptTID);
        if (AdventureMapCompletedBoardTID == tid.NULL || AdventureMapCompletedBoardTID != Settings.GetLastBoardForMode(MapMode))
            return;
        EnableBanner(banner);
        m_banner.SetTrigger(ANIM_SHOW_BANNER);
    }

    private void EnableBanner(SceneObject? banner)
    {
        m_hardDifficultyUnlockedBanner.IsActive = banner == m_hardDifficultyUnlockedBanner;
        m_veteranDifficultyUnlockedBanner.IsActive = banner == m_veteranDifficultyUnlockedBanner;
    }

    private void OnModeClicked(int mode)
    {
        if (mode != (int)MapMode.Campaign)
            HomePhase.LastSelectedJourneyMode = (MapMode)mode;
        MapNodeInspectorUI.CloseAll();
        MapDisplay?.Init(AdventureMapDisplay.DONT_FOCUS_CAMERA_TID, (MapMode)mode);
        Refresh((MapMode)mode);
        CheckForTutorials();
    }

    private void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.m_adventureMapInfoUITID);

    private void OnBackButtonClicked()
    {
        if (MapDisplay is not { IsAnimationRunning: true })
            HomePhase.GoToDestination(HomePhase.Destination.None);
    }
}
