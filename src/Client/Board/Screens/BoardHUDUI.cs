namespace MORV.Client;

/// <summary>
/// The HUD of a board: the roll button, the quests, the party, and buttons for other screens. Game modes can have their own HUD, which
/// derives from this class and leaves out parts of the layout.
/// </summary>
public class BoardHUDUI : Component
{
    [FromLayout] private readonly RollButtonPanel m_rollPanel = null!;
    [FromLayout] private readonly TileTag m_tileTag = null!;
    [FromLayout] private readonly QuestPanel? m_storyGoal, m_sideGoal;
    [FromLayout] private readonly SceneObject? m_stash, m_homeDistance;

    /// <summary>The buttons for goals, rewards and messages. Hidden until the hub is unlocked, where players get to know them.</summary>
    [FromLayout] private readonly SceneObject? m_aside;

    [FromLayout] private readonly Label? m_homeDistanceText;
    [FromLayout] private readonly Button m_menuButton = null!, m_libraryButton = null!, m_stashButton = null!;
    [FromLayout] private readonly CoreButton m_cardsButton = null!, m_optionsButton = null!;
    [FromLayout] private readonly List<PartyPortrait> m_party = [];

    /// <summary>Shows developers which card was drawn.</summary>
    [FromLayout] private readonly Label? m_csrText;

    /// <summary>Buttons that are disabled during a movement, and while the hand is open. The options are only disabled by the hand.</summary>
    private List<CoreButton> m_screenButtons = [];

    /// <summary>Hidden during dialogues.</summary>
    [FromLayout] private readonly List<SceneObject> m_hideInDialogue = [];

    private BoardGamePhase? m_phase;
    private BoardGameInstance m_game = null!;
    private BoardStepProcessor m_processor = null!;
    private BooleanOrdinal m_denyHomeButton;
    private bool m_isInDialogue;

    /// <summary>The fight that the roll button starts, with the team that the player has selected so far.</summary>
    private CharacterSelectionUI.UIState? m_pendingUIState;

    static BoardHUDUI() => AppStatics.OnReset(() => OnHasPendingUI = null);

    /// <summary>Raised with true when a fight is waiting on the roll button, and with false when the player starts it.</summary>
    public static event Action<bool>? OnHasPendingUI;

    /// <summary>Null if the player isn't on a board.</summary>
    public static BoardHUDUI? Current => UIManager.HasInstance ? UIManager.Instance.GetUI<BoardHUDUI>() : null;

    /// <summary>Whether the player can make the next move: there is no animation, dialogue or question, and no request is under way.</summary>
    public bool CanRoll => IsPlayersTurn && m_processor.MovementHasFinished;

    public bool HasPendingUI => m_pendingUIState is not null;

    /// <summary>The player's heroes for the fight that is being prepared, or that waits. Null if there is none, or if it has its own team.</summary>
    public List<string>? PendingTeam =>
        ((UIManager.Instance.GetUI<CharacterSelectionUI>()?.Team ?? m_pendingUIState?.CombatInitInfo.PlayerTeam) as LocalPlayerTeam)?.CombatantIDs;

    /// <summary>
    /// Whether the player can't leave the board now, because of a movement or a game for a stake. Reference-counted: everyone who sets it
    /// must clear it again.
    /// </summary>
    public bool DenyHomeButton
    {
        get => m_denyHomeButton || m_phase is not null && !m_processor.MovementHasFinished;
        set => m_denyHomeButton.Value = value;
    }

    /// <summary>Whether the team selection is open. It may hold the waiting fight, and returns it when it closes.</summary>
    protected static bool IsChoosingTeam => UIManager.Instance.IsOpen<CharacterSelectionUI>();

    /// <summary>Whether other screens can be opened: the token isn't moving, and no request is under way.</summary>
    private bool CanOpenScreens => m_phase is { Initialized: true } && m_processor.MovementHasFinished;

    /// <summary>
    /// Whether the roll button looks enabled. Requests to the service don't count, because the button would flicker each time; clicks are
    /// blocked during requests anyway.
    /// </summary>
    private bool IsPlayersTurn =>
        m_phase is { Initialized: true } && m_game.IsActive && !m_processor.IsProcessing
        && !m_isInDialogue && !PlayerPanel.IsLevelDue && !IsChoosingTeam && !IsTutorialDue;

    private static bool IsTutorialDue => CoreManagers.FindManager<ITutorialService>() is { IsTutorialDue: true };

