namespace MORV.Client;

/// <summary>What lies around a board while it is played: the throw button, the quests, the party and the way home.</summary>
public sealed class BoardHUDUI : Component
{
    private readonly RollButtonPanel m_rollPanel = null!;
    private readonly QuestPanel m_storyGoal = null!;
    private readonly QuestPanel m_sideGoal = null!;
    private readonly TileTag m_tileTag = null!;
    private readonly SceneObject m_stash = null!;
    private readonly Button m_cardsButton = null!;
    private readonly List<Image> m_party = [];
    private readonly SceneObject m_homeDistance = null!;
    private readonly Label m_homeDistanceText = null!;

    private BoardGamePhase? m_phase;
    private BoardDestination m_destination;
    private BoardGameInstance m_game = null!;
    private BoardStepProcessor m_processor = null!;

    /// <summary>The fight that the turn waits for. It stays on offer until its battle ends the phase.</summary>
    private EncounterCardTemplate? m_pendingEncounter;

    /// <summary>The team as the player left it when they closed its selection; null: they haven't been there yet.</summary>
    private CharacterSelectionUI.UIState? m_pendingUIState;

    static BoardHUDUI() => AppStatics.OnReset(() => OnHasPendingUI = null);

    /// <summary>True: something has begun to wait on the roll button.</summary>
    public static event Action<bool>? OnHasPendingUI;

    /// <summary>Null outside a board phase.</summary>
    public static BoardHUDUI? Current => UIManager.HasInstance ? UIManager.Instance.GetUI<BoardHUDUI>() : null;

    /// <summary>Nothing is being played or asked: the next move is the player's.</summary>
    public bool CanRoll =>
        m_phase is { Initialized: true } && m_game.IsActive && !m_processor.IsProcessing && m_processor.MovementHasFinished;

    public bool HasPendingUI => m_pendingEncounter is not null;

    /// <summary>The way home is closed while the token is on its way.</summary>
    public bool IsHomeButtonDenied => DenyHomeButton();

    public void Initialize(BoardGamePhase phase)
    {
        (m_phase, m_game, m_processor, m_pendingEncounter) = (phase, phase.BoardGame!, phase.BoardGame!.Processor!, null);
        m_pendingUIState = null;
        m_destination = phase.Destination;
        m_rollPanel.Initialize(m_game.CurrentBoardInstance.Template.m_rollCost);
        m_tileTag.Initialize(m_processor);
        m_stash.IsActive = m_game.CurrentBoardInstance.Template.m_stash is not null;
        ShowParty();
        Refresh();

        // Board and processor end with the phase, and these subscriptions with them.
        m_processor.OnStepProcessingEnd += OnStepProcessingEnd;
        m_game.CurrentBoardInstance.OnTokenPlaced += Refresh;
        m_game.CurrentBoardInstance.OnTilePassed += _ => Refresh();
        m_game.OnEndTurn += _ => Refresh();
    }

    /// <summary>The sum of the dice, beside the button until the walk is over.</summary>
    public void ShowThrow(int total) => m_rollPanel.ShowThrow(total);

    public void SetPendingUI(EncounterCardTemplate card)
    {
        if (HasPendingUI)
            return;
        (m_pendingEncounter, m_pendingUIState) = (card, null);
        OnHasPendingUI?.Invoke(true);
        AudioManager.PlaySound("turn");
    }

    /// <summary>The next click opens the selection as it was closed.</summary>
    public void SetPendingUI(CharacterSelectionUI.UIState state)
    {
        if (HasPendingUI)
            m_pendingUIState = state;
    }

    protected override void OnActivated()
    {
        DeviceBackHelper.AddBackEvent(this, OnBackEvent);
        Listen(typeof(ResourcesPanel), nameof(ResourcesPanel.ShouldDenyHomeButton), DenyHomeButton);
    }

    protected override void OnDeactivated()
    {
        DeviceBackHelper.RemoveBackEvent(this);
        m_phase = null;
    }

    protected override void OnUpdate()
    {
        if (m_phase is null)
            return;
        m_rollPanel.Owner.IsActive = !UIManager.Instance.IsOpen<CardInventoryUI>();
        m_rollPanel.SetState(CanRoll, HasPendingUI);
        m_cardsButton.IsInteractable = CanRoll && !HasPendingUI;
        if (m_destination != BoardDestination.None && CanRoll && LoadingScreen.IsHidden)
            OpenDestination();
    }

