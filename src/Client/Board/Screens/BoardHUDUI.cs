namespace MORV.Client;

/// <summary>
/// What lies around a board while it is played: the throw button, the quests, the party, and the ways to other screens. A game mode can
/// have a HUD of its own: a class on this one, whose layout leaves out what it doesn't show.
/// </summary>
public class BoardHUDUI : Component
{
    /// <summary>Seconds for which developers read which card was drawn. Whoever plays on would take it for a fault of the board.</summary>
    private const float CARD_NAMED = 4;

    private readonly RollButtonPanel m_rollPanel = null!;
    private readonly TileTag m_tileTag = null!;
    private readonly QuestPanel? m_storyGoal, m_sideGoal;
    private readonly SceneObject? m_stash, m_homeDistance;

    /// <summary>Ways to goals, rewards and letters. Before the hub has opened, nobody knows them yet.</summary>
    private readonly SceneObject? m_aside;

    private readonly Label? m_homeDistanceText;
    private readonly Button m_menuButton = null!, m_libraryButton = null!, m_stashButton = null!;
    private readonly CoreButton m_cardsButton = null!;
    private readonly List<PartyPortrait> m_party = [];

    /// <summary>Says why no card can be played while a fight waits.</summary>
    private readonly TooltipArea? m_cardsWait;

    /// <summary>For developers: the card that was drawn.</summary>
    private readonly Label? m_csrText;

    private double m_csrTextEnd;

    /// <summary>Ways that open only between two moves. The hand of cards has a rule of its own.</summary>
    private List<CoreButton> m_ways = [];

    /// <summary>Out of the way while somebody speaks.</summary>
    private readonly List<SceneObject> m_hideInDialogue = [];

    private BoardGamePhase? m_phase;
    private BoardDestination m_destination;
    private BoardGameInstance m_game = null!;
    private BoardStepProcessor m_processor = null!;
    private BooleanOrdinal m_denyHomeButton;
    private bool m_isInDialogue;

    /// <summary>The throw button was pressed while the service still answered something else.</summary>
    private bool m_isRollAhead;

    /// <summary>The fight that waits on the throw button, with its team as the player left it.</summary>
    private CharacterSelectionUI.UIState? m_pendingUIState;

    static BoardHUDUI() => AppStatics.OnReset(() => OnHasPendingUI = null);

    /// <summary>True: something waits on the throw button. False: the player has taken it up.</summary>
    public static event Action<bool>? OnHasPendingUI;

    /// <summary>Null outside a board phase.</summary>
    public static BoardHUDUI? Current => UIManager.HasInstance ? UIManager.Instance.GetUI<BoardHUDUI>() : null;

    /// <summary>Nothing is being played, said or asked, and the service has answered: the next move is the player's.</summary>
    public bool CanRoll => IsPlayersTurn && m_processor.MovementHasFinished;

    public bool HasPendingUI => m_pendingUIState is not null;

    /// <summary>The player's heroes for the fight that waits; null: none does, or it brings its own.</summary>
    public List<string>? PendingTeam => (m_pendingUIState?.CombatInitInfo.PlayerTeam as LocalPlayerTeam)?.CombatantIDs;

    /// <summary>
    /// The way home is closed: a turn is played to its end before the board is left. Counted: who sets it must clear it once.
    /// </summary>
    public bool DenyHomeButton
    {
        get => m_denyHomeButton || m_phase is not null && (m_processor.IsProcessing || !m_processor.MovementHasFinished);
        set => m_denyHomeButton.Value = value;
    }

    /// <summary>The choice of the team can be open with no fight pending: it hands that back when it has closed.</summary>
    protected static bool IsChoosingTeam => UIManager.Instance.IsOpen<CharacterSelectionUI>();

    /// <summary>
    /// What the buttons' looks hang on. A call to the service doesn't count, or they would blink at each: it keeps clicks away by itself.
    /// </summary>
    private bool IsPlayersTurn =>
        m_phase is { Initialized: true } && m_game.IsActive && !m_processor.IsProcessing
        && !m_isInDialogue && !PlayerPanel.IsLevelDue && !IsChoosingTeam && !IsLessonDue;

    /// <summary>Who comes for another screen gets that first.</summary>
    private bool IsLessonDue => m_destination == BoardDestination.None && CoreManagers.FindManager<ITutorialService>() is { IsTutorialDue: true };