    public void Initialize(BoardGamePhase phase)
    {
        m_phase = phase;
        m_game = phase.BoardGame!;
        m_processor = phase.BoardGame!.Processor!;
        m_pendingUIState = null;
        m_denyHomeButton = default;
        m_rollPanel.Initialize(m_game.CurrentBoardInstance.Template.RollCost);
        m_tileTag.Initialize(m_processor);
        m_stash?.IsActive = m_game.CurrentBoardInstance.Template.Stash is not null;
        SetInDialogue(false);
        UpdateCSRDisplay(null);
        m_aside?.IsActive = RequirementsHelper.TestRequirement(MORVUISettings.Instance.HomeButtonRequirementsTID, new(Session));
        RefreshSideButtons();
        ShowParty();
        Refresh();

        // These don't have to be removed, because board and processor end with the phase.
        m_processor.OnStepProcessingBegin += Refresh;
        m_processor.OnStepProcessingEnd += OnStepProcessingEnd;

        // A completed quest goes before its page opens.
        m_game.OnEndTurn += _ => Refresh();
    }

    /// <summary>Makes the roll button start a fight. If one is already waiting there, it stays.</summary>
    public void SetPendingUI(CharacterSelectionUI.UIState? state)
    {
        if (state is null || HasPendingUI || m_phase is null)
            return;
        m_pendingUIState = state;
        ShowParty();
        m_rollPanel.SetPendingIcon(state.IconTID);
        OnHasPendingUI?.Invoke(true);
        AudioManager.PlaySound("turn");
    }

    /// <param name="state">Null if no card is being played.</param>
    public void UpdateCSRDisplay(PlayCardState? state)
    {
        m_csrText?.Owner.IsActive = state is not null && Session.Switches.CSREnabled;
        if (state is not null)
            m_csrText?.SetVerbatim($"Card: {state.CardTID} {Session.Loader.LoadAsset<CardTemplate>(state.CardTID)?.name}");
    }

    /// <summary>Opens the heroes' screen. The party is updated afterwards, because heroes can be healed there.</summary>
    /// <param name="heroID">The selected hero; null for the screen's own choice.</param>
    public void OpenLibrary(string? heroID = null) =>
        CharacterLibraryUI.OpenUI(heroID, onClose: ShowParty, m_game.GameSession.CurrentGameModeTID);

    public void OnOpenOptionsUI() => OptionsUI.OpenUI();

    /// <summary>
    /// Opens the options, but not while the token is moving or during a tutorial. Always returns true, so that the back key never closes the
    /// game.
    /// </summary>
    public bool OnBackEvent()
    {
        if (m_phase is not null && m_processor.MovementHasFinished && !ITutorialService.IsTeaching)
            OnOpenOptionsUI();
        return true;
    }

    protected override void OnCreated()
    {
        m_screenButtons = Owner.All<CoreButton>(inactiveToo: true)
            .FindAll(button => button != m_optionsButton && button.Style is "round" or "quiet");
        m_rollPanel.Clicked += OnRollClicked;
        m_menuButton.Clicked += OnPartyClicked;
        m_libraryButton.Clicked += OnLibraryClicked;
        m_stashButton.Clicked += OnStashClicked;
        m_cardsButton.Clicked += OnCardsClicked;
        m_optionsButton.Clicked += OnOpenOptionsUI;
    }

    protected override void OnActivated()
    {
        DeviceBackHelper.AddBackEvent(this, OnBackEvent);
        Listen(typeof(ResourcesPanel), nameof(ResourcesPanel.ShouldDenyHomeButton), ShouldDenyHomeButton);
        Listen(typeof(DialogueManager), nameof(DialogueManager.OnDialogueStart), OnDialogueStart);
        Listen(typeof(DialogueManager), nameof(DialogueManager.OnDialogueEnd), OnDialogueEnd);
        Listen(Session, nameof(Session.OnUserDataUpdated), RefreshSideButtons);
    }

    /// <summary>Drops a waiting fight without an event.</summary>
    protected override void OnDeactivated()
    {
        DeviceBackHelper.RemoveBackEvent(this);
        m_phase = null;
        m_pendingUIState = null;
    }

    protected override void OnUpdate()
    {
        if (m_phase is null)
            return;

        // The hand leaves the side buttons in sight, but they can't be clicked behind it.
        var isHandOpen = UIManager.Instance.IsOpen<CardInventoryUI>();
        m_rollPanel.Owner.IsActive = !isHandOpen;
        m_rollPanel.SetState(IsPlayersTurn, HasPendingUI || IsChoosingTeam);
        m_screenButtons.ForEach(button => button.IsInteractable = !isHandOpen && !m_processor.IsMoving);
        m_optionsButton.IsInteractable = !isHandOpen;
    }

