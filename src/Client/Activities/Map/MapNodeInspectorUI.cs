using static MORV.Shared.AdventureMapSettings;

namespace MORV.Client;

/// <summary>Describes a place on the map, and lets the player enter its board. Its arrows switch to the neighbouring places.</summary>
public abstract class MapNodeInspectorUI : Component
{
    [FromLayout] private readonly FoePicture m_preview = null!;
    [FromLayout] private readonly Label m_caption = null!, m_name = null!, m_goalText = null!;
    [FromLayout] private readonly Label m_progress = null!;
    [FromLayout] private readonly EntryListElement m_steps = null!;
    [FromLayout] private readonly SceneObject m_story = null!, m_locked = null!, m_comingSoonRoot = null!;
    [FromLayout] private readonly Label m_lockedText = null!;
    [FromLayout] private readonly CoreButton m_previousButton = null!, m_nextButton = null!, m_back = null!;
    [FromLayout, TemplateIDField] private readonly int m_stepTID;

    /// <summary>The button to start or continue. It's disabled if neither is possible.</summary>
    [FromLayout] protected readonly ButtonObjects m_startBtnGroup = null!;

    [FromLayout] protected readonly SceneObject m_rewardRoot = null!;
    [FromLayout] protected readonly DisplayInfoListVisual m_rewardDisplay = null!;

    /// <summary>Null if nothing can be played here yet.</summary>
    protected BoardTemplate? m_boardTemplate;

    protected bool m_isUnlocked, m_isCampaignComplete;

    private LevelInfo? m_predecessorInfo;

    public LevelInfo? LevelInfo { get; private set; }

    private static AdventureMapSettings Map => Session.AdventureMapSettings;
    private static AdventureMapAppearanceVisual? MapAppearance => AdventureMapUI.Current?.MapDisplay?.MapAppearance;

    /// <param name="predecessor">Null if there is no place before it.</param>
    public static MapNodeInspectorUI? OpenUI(MapNode node, MapNode? predecessor, MapMode mode)
    {
        var settings = MORVUISettings.Instance;
        var screen = UIManager.OpenTracked<MapNodeInspectorUI>(
            mode == MapMode.Campaign ? settings.AdventureMapNodeInspectorUITID : settings.JourneyMapNodeInspectorUITID);
        screen?.Initialize(node.GetLevelInfo((int)mode), predecessor?.GetLevelInfo((int)mode));
        return screen;
    }

    /// <summary>Closes all inspectors without a transition, because the map closes or changes its mode.</summary>
    public static void CloseAll()
    {
        while (UIManager.Instance.GetUI<MapNodeInspectorUI>() is { } screen)
            screen.Owner.IsActive = false;
    }

    /// <summary>Returns the name of a mode.</summary>
    public static LocalizationText NameOf(MapMode mode) => mode switch
    {
        MapMode.Normal => "MAP_NORMAL",
        MapMode.Hard => "MAP_HARD",
        MapMode.Veteran => "MAP_VETERAN",
        _ => "MAP_STORY",
    };

    public void Initialize(LevelInfo? level, LevelInfo? predecessor)
    {
        LevelInfo = level;
        m_predecessorInfo = predecessor;
        m_boardTemplate = Session.Loader.LoadAsset<BoardTemplate>(level?.BoardTID ?? tid.NULL);
        MapAppearance?.ShowChosen(level);
        Refresh();
    }

    protected override void OnCreated()
    {
        m_startBtnGroup.Initialize(initialInteractable: OnStartButtonClicked, interactable: OnContinueButtonClicked);
        m_previousButton.Clicked += () => Turn(AdventureMapUI.Current?.MapDisplay is { } map ? map.FocusOnPredecessor : null);
        m_nextButton.Clicked += () => Turn(AdventureMapUI.Current?.MapDisplay is { } map ? map.FocusOnSuccessor : null);
        m_back.Clicked += () => UIManager.CloseUI(this);
    }

    protected override void OnDeactivated() => MapAppearance?.GetToken(LevelInfo)?.NodeUI?.SetChosen(false);

    /// <summary>Returns a board's name and mode for a text, as "NAME" and "MODE".</summary>
    protected static MadlibBlock Describe(int boardTID) => MadlibBlock
        .With("NAME", Session.Loader.Require<BoardTemplate>(boardTID).Appearance?.Name)
        .AddArg("MODE", NameOf(Map.GetMapModeForBoardTID(boardTID)));

