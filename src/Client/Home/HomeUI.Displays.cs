using System.Globalization;

namespace MORV.Client;

// What the hub shows, and how it is kept up to date.
public sealed partial class HomeUI
{
    private const int MOST_HEROES = 5;

    /// <summary>With more places than this, there is no room for the story text next to them.</summary>
    private const int MOST_PLACES_BESIDE_STORY = 3;

    [FromLayout] private readonly SceneObject m_questAnchor = null!;
    [FromLayout] private readonly Label m_questName = null!;
    [FromLayout] private readonly Label m_questStory = null!;
    [FromLayout] private readonly Label m_questTask = null!;

    /// <summary>A tooltip with the story, for when many places are open and the text has no room.</summary>
    [FromLayout] private readonly TooltipArea m_questHint = null!;

    /// <summary>The line between the task and the places. Hidden if there are no places.</summary>
    [FromLayout] private readonly SceneObject m_placesLine = null!;

    /// <summary>The heading above the places. Shown as soon as one of them is open.</summary>
    [FromLayout] private readonly SceneObject m_openTonight = null!;
    [FromLayout] private readonly Label m_boardStep = null!;
    [FromLayout] private readonly Label m_boardName = null!;
    [FromLayout] private readonly Meter m_boardProgress = null!;
    [FromLayout] private readonly Label m_stepsDone = null!;
    [FromLayout] private readonly Label m_playerTitle = null!;
    [FromLayout] private readonly Label m_playGoalCountdownText = null!;
    [FromLayout] private readonly LocalizationText m_featureUnavailable = null!, m_pvpSeasonUpdateInProgressText = null!;

    /// <summary>For developers: unlocks every button of the hub, except those of disabled features.</summary>
    public static bool ForceUnlockHomeButtons
    {
        get;
        set
        {
            field = value;
            if (UIManager.HasInstance)
                UIManager.Instance.GetUI<HomeUI>()?.RefreshUnlockableButtons();
        }
    }

    public void Refresh()
    {
        RefreshUnlockableButtons();
        ShowPlaces();
        UpdatePlayerTitle();
        UpdatePlaytimeText(0);
    }

    public void RefreshUnlockableButtons()
    {
        Owner.All<LockableHomeButton>(inactiveToo: true).ForEach(button => button.Refresh());
        RefreshSlideIn();
    }

    /// <summary>Shows the campaign's progress. Also called when the console has changed it while the player is at home.</summary>
    public void ShowCampaign()
    {
        ShowBoard();
        Owner.GetBelow<ActivityNotes>()?.Refresh();
        Refresh();
    }

    public void UpdatePlayerTitle()
    {
        var option = AssetCacher.Instance.CacheAsset<PlayerCustomizationOptionTemplate>(Session.PlayerTitleCustomizationOptionTID);
        var title = (option?.m_type as PlayerCustomizationOptionTypePlayerTitle)?.m_titleText;
        m_playerTitle.SetText(title);
        m_playerTitle.Owner.IsActive = !title.IsNullOrEmpty();
    }

    /// <summary>Updates the time until the next reward for playing.</summary>
    /// <param name="newPlaytime">Not used: the goals know the time themselves.</param>
    public void UpdatePlaytimeText(int newPlaytime) =>
        MORVGoalManager.Instance.UpdatePlaytimeText(m_playGoalCountdownText, allCompleteText: null, "TIME");

    /// <summary>Says that a feature isn't available yet.</summary>
    public void ShowNotSupported() => MessageBox.Close(m_featureUnavailable);

    public void ShowPvPSeasonUpdateInProgress() => MessageBox.Close(m_pvpSeasonUpdateInProgressText);

    [PublicAPI]
    public void ShowComingSoon() => MessageBox.OK(Session.LocSettings.ComingSoon);

    /// <summary>Returns the game on the current board, or null if the player isn't on a board.</summary>
    [PublicAPI]
    public static BoardGameInstance? GetBoardGameInstance() =>
        GameManager.IsUsable && GameManager.Instance.CurrentGamePhase is BoardGamePhase board ? board.BoardGame : null;