    private void OnStepProcessingEnd()
    {
        if (m_phase is not { Initialized: true })
            return;
        ShowParty();
        Refresh();

        // Counters would show too little while rewards are held back, so release them.
        if (m_processor.Visual?.Token is { } token)
            SKUTravel.StartAllTravel(token.Top);
    }

    private void Refresh()
    {
        var board = m_game.CurrentBoardInstance;
        // Between two story steps, the board still has the quest whose rewards have just been collected.
        m_storyGoal?.Show(board.CurrentGoalInstance is { IsCompleted: false } goal ? goal : null);
        m_sideGoal?.Show(board.Quests.OfType<BoardSideQuestGoalInstance>().FirstOrDefault(goal => !goal.IsCompleted));
        var distance = m_game.PlayerToken.CurrentTile is { } here ? board.GetDistanceToHomeTile(here) : 0;
        m_homeDistance?.IsActive = distance > 0;
        m_homeDistanceText?.SetText("TABLE_HOME_DISTANCE", MadlibBlock.With("AMT", distance));
    }

    /// <summary>Updates the side buttons, which are unlocked together with their counterparts in the hub.</summary>
    private void RefreshSideButtons() => m_aside?.All<LockableHomeButton>(inactiveToo: true).ForEach(button => button.Refresh());

    private void ShowParty()
    {
        var session = m_game.GameSession;
        var team = PendingTeam ?? session.GetTeamByType(session.CurrentGameModeTID) ?? session.BoardTeam;
        var party = team.Select(session.GetCombatantSaveData).OfType<CombatantSaveData>().ToList();
        foreach (var (index, portrait) in m_party.Index())
            portrait.Show(party.ElementAtOrDefault(index));
    }

    private void OnRollClicked()
    {
        if (!CanRoll)
            return;
        if (m_pendingUIState is { } selection)
        {
            m_pendingUIState = null;
            OnHasPendingUI?.Invoke(false);
            selection.OpenUI();
        }
        else if (m_game.CurrentBoardInstance.Template.RollCost is { } cost && !m_game.GameSession.CanSpendAmount(cost))
        {
            NotEnoughCurrencyUI.OpenUI(cost);
        }
        else
        {
            AudioManager.PlaySound("dice-shake");
            PlayerDataManager.Instance.RollMovementDice(m_game,
                new BoardNetworkErrorHandler(m_game.BoardTID, OnRollClicked));
        }
    }

    private void OnCardsClicked()
    {
        if (CanOpenScreens)
            CardInventoryUI.OpenUI(m_game);
    }

    private void OnLibraryClicked()
    {
        if (CanOpenScreens)
            OpenLibrary();
    }

    private void OnPartyClicked()
    {
        if (CanOpenScreens)
            OpenLibrary(Ui.UnderMouse?.GetAbove<PartyPortrait>()?.HeroID);
    }

    [FromLayout]
    private void OnSummonClicked()
    {
        if (CanOpenScreens)
            SummoningUI.OpenUI();
    }

    [FromLayout]
    private void OnDailyRewardsClicked()
    {
        if (CanOpenScreens)
            DailyRewardsUI.OpenUI();
    }

    private void OnStashClicked()
    {
        if (CanOpenScreens)
            StashQuickInfoUI.OpenUI(m_game);
    }

    [FromLayout]
    private void OnStoryGoalClicked()
    {
        if (!CanOpenScreens || m_storyGoal?.Goal is not { } story)
            return;
        if (m_sideGoal?.Goal is { } side)
            StoryAndSubGoalInfoUI.OpenUI(m_game, story, side);
        else
            StoryGoalInfoUI.OpenUI(m_game, story, StoryGoalInfoUI.InfoType.InProgress);
    }

    [FromLayout]
    private void OnDailyGoalsClicked()
    {
        if (CanOpenScreens)
            GoalsUI.OpenUI(GoalSettings.GoalType.Daily);
    }

    [FromLayout]
    private void OnPlaytimeClicked()
    {
        if (CanOpenScreens)
            PlaytimeGoalsUI.OpenUI(GoalSettings.GoalType.Daily);
    }

    /// <summary>
    /// Returns whether the home button is disabled. Requests to the service don't disable it, because it would flicker, and leaving waits
    /// for their answer.
    /// </summary>
    private bool ShouldDenyHomeButton() => m_denyHomeButton || m_phase is not null && m_processor.IsMoving;

    private void OnDialogueStart(int dialogueTID) => SetInDialogue(true);

    private void OnDialogueEnd(int dialogueTID) => SetInDialogue(false);

    private void SetInDialogue(bool isInDialogue)
    {
        m_isInDialogue = isInDialogue;
        m_hideInDialogue.ForEach(part => part.IsActive = !isInDialogue);
        Refresh();
    }
}
