namespace MORV.Client;

/// <summary>
/// The screen before a fight: both teams in their formations, and the player's other heroes below. It edits the team in the fight's set-up
/// directly; the encounter's owner then sends the request and begins the battle. Moving a hero takes two clicks: one for the hero, one for
/// its new place.
/// </summary>
public partial class CharacterSelectionUI : CharacterInventoryHolder
{
    private const string ENCOUNTER_MODS_UI_MARKER = "EncounterMods";

    [FromLayout] private readonly CharacterInventoryPanel m_inventoryPanel = null!;
    [FromLayout] private readonly Label m_playerPowerText = null!, m_enemyPowerText = null!;
    [FromLayout] private readonly Label m_hint = null!;
    [FromLayout] private readonly SceneObject m_stayBehind = null!;
    [FromLayout] private readonly SceneObject? m_leaderboardButton, m_recommendedHeroesButton, m_practice;
    [FromLayout] private readonly CoreButton m_fight = null!;

    /// <summary>The cost of the encounter, shown in the fight button.</summary>
    [FromLayout] private readonly CurrencyBalanceVisual? m_fightCost;

    [FromLayout] private readonly DisplayInfoListVisual? m_encounterModifications;
    [FromLayout] private readonly Label? m_encounterModificationText;

    private readonly TieredSpenderVFXNotifier m_notifier = new();

    private CombatPhaseInitInfo? m_initInfo;
    private TeamChoice? m_choice;
    private int m_playerPower, m_enemyPower;
    private bool m_fightInProgress;

    public override CharacterInventoryPanel CharInventoryPanel => m_inventoryPanel;

    public override bool HasRecommendations => Choice.RecommendedHeroes is { Count: > 0 };

    /// <summary>Whether heroes that are still locked are shown too, because only some heroes may fight here.</summary>
    public bool ShowLockedState => Choice.IsRestricted;

    public bool IsForLeague => m_initInfo?.Owner is PvPEncounterOwner;

    public CombatTeam? Team => m_initInfo?.PlayerTeam;

    protected CombatPhaseInitInfo InitInfo => m_initInfo!;

    /// <summary>The game mode whose mercenaries may join the team.</summary>
    protected virtual int TeamTypeTID => InitInfo.Owner?.GetTeamTypeTID(Session) ?? tid.NULL;

    private TeamChoice Choice => m_choice!;

    private bool SomebodyCanJoin => !Choice.IsFixed && InitInfo.PlayerTeam!.FreeCombatantIndex >= 0
        && m_inventoryPanel.Nodes.Any(node => !node.Locked && node.Data.SaveData is { } hero && !Choice.IsDead(hero));

    /// <param name="overrideTID">The game mode's own layout, or 0 for the default one.</param>
    public static CharacterSelectionUI? OpenUI(CombatPhaseInitInfo? initInfo, int overrideTID = tid.NULL)
    {
        if (initInfo is null)
            return null;
        var screen = UIManager.OpenTracked<CharacterSelectionUI>(
            overrideTID != tid.NULL ? overrideTID : MORVUISettings.Instance.CharacterSelectionUITID);
        screen?.Initialize(initInfo);
        return screen;
    }

    public void Initialize(CombatPhaseInitInfo initInfo)
    {
        m_initInfo?.OnCombatCancelled -= OnCombatCancelled;
        m_initInfo = initInfo;
        m_choice = new TeamChoice(initInfo, Session);
        initInfo.OnCombatCancelled += OnCombatCancelled;
        m_inventoryPanel.FixedLevel = initInfo.PlayerOverrideProgression;
        m_inventoryPanel.CharacterSelectionInit(
            IsFilteredOut, TeamTypeTID, initInfo.RecommendedHeroesTID,
            HasRecommendations ? CharacterInventoryPanel.SortType.Recommended : CharacterInventoryPanel.SortType.None,
            ShowLockedState, additionalDescriptorInfo: GetAdditionalDescriptorForCharacterEntry());
        m_inventoryPanel.ClearSelected();
        m_leaderboardButton?.IsActive = initInfo.Owner is { HasLeaderboard: true };
        m_recommendedHeroesButton?.IsActive = HasRecommendations;
        m_practice?.IsActive = initInfo.CanPracticeCombat();
        m_teamTabs?.Initialize(initInfo.TeamCount, initInfo.TeamFocus);
        Refresh();
    }

    [PublicAPI]
    public bool IsHeroAllowed(int combatantTID) => Choice.IsHeroAllowed(combatantTID);

    [PublicAPI]
    public bool IsHeroRecommended(int combatantTID) => Choice.IsHeroRecommended(combatantTID);

    /// <summary>Handles a click on a hero, either in the list or in the team.</summary>
    public override void EntryClicked(CharacterEntry entry)
    {
        if (Choice.IsFixed || entry.InitData?.SaveData is not { } hero)
            return;
        if (!Choice.CanPick(hero))
            entry.SayWhyNot();
        ShowChoice(teamChanged: Choice.Pick(hero));
    }

    public override void CacheUpdated() => ShowChoice(teamChanged: false);