    protected virtual void Refresh()
    {
        if (m_boardTemplate is not { } board || LevelInfo is not { } level)
        {
            SetAsComingSoon();
            return;
        }

        var index = Map.MapNodes.FindIndex(node => node.Levels.Contains(level));
        m_isUnlocked = level.IsUnlocked(Session);
        m_isCampaignComplete = Session.HasCompletedBoard(board.TID);
        m_comingSoonRoot.IsActive = false;
        m_preview.Owner.IsActive = true;
        m_preview.Show(board, Session.Loader.LoadAsset<CombatantTemplate>(Map.MapNodes[index].m_bossTID), m_isUnlocked);
        m_name.SetText(board.Appearance?.Name);
        m_goalText.Owner.IsActive = true;

        // Show the current quest. Before the first one, describe the place. After the story, that description isn't true any more.
        var step = Session.GetBoardState(board.TID)?.StoryStepIndex ?? 0;
        if (Session.IsBoardActive(board.TID) && board.GetStoryQuest(step, 0) is { } quest)
            m_goalText.SetText("MAP_QUEST", MadlibBlock.With("NAME", quest.Title).AddArg("TEXT", quest.AcceptDescription ?? new()));
        else
            m_goalText.SetText(Session.HasCompletedBoard(Map.MapNodes[index].Levels[0].BoardTID) ? null : board.Appearance?.Desc);
        m_caption.SetText(
            GetCaption(board), MadlibBlock.With("NUM", index + 1).AddArg("MODE", NameOf(Map.GetMapModeForBoardTID(board.TID))));
        ShowSteps(step, board.StoryStepCount);
        m_locked.IsActive = !m_isUnlocked;
        if (!m_isUnlocked)
            m_lockedText.SetText("MAP_OPENS_AFTER", Describe(level.RequiredBoardCompleteTIDs.First(IsStillAhead)));

        RefreshButtons(
            isValid: true, Session.IsBoardActive(board.TID), m_isCampaignComplete, Session.WasStoryEverCompletedForBoard(board.TID));
        RefreshRewards();
    }

    protected virtual void SetAsComingSoon()
    {
        m_caption.SetText("MAP_COMING_SOON");
        m_name.SetText(null);
        m_preview.Owner.IsActive = m_goalText.Owner.IsActive = m_locked.IsActive = m_rewardRoot.IsActive = m_startBtnGroup.Owner.IsActive = false;
        m_story.IsActive = false;
        m_comingSoonRoot.IsActive = true;
    }

    /// <param name="canRestart">Whether the board was completed, and can be reset.</param>
    protected abstract void RefreshButtons(bool isValid, bool isInProgress, bool canRestart, bool wasEverCompleted);

    protected abstract void RefreshRewards();

    protected abstract void OnStartButtonClicked();

    protected abstract void OnContinueButtonClicked();

    protected abstract LocalizationText GetCaption(BoardTemplate board);

    protected void ShowRewards(BoardQuest? quest, string marker)
    {
        List<DisplayInfo> rewards = [];
        quest?.GetRewardDisplayInfo(new EventParticipant(Session), rewards);
        rewards.AddRange(AccountingHelpers.GetDisplayInfos(Session, LevelInfo!.RewardTemplates));
        m_rewardRoot.IsActive = rewards.Count > 0;
        m_rewardDisplay.Initialize(rewards, marker);
    }

    private void Turn(Action<MapNodeInspectorUI>? focus)
    {
        focus?.Invoke(this);
        UIUtils.SetTrigger(Owner.Get<Animator>(), "tBounce");
    }

    private static bool IsStillAhead(int boardTID) => !Session.WasStoryEverCompletedForBoard(boardTID);

    private void ShowSteps(int done, int count)
    {
        m_story.IsActive = true;
        m_progress.SetMadlibArgs("CUR", done);
        m_progress.SetMadlibArgs("MAX", count);
        m_steps.ClearEntries();
        for (var step = 0; step < count; step++)
            m_steps.AddEntry<Meter>(m_stepTID)?.SetMeter(step < done ? 1 : 0, 1);
    }
}