    private void ListenForChanges()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), ShowTeam);
        Listen(Session, nameof(Session.OnUserDataUpdated), Refresh);
        Listen(Session, nameof(Session.OnTowerDataUpdated), Refresh);
        Listen(Session, nameof(Session.OnGoalsRefreshed), OnGoalsRefreshed);
        Listen(Session, nameof(Session.OnPvPEnabledStateChanged), OnRefreshUnlockableButtons);
        Listen(Session.CMAControlledFeatures, nameof(CMAControlledFeatures.OnTowerEnabledStateChanged), OnRefreshUnlockableButtons);
        Listen(Session.CMAControlledFeatures, nameof(CMAControlledFeatures.OnBountyBoardsEnabledStateChanged), OnRefreshUnlockableButtons);
        Listen(Session.CMAControlledFeatures, nameof(CMAControlledFeatures.OnFactionStrongholdsEnabledStateChanged), OnRefreshUnlockableButtons);
        Listen(Locale.Instance, nameof(Locale.Instance.OnLocaleChanged), OnLocaleChanged);
        if (Owner.GetBelow<ActivityNotes>(inactiveToo: true) is { } places)
            Listen(places, nameof(places.OnRefreshed), ShowPlaces);
        if (CoreManagers.FindManager<ITutorialService>() is { } lessons)
            Listen(lessons, nameof(lessons.TutorialStateUpdated), Refresh);
    }

    /// <summary>Updates the texts around the places. The story text is hidden if there are too many places.</summary>
    private void ShowPlaces()
    {
        var places = Owner.All<ActivityNote>();
        m_questStory.Owner.IsActive = places.Count <= MOST_PLACES_BESIDE_STORY;
        m_placesLine.IsActive = places.Count > 0;
        m_openTonight.IsActive = places.Exists(place => place.GetLockState() == LockableHomeButton.LockState.Unlocked);
    }

    private void OnRefreshUnlockableButtons(bool isOn) => RefreshUnlockableButtons();

    private void OnLocaleChanged(CultureInfo culture, string isoCode) => Refresh();

    /// <summary>Updates the countdown once a new round has its goals, which arrive after its time has been reset.</summary>
    private void OnGoalsRefreshed() => UpdatePlaytimeText(0);

    /// <summary>Shows the heroes, starting with the board team.</summary>
    private void ShowTeam()
    {
        var portraits = Session.BoardTeam.Select(Session.GetCombatantSaveData).OfType<CombatantSaveData>()
            .Union(Session.Combatants.Where(hero => hero.m_unlocked && !hero.IsMercenary))
            .Take(MOST_HEROES)
            .Select(hero => hero.GetTemplate(Session.Loader)!.GetAvatarSpriteTID())
            .ToList();
        Owner.Get<ScreenBackdrop>()?.Set?.Get<TeamStand>()?.Show(portraits);
    }

    private void ShowBoard()
    {
        if (Session.IsCampaignComplete())
        {
            ShowJourneys();
            return;
        }

        var board = Session.Loader.Require<BoardTemplate>(Session.CurrentCampaignBoard);
        var done = Math.Min(Session.GetBoardState(board.TID)?.StoryStepIndex ?? 0, board.StoryStepCount);
        var quest = board.GetStoryQuest(done, 0);
        var values = MadlibBlock.With("BOARD", Session.BoardSettings.CampaignBoardTIDs.IndexOf(board.TID) + 1)
            .AddArg("STEP", done + 1).AddArg("CUR", done).AddArg("MAX", board.StoryStepCount);

        m_boardName.SetText(board.Appearance?.Name);
        m_boardStep.SetText(quest is null ? "HOME_BOARD_UNFOLDED" : "HOME_BOARD_STEP", values);
        m_stepsDone.SetText("HOME_STEPS_DONE", values);
        m_boardProgress.SetMeter(done, board.StoryStepCount);
        m_questAnchor.IsActive = quest is not null;
        m_questName.SetText(quest?.Title);
        m_questStory.SetText(quest?.AcceptDescription);
        m_questHint.Text = quest?.AcceptDescription;
        m_questTask.SetText(quest?.Description);
    }

    private void ShowJourneys()
    {
        var map = Session.AdventureMapSettings;
        var boards = Session.BoardSettings.CampaignBoardTIDs.Count;
        var mode = map.GetMapModeForBoardTID(map.GetNextJourney(Session));
        var done = map.CountCompleted(Session, mode);
        m_boardName.SetText("HOME_JOURNEYS_OF", MadlibBlock.With("MODE", MapNodeInspectorUI.NameOf(mode)));
        m_boardStep.SetText("HOME_STORY_TOLD");
        m_stepsDone.SetText("HOME_JOURNEYS_DONE", MadlibBlock.With("CUR", done).AddArg("MAX", boards));
        m_boardProgress.SetMeter(done, boards);
        m_questAnchor.IsActive = false;
    }
}