    public override void ScrollRegionClicked() => ShowChoice(teamChanged: Choice.RemovePicked());

    /// <summary>Called when the fight couldn't begin, so that the player can try again.</summary>
    public void OnEntryRefused() => m_fightInProgress = false;

    /// <summary>Puts a hero in a place, as the tutorial has already done in the saved team.</summary>
    public void TutorialSlotCombatant(int combatantTID, int slotIndex)
    {
        var team = InitInfo.PlayerTeam!;
        if (Choice.IsFixed || Session.GetCombatantSaveDataByTID(combatantTID) is not { } hero
            || team.FindCombatantIndex(hero.InventoryID) == slotIndex)
            return;
        team.RemoveCombatant(Session, hero.InventoryID);
        team.SetCombatantAtIndex(Session, hero, slotIndex);
        Choice.LetGo();
        ShowChoice(teamChanged: true);
    }

    [FromLayout]
    public void OnCloseClicked()
    {
        if (m_initInfo is { } initInfo && Owner.GetAbove<UIScreen>() is { } screen)
            screen.OnKill += () => OnUIClosed(initInfo);
        CloseHeroFilterUI();
        UIManager.CloseUI(this);
    }

    public void OnAddButtonClicked(int position) => ShowChoice(teamChanged: Choice.PlacePicked(position));

    [FromLayout]
    public void OnFightButtonClicked()
    {
        if (m_fightInProgress || !InitInfo.CanFightCombat())
            return;
        m_fightInProgress = true;
        TieredSpenderVFXNotifier.InitializeForPurchase(m_notifier);
        InitInfo.EnterEncounter();
    }

    [FromLayout]
    public void OnSaveDefenseClicked()
    {
        var initInfo = InitInfo;
        if (initInfo.CanFightCombat())
            initInfo.OwnerOnScreen()?.SaveDefenseTeam(initInfo, OnSaved);

        void OnSaved()
        {
            initInfo.OnTeamEditSaved();
            OnCloseClicked();
        }
    }

    [FromLayout]
    public void OnPracticeButtonClicked()
    {
        if (m_fightInProgress || !InitInfo.CanPracticeCombat())
            return;
        m_fightInProgress = true;
        InitInfo.PracticeEncounter();
    }

    [FromLayout]
    public void OnLeaderboardButtonClicked() => InitInfo.OwnerOnScreen()?.OpenLeaderboard();

    [FromLayout]
    public void OnRecommendedHeroesClicked() => CharacterLibraryRecommendedUI.OpenUI(InitInfo.RecommendedHeroesTID);

    protected override bool PutDown()
    {
        if (m_choice?.Picked is null)
            return false;
        m_choice.LetGo();
        ShowPicked();
        return true;
    }

    protected override void OnCreated() => TieredSpenderVFXNotifier.OnValidate(m_notifier, Owner);

    protected override void OnActivated()
    {
        base.OnActivated();
        Listen(Owner.Get<UIScreen>()!, nameof(UIScreen.OnShow), (Action<bool>)OnShown);
        Listen(typeof(MORVActivityManager), nameof(MORVActivityManager.OnPvPTournamentsHostUpdated), OnTournamentHostUpdated);
        Listen(PvPManager.Instance, nameof(PvPManager.OnPvPError), OnPvPError);
        Listen(PvPManager.Instance, nameof(PvPManager.OnSeasonUpdateInProgress), OnEntryRefused);
    }

    protected override void OnDeactivated()
    {
        TieredSpenderVFXNotifier.Deinitialize(m_notifier);
        base.OnDeactivated();
        m_initInfo?.OnCombatCancelled -= OnCombatCancelled;
        m_enemyFrontLine.Clear();
        m_enemyBackLine.Clear();
        m_playerFrontLine.Clear();
        m_playerBackLine.Clear();
        m_initInfo = null;
        m_choice = null;
        m_fightInProgress = false;
        m_healthFlaskCurrency = null;
    }

    /// <summary>The tier of the talent points that can be won, so that heroes who have them all are marked. 0 if none can be won.</summary>
    protected virtual int GetAdditionalDescriptorForCharacterEntry()
    {
        if (!Session.IsTowerMode)
            return tid.NULL;
        var rewards = Session.TowerSettings.GetRewardsByName(
            TowerSettings.TOWER_ENCOUNTER_REWARD_SET_NAME, Session.BoardSaveData.TowerState.CurrentSessionFloorIndex);
        return TalentPointTierDescriptor.GetTalentPointTier2Or3Descriptor(Session, rewards)?.TID ?? tid.NULL;
    }

    /// <summary>Refreshes everything except the list of heroes.</summary>
    protected virtual void Refresh()
    {
        ShowEnemies();
        RecreatePlayerCombatants();
        ShowEncounterModifications();
        m_fightCost?.Initialize(InitInfo.EncounterCard?.GetEntranceCost(Session), showAmtOnly: true, colorize: true, BalanceDisplayType.On);
        ShowHealthFlask();
    }