    public void Initialize(BoardGamePhase phase)
    {
        m_phase = phase;
        m_game = phase.BoardGame!;
        m_processor = phase.BoardGame!.Processor!;
        (m_pendingUIState, m_isRollAhead) = (null, false);
        (m_destination, m_denyHomeButton) = (phase.Destination, default);
        m_rollPanel.Initialize(m_game.CurrentBoardInstance.Template.m_rollCost);
        m_tileTag.Initialize(m_processor);
        m_stash?.IsActive = m_game.CurrentBoardInstance.Template.m_stash is not null;
        SetInDialogue(false);
        UpdateCSRDisplay(null);
        m_aside?.IsActive = RequirementsHelper.TestRequirement(MORVUISettings.Instance.m_homeButtonRequirementsTID, new(Session));
        RefreshSideButtons();
        ShowParty();
        Refresh();

        // Board and processor end with the phase, and these subscriptions with them.
        m_processor.OnStepProcessingBegin += Refresh;
        m_processor.OnStepProcessingEnd += OnStepProcessingEnd;
        m_game.CurrentBoardInstance.OnLayoutInitComplete += Refresh;
        m_game.CurrentBoardInstance.OnTilePassed += _ => Refresh();
        m_game.OnEndTurn += _ => Refresh();
    }

    /// <summary>The sum of the dice, beside the button until the walk is over.</summary>
    public void ShowRollTotal(int total) => m_rollPanel.ShowRollTotal(total);

    /// <summary>The throw button becomes the way to a fight. One that waits there already stays.</summary>
    public void SetPendingUI(CharacterSelectionUI.UIState? state)
    {
        if (state is null || HasPendingUI || m_phase is null)
            return;
        m_pendingUIState = state;
        ShowParty();
        m_rollPanel.SetPendingIcon(state.FoeSpriteTID != tid.NULL ? state.FoeSpriteTID : state.IconTID);
        OnHasPendingUI?.Invoke(true);
        AudioManager.PlaySound("turn");
    }

    /// <param name="state">Null: no card is being played.</param>
    public void UpdateCSRDisplay(PlayCardState? state)
    {
        m_csrTextEnd = Clock.Now + CARD_NAMED;
        m_csrText?.Owner.IsActive = state is not null && Session.Switches.CSREnabled;
        if (state is not null)
            m_csrText?.SetVerbatim($"Card: {state.CardTID} {Session.Loader.LoadAsset<CardTemplate>(state.CardTID)?.name}");
    }

    protected override void OnCreated()
    {
        m_ways = Owner.All<CoreButton>(inactiveToo: true).FindAll(button => button != m_cardsButton && button.Style is "round" or "quiet");
        m_rollPanel.Clicked += OnRollClicked;
        m_menuButton.Clicked += OnPartyClicked;
        m_libraryButton.Clicked += OnLibraryClicked;
        m_stashButton.Clicked += OnStashClicked;
        m_cardsButton.Clicked += OnCardsClicked;
        m_cardsButton.Refused += () => m_cardsWait?.ShowTooltip();
    }

    protected override void OnActivated()
    {
        DeviceBackHelper.AddBackEvent(this, OnBackEvent);
        Listen(typeof(ResourcesPanel), nameof(ResourcesPanel.ShouldDenyHomeButton), ShouldDenyHomeButton);
        Listen(typeof(DialogueManager), nameof(DialogueManager.OnDialogueStart), OnDialogueStart);
        Listen(typeof(DialogueManager), nameof(DialogueManager.OnDialogueEnd), OnDialogueEnd);
        Listen(Session, nameof(Session.OnUserDataUpdated), RefreshSideButtons);
    }

    /// <summary>A fight that waits is dropped without a word: the camera gives its locks back by itself.</summary>
    protected override void OnDeactivated()
    {
        DeviceBackHelper.RemoveBackEvent(this);
        (m_phase, m_pendingUIState) = (null, null);
    }

    protected override void OnUpdate()
    {
        if (m_phase is null)
            return;
        m_rollPanel.Owner.IsActive = !UIManager.Instance.IsOpen<CardInventoryUI>();
        m_rollPanel.SetState(IsPlayersTurn, HasPendingUI || IsChoosingTeam);
        m_cardsButton.IsInteractable = IsPlayersTurn && !HasPendingUI;
        m_cardsWait?.Owner.IsActive = HasPendingUI;
        m_ways.ForEach(way => way.IsInteractable = IsPlayersTurn);
        if (Clock.Now > m_csrTextEnd)
            m_csrText?.Owner.IsActive = false;
        if (m_destination != BoardDestination.None && CanRoll && LoadingScreen.IsHidden)
            OpenDestination();

        // Whoever has opened something meanwhile doesn't mean to throw under it.
        if (m_isRollAhead && UIManager.Instance.ModalOverlay is null)
            OnRollClicked();
        else
            m_isRollAhead = false;
    }

    private void OpenDestination()
    {
        (var destination, m_destination) = (m_destination, BoardDestination.None);
        if (destination == BoardDestination.CharacterLibrary)
            OpenLibrary(m_phase!.HeroPage);
        else if (destination == BoardDestination.Summon)
            OnSummonClicked();
    }