    private void OpenDestination()
    {
        (var destination, m_destination) = (m_destination, BoardDestination.None);
        if (destination == BoardDestination.CharacterLibrary)
            OnLibraryClicked();
        else if (destination == BoardDestination.Summon)
            SummoningUI.OpenUI();
    }

    private void OnStepProcessingEnd()
    {
        if (m_phase is not { Initialized: true })
            return;
        m_rollPanel.HideThrow();
        ShowParty();
        Refresh();

        // A counter shows too little for as long as a gain is held back.
        if (m_processor.Visual?.Token is { } token)
            SKUTravel.StartAllTravel(token.Top);
    }

    private void Refresh()
    {
        var board = m_game.CurrentBoardInstance;
        m_storyGoal.Show(board.CurrentGoalInstance);
        m_sideGoal.Show(board.Quests.OfType<BoardSideQuestGoalInstance>().FirstOrDefault(goal => !goal.IsCompleted));
        m_cardsButton.Owner.IsActive = m_game.GameSession.CardMappings.Values.Any(count => count > 0);
        var distance = m_game.PlayerToken.CurrentTile is { } here ? board.GetDistanceToHomeTile(here) : 0;
        m_homeDistance.IsActive = distance > 0;
        m_homeDistanceText.SetText("TABLE_HOME_DISTANCE", MadlibBlock.With("AMT", distance));
    }

    private void ShowParty()
    {
        var session = m_game.GameSession;
        var party = session.BoardTeam.Select(session.GetCombatantSaveData).OfType<CombatantSaveData>().ToList();
        foreach (var (index, portrait) in m_party.Index())
        {
            var hero = session.Loader.LoadAsset<CombatantTemplate>(party.ElementAtOrDefault(index)?.CombatantTID ?? tid.NULL);
            portrait.Owner.IsActive = false;
            portrait.ApplySprite(hero?.m_appearance?.SpriteTID ?? tid.NULL);
        }
    }

    private void OnRollClicked()
    {
        if (!CanRoll)
            return;
        if (m_pendingEncounter is { } card)
        {
            if (m_game.GameSession.IsTowerMode && !TowerClimb.CanSendSomebody())
                return;
            if (m_pendingUIState is { } selection)
            {
                selection.OpenUI();
                return;
            }

            var battle = CombatPhaseInitInfo.CreateBoardInitInfo(card, m_game);
            battle.WaveBackdropRenderStateTID = m_game.Visual?.GetCombatRenderStateTID() ?? tid.NULL;
            battle.TryOpenCharacterSelectUI();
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

    private void OnLibraryClicked()
    {
        if (CanRoll)
            CharacterLibraryUI.OpenUI(teamTypeTID: m_game.GameSession.CurrentGameModeTID);
    }

    private void OnDailyRewardsClicked()
    {
        if (CanRoll)
            DailyRewardsUI.OpenUI();
    }

    private void OnStashClicked()
    {
        if (CanRoll)
            StashUI.OpenToLook(m_game, "TABLE_STASH_INFO");
    }

    private void OnStoryGoalClicked() => ShowQuest(m_storyGoal.Goal);

    private void OnSideGoalClicked() => ShowQuest(m_sideGoal.Goal);

    private void ShowQuest(BoardQuestGoalInstance? goal)
    {
        if (!CanRoll || goal is null)
            return;
        if (m_storyGoal.Goal is { } story && m_sideGoal.Goal is { } side)
            StoryAndSubGoalInfoUI.OpenUI(m_game, story, side);
        else
            StoryGoalInfoUI.OpenUI(m_game, goal, StoryGoalInfoUI.InfoType.InProgress);
    }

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

    /// <summary>A turn is played to its end before the board is left.</summary>
    private bool DenyHomeButton() => m_phase is not null && (m_processor.IsProcessing || !m_processor.MovementHasFinished);

    /// <summary>The key is always taken, so that it never leaves the game.</summary>
    private bool OnBackEvent()
    {
        if (m_phase is not null && m_processor.MovementHasFinished)
            OptionsUI.OpenUI();
        return true;
    }
}