    /// <summary>Refreshes the player's team, its power, and whether it can fight.</summary>
    protected virtual void RecreatePlayerCombatants()
    {
        ShowTeam();
        ShowWaveRunes();
        ShowDemands();
        m_fight.IsInteractable = InitInfo.HasValidTeam();
        ShowPicked();
    }

    protected void ClearSelection()
    {
        Choice.LetGo();
        m_inventoryPanel.ClearSelected();
    }

    /// <summary>Updates the team with the heroes' current records. A team that a designer has set up doesn't change.</summary>
    protected void ResyncTeam() => (InitInfo.PlayerTeam as LocalPlayerTeam)?.ResyncWithSaveData(Session);

    private bool IsFilteredOut(CombatantSaveData hero) => InitInfo.PlayerTeam is { CombatantCount: > 0 } && !Choice.IsOffered(hero);

    private void ShowChoice(bool teamChanged)
    {
        if (teamChanged)
        {
            m_inventoryPanel.Refresh();
            RecreatePlayerCombatants();
        }
        else
        {
            ShowPicked();
        }
    }

    /// <summary>Highlights the picked hero, and says what the second click will do.</summary>
    private void ShowPicked()
    {
        var picked = Choice.Picked;
        m_inventoryPanel.ClearSelected();
        m_inventoryPanel.SetHighlighted(picked?.InventoryID);
        foreach (var figure in m_playerBackLine.Figures.Concat(m_playerFrontLine.Figures))
            figure.SetHighlighted(picked is not null && figure.InitData!.SaveData!.InventoryID == picked.InventoryID);
        foreach (var place in m_playerBackLine.FreePlaces.Concat(m_playerFrontLine.FreePlaces))
            place.SetShaking(picked is not null);
        m_stayBehind.IsActive = picked is not null && Choice.IsInTeam(picked);
        RefreshFightButton(SomebodyCanJoin);
        m_hint.SetText(GetHint(picked), MadlibBlock.With("NAME", picked?.GetTemplate(Session.Loader)?.GetAvatarDisplayName()));
    }

    /// <summary>
    /// Highlights the fight button and gives it the Enter key, unless a place can still be filled: a player who only presses keys might not
    /// have noticed it.
    /// </summary>
    private void RefreshFightButton(bool isToFill)
    {
        m_fight.Style = isToFill ? "secondary" : "primary";
        m_fight.Shortcut = isToFill ? Key.None : Key.Enter;
    }

    private LocalizationText GetHint(CombatantSaveData? picked)
    {
        if (Choice.IsFixed)
            return "TEAM_HINT_FIXED";
        if (picked is not null)
            return Choice.IsInTeam(picked) ? "TEAM_HINT_MOVE" : "TEAM_HINT_PLACE";
        return SomebodyCanJoin ? "TEAM_HINT_JOIN" : "TEAM_HINT_PICK";
    }

    /// <summary>Shows the effect that a skill check on the board has added to the next fight.</summary>
    private void ShowEncounterModifications()
    {
        var modifier = Session.BoardGame?.SaveData.EncounterModifier;
        List<DisplayInfo> effects = [];
        modifier?.GetDisplayInfos(Session, effects);
        m_encounterModifications?.Owner.IsActive = effects.Count > 0;
        m_encounterModifications?.Initialize(effects, ENCOUNTER_MODS_UI_MARKER);
        m_encounterModificationText.SetText(
            modifier?.TeamID == CombatTeamID.Player ? "TEAM_ALLIES_START" : "TEAM_FOES_START",
            MadlibBlock.With("NAME", effects.OfType<MORVDisplayInfo>().FirstOrDefault()?.Name));
    }

    [FromLayout]
    private void OnElementsClicked() => ElementRingUI.OpenUI();

    /// <summary>Opens the library above this screen, which picks up any changes to the heroes when the library closes.</summary>
    private void OpenLibrary(string inventoryID)
    {
        if (!m_fightInProgress)
            CharacterLibraryUI.OpenUI(inventoryID, OnLibraryClosed, TeamTypeTID);
    }

    private void OnLibraryClosed()
    {
        if (m_initInfo is null)
            return;
        ResyncTeam();
        m_inventoryPanel.Refresh();
        ClearSelection();
        RecreatePlayerCombatants();
    }

    private void OnCombatCancelled() => OnCloseClicked();

    /// <summary>Lets the player try again. The error itself is shown by the <see cref="PvPManager"/>.</summary>
    private void OnPvPError(PvPErrorCode errorCode) => OnEntryRefused();

    /// <summary>Tells the encounter's owner that the screen was closed, however that happened, so that it can keep the team as it is.</summary>
    private void OnShown(bool isShown)
    {
        if (!isShown)
            m_initInfo?.OwnerOnScreen()?.OnTeamSelectionClosed(m_initInfo);
    }

    /// <summary>Keeps a fight on the board available on the roll button, with the team as the player left it.</summary>
    private static void OnUIClosed(CombatPhaseInitInfo initInfo)
    {
        if (initInfo.Owner is BoardEncounterOwner)
            BoardHUDUI.Current?.SetPendingUI(new UIState(initInfo));
    }
}