    private void OnStepProcessingEnd()
    {
        if (m_phase is not { Initialized: true })
            return;
        m_rollPanel.HideRollTotal();
        ShowParty();
        Refresh();

        // A counter shows too little for as long as a gain is held back.
        if (m_processor.Visual?.Token is { } token)
            SKUTravel.StartAllTravel(token.Top);
    }

    private void Refresh()
    {
        var board = m_game.CurrentBoardInstance;
        m_storyGoal?.Show(board.CurrentGoalInstance);
        m_sideGoal?.Show(board.Quests.OfType<BoardSideQuestGoalInstance>().FirstOrDefault(goal => !goal.IsCompleted));
        m_cardsButton.Owner.IsActive = m_game.GameSession.CardMappings.Values.Any(count => count > 0);
        var distance = m_game.PlayerToken.CurrentTile is { } here ? board.GetDistanceToHomeTile(here) : 0;
        m_homeDistance?.IsActive = distance > 0;
        m_homeDistanceText?.SetText("TABLE_HOME_DISTANCE", MadlibBlock.With("AMT", distance));
    }

    /// <summary>They open together with their buttons on the hub.</summary>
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
        m_isRollAhead = IsPlayersTurn && !CanRoll;
        if (!CanRoll)
            return;
        if (m_pendingUIState is { } selection)
        {
            if (m_game.GameSession.IsTowerMode && !TowerClimb.CanSendSomebody())
                return;
            m_pendingUIState = null;
            OnHasPendingUI?.Invoke(false);
            selection.OpenUI();
        }
        else if (m_game.CurrentBoardInstance.Template.m_rollCost is { } cost && !m_game.GameSession.CanSpendAmount(cost))
        {
            m_game.GameSession.ShowNotEnough(cost);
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
        if (CanRoll && !HasPendingUI)
            CardInventoryUI.OpenUI(m_game);
    }

    private void OnLibraryClicked() => OpenLibrary(heroID: null);

    private void OnPartyClicked() => OpenLibrary(Ui.UnderMouse?.GetAbove<PartyPortrait>()?.HeroID);

    private void OpenLibrary(HeroPage? page)
    {
        var library = OpenLibrary(page?.HeroID);
        if (page is not null)
            library?.ShowSheetAlone(page.Tab);
    }

    /// <summary>Broth heals the party there.</summary>
    /// <param name="heroID">Who is in focus; null: whoever the library puts there.</param>
    private CharacterLibraryUI? OpenLibrary(string? heroID) =>
        CanRoll ? CharacterLibraryUI.OpenUI(heroID, onClose: ShowParty, m_game.GameSession.CurrentGameModeTID) : null;

    private void OnSummonClicked()
    {
        if (CanRoll)
            SummoningUI.OpenUI();
    }

    private void OnDailyRewardsClicked()
    {
        if (CanRoll)
            DailyRewardsUI.OpenUI();
    }

    private void OnStashClicked()
    {
        if (CanRoll)
            StashQuickInfoUI.OpenUI(m_game);
    }

    private void OnGoalClicked(QuestPanel panel)
    {
        if (!CanRoll || panel.Goal is not { } goal)
            return;
        if (m_storyGoal?.Goal is { } story && m_sideGoal?.Goal is { } side)
            StoryAndSubGoalInfoUI.OpenUI(m_game, story, side);
        else
            StoryGoalInfoUI.OpenUI(m_game, goal, StoryGoalInfoUI.InfoType.InProgress);
    }

    private void OnStoryGoalClicked() => OnGoalClicked(m_storyGoal!);

    private void OnSideGoalClicked() => OnGoalClicked(m_sideGoal!);

    private void OnDailyGoalsClicked()
    {
        if (CanRoll)
            GoalsUI.OpenUI(GoalSettings.GoalType.Daily);
    }

    private void OnPlaytimeClicked()
    {
        if (CanRoll)
            PlaytimeGoalsUI.OpenUI(GoalSettings.GoalType.Daily);
    }

    private void OnOpenOptionsUI() => OptionsUI.OpenUI();

    /// <summary>It opens together with the throw button. A call to the service counts for neither: the way home waits for its answer.</summary>
    private bool ShouldDenyHomeButton() => m_denyHomeButton || m_phase is not null && !IsPlayersTurn;

    private void OnDialogueStart(int dialogueTID) => SetInDialogue(true);

    private void OnDialogueEnd(int dialogueTID) => SetInDialogue(false);

    private void SetInDialogue(bool isInDialogue)
    {
        m_isInDialogue = isInDialogue;
        m_hideInDialogue.ForEach(part => part.IsActive = !isInDialogue);
    }

    /// <summary>The key is always taken, so that it never leaves the game.</summary>
    private bool OnBackEvent()
    {
        if (m_phase is not null && !DeviceBackHelper.IsDoublePress)
            OnOpenOptionsUI();
        return true;
    }
}
