namespace MORV.Client;

/// <summary>The screen over the map of boards. It shows how many stars the player has, and lets them choose how hard the journeys are.</summary>
public sealed class AdventureMapUI : Component, IHomeMap, IBackHandler
{
    private const string ANIM_SHOW_BANNER = "tShowBanner";

    private static int s_adventureMapCompletedBoardTID;

    [FromLayout] private readonly SegmentedProgressBar m_progressBar = null!;

    /// <summary>The button that shows the journeys' difficulty and opens the menu. The story has none.</summary>
    [FromLayout] private readonly SceneObject m_difficultyRoot = null!;
    [FromLayout] private readonly Label m_difficultyText = null!;
    [FromLayout] private readonly SceneObject m_difficultyDropdownRoot = null!, m_difficultyArrow = null!;
    [FromLayout] private readonly LocalizationText m_normalDifficulty = new(), m_hardDifficulty = new(), m_veteranDifficulty = new();

    /// <summary>Its name contains the current mode, so that tutorials can find out which one is shown.</summary>
    [FromLayout] private readonly NamedObject m_shownMode = null!;

    [FromLayout] private readonly SceneObject m_starTarget = null!;
    [FromLayout] private readonly Animator m_banner = null!;
    [FromLayout] private readonly SceneObject m_hardDifficultyUnlockedBanner = null!, m_veteranDifficultyUnlockedBanner = null!;

    [FromLayout] private readonly CoreButton m_back = null!;

    /// <summary>Blocks all clicks while the map plays a sequence.</summary>
    [FromLayout] private readonly SceneObject m_overlay = null!;

    // 0 if there is none.
    [FromLayout, TemplateIDField] private readonly int m_tutorialTID, m_promptHardModeTutorialTID, m_promptVeteranModeTutorialTID;

    /// <summary>The frame in which the menu was opened.</summary>
    private long m_menuOpenedIn;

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
        var screen = UIManager.OpenTracked<AdventureMapUI>(MORVUISettings.Instance.AdventureMapUITID);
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

    public LocalizationText GetDifficultyText(MapMode mode) => mode switch
    {
        MapMode.Normal => m_normalDifficulty,
        MapMode.Hard => m_hardDifficulty,
        _ => m_veteranDifficulty,
    };

    /// <summary>Starts a journey's tutorials, and announces a newly unlocked mode. Called at the end of a sequence.</summary>
    public void CheckForTutorials()
    {
        if (MapMode == MapMode.Campaign || TutorialQueue.TryQueue(m_tutorialTID))
            return;
        if (MapMode == MapMode.Normal)
            AnnounceNextMode(m_promptHardModeTutorialTID, m_hardDifficultyUnlockedBanner);
        else if (MapMode == MapMode.Hard)
            AnnounceNextMode(m_promptVeteranModeTutorialTID, m_veteranDifficultyUnlockedBanner);
    }

    public void Init(int targetTID, MapMode mode)
    {
        Cover(false);
        IsLeaving = false;
        EnableBanner(null);
        SetMapMode(mode);
        MapDisplay = new();
        MapDisplay.Init(targetTID, mode);
        StartRoutine(ShowTheRest());
    }

    public void SetMapMode(MapMode mode)
    {
        MapMode = mode;
        m_difficultyText.SetText(GetDifficultyText(mode));
        m_difficultyRoot.IsActive = mode != MapMode.Campaign;
        m_shownMode.NamePostfix = $"_{mode}";
    }

    public void Refresh(MapMode mode)
    {
        HideDifficultyMenu();
        SetMapMode(mode);
        RefreshProgressBar();
    }

    public void EnableBanner(SceneObject? banner)
    {
        m_hardDifficultyUnlockedBanner.IsActive = banner == m_hardDifficultyUnlockedBanner;
        m_veteranDifficultyUnlockedBanner.IsActive = banner == m_veteranDifficultyUnlockedBanner;
    }

    [FromLayout]
    public void OnToggleDifficultyMenu()
    {
        ShowDifficultyMenu(!m_difficultyDropdownRoot.IsActive);
        m_menuOpenedIn = Clock.Frame;
    }

    /// <summary>Any click closes the open menu, wherever it is.</summary>
    public void OnTouchUp(int touchID, Vector2 screenPos) => HideDifficultyMenu();

    [FromLayout]
    public void OnNormalDifficultyClicked() => ChooseDifficulty(MapMode.Normal);

    [FromLayout]
    public void OnHardDifficultyClicked() => ChooseDifficulty(MapMode.Hard);

    [FromLayout]
    public void OnVeteranDifficultyClicked() => ChooseDifficulty(MapMode.Veteran);

    [FromLayout]
    public void OnInfoButtonClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.AdventureMapInfoUITID);

    [FromLayout]
    public void OnBackButtonClicked()
    {
        if (MapDisplay is not { IsAnimationRunning: true })
            HomePhase.GoToDestination(HomePhase.Destination.None);
    }

    bool IBackHandler.StepBack()
    {
        if (m_difficultyDropdownRoot.IsActive)
        {
            HideDifficultyMenu();
            return true;
        }
        IsLeaving |= m_overlay.IsActive;
        return m_overlay.IsActive;
    }

    protected override void OnActivated() => AudioManager.StartMusic("hub");

    protected override void OnUpdate()
    {
        // The input system reports only clicks on the map, not those on widgets. The click that has just opened the menu doesn't count.
        if (!m_difficultyDropdownRoot.IsActive || m_menuOpenedIn == Clock.Frame)
            return;
        foreach (var (id, position, phase) in Input.Pointers)
        {
            if (phase == PointerPhase.Ended)
                OnTouchUp(id, position);
        }
    }

    protected override void OnDeactivated()
    {
        MapDisplay?.Deinit();
        MapDisplay = null;
        Cover(false);
        HideDifficultyMenu();
        SetMapMode(MapMode.Campaign);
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

    private void HideDifficultyMenu() => ShowDifficultyMenu(false);

    private void ShowDifficultyMenu(bool isOpen)
    {
        m_difficultyDropdownRoot.IsActive = isOpen;
        m_difficultyArrow.LocalAngles = new(isOpen ? 0 : 180, 0, 0);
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

    private void ChooseDifficulty(MapMode mode)
    {
        HomePhase.LastSelectedJourneyMode = mode;
        MapNodeInspectorUI.CloseAll();
        MapDisplay?.Init(AdventureMapDisplay.DONT_FOCUS_CAMERA_TID, mode);
        Refresh(mode);
    }
}
