namespace MORV.Client;

/// <summary>
/// Before a fight: both sides as they will stand, and the player's other heroes below. It changes the set-up's team in place;
/// the encounter's owner then asks the service and begins the battle. A move takes two clicks: who, and where to.
/// </summary>
public sealed class CharacterSelectionUI : CharacterInventoryHolder
{
    private readonly CharacterInventoryPanel m_inventoryPanel = null!;
    private readonly TeamLine m_playerBackLine = null!;
    private readonly TeamLine m_playerFrontLine = null!;
    private readonly TeamLine m_enemyFrontLine = null!;
    private readonly TeamLine m_enemyBackLine = null!;
    private readonly Label m_playerPowerText = null!;
    private readonly Label m_enemyPowerText = null!;
    private readonly SceneObject m_encounterModifications = null!;
    private readonly Label m_encounterModificationText = null!;
    private readonly Label m_hint = null!;
    private readonly SceneObject m_stayBehind = null!, m_raise = null!;
    private readonly Button m_fight = null!;

    private CombatPhaseInitInfo? m_initInfo;
    private TeamChoice? m_choice;
    private int m_playerPower, m_enemyPower;
    private bool m_fightInProgress;

    private CombatPhaseInitInfo InitInfo => m_initInfo!;
    private TeamChoice Choice => m_choice!;

    /// <summary>Somebody in the team for whom the player can afford a step up.</summary>
    private CombatantSaveData? FirstToRaise =>
        InitInfo.PlayerTeam!.Combatants.FirstOrDefault(hero => hero is { IsMercenary: false } && hero.CanBeRaised());

    private CharacterEntryUIElementsFlags HideFlags =>
        InitInfo.HealthPersistsAcrossCombats ? CharacterEntryUIElementsFlags.None : CharacterEntryUIElementsFlags.HideHealth;

    /// <param name="overrideTID">The layout of a game mode that has its own; 0 for the usual one.</param>
    public static CharacterSelectionUI? OpenUI(CombatPhaseInitInfo initInfo, int overrideTID = 0)
    {
        var screen = UIManager.OpenTracked<CharacterSelectionUI>(
            overrideTID != 0 ? overrideTID : MORVUISettings.Instance.m_characterSelectionUITID);
        screen?.Initialize(initInfo);
        return screen;
    }

    public override void EntryClicked(CharacterEntry entry) => Show(teamChanged: Choice.Pick(entry.InitData!.SaveData));

    public override void ScrollRegionClicked() => Show(teamChanged: Choice.RemovePicked());

    protected override void OnDeactivated() => (m_initInfo, m_choice, m_fightInProgress) = (null, null, false);

    private void Initialize(CombatPhaseInitInfo initInfo)
    {
        (m_initInfo, m_choice) = (initInfo, new TeamChoice(initInfo, Session));
        m_inventoryPanel.CharacterSelectionInit(
            hero => !Choice.IsOffered(hero), initInfo.Owner?.GetTeamTypeTID(Session) ?? 0, Choice.RecommendedHeroes, HideFlags);
        ShowEnemies();
        ShowEncounterModifications();
        ShowTeam();
        Show(teamChanged: false);
    }

    private void Show(bool teamChanged)
    {
        if (teamChanged)
        {
            m_inventoryPanel.Refresh();
            ShowTeam();
        }

        var picked = Choice.Picked;
        m_inventoryPanel.Highlight(picked);
        foreach (var figure in m_playerBackLine.Figures.Concat(m_playerFrontLine.Figures))
            figure.SetHighlighted(figure.InitData!.SaveData == picked);
        m_stayBehind.IsActive = picked is not null && Choice.IsInTeam(picked);
        m_raise.IsActive = picked is null && FirstToRaise is not null;
        m_hint.SetText(GetHint(picked), MadlibBlock.With("NAME", picked?.GetTemplate(Session.Loader)?.GetAvatarDisplayName()));
    }

    private LocalizationText GetHint(CombatantSaveData? picked)
    {
        if (picked is not null)
            return Choice.IsInTeam(picked) ? "TEAM_HINT_MOVE" : "TEAM_HINT_PLACE";
        bool somebodyCanJoin = InitInfo.PlayerTeam!.FreeCombatantIndex >= 0 && m_inventoryPanel.Nodes.Any(node => !node.Data.Locked);
        return somebodyCanJoin ? "TEAM_HINT_JOIN"
            : m_enemyPower > m_playerPower && m_raise.IsActive ? "TEAM_HINT_RAISE"
            : "TEAM_HINT_PICK";
    }

    private void ShowTeam()
    {
        m_playerBackLine.Clear();
        m_playerFrontLine.Clear();
        var team = InitInfo.PlayerTeam!;

        // As on the table, the first place is the one nearest to the foe.
        foreach (int position in Enumerable.Range(0, Math.Min(team.CombatantCount, Session.GameSettings.m_maxTeamSize)).Reverse())
        {
            var line = StandsBehind(CombatTeamID.Player, position) ? m_playerBackLine : m_playerFrontLine;
            if (Describe(team, position) is { } hero)
                line.AddFigure(hero, EntryClicked);
            else
                line.AddFreePlace(position, OnAddButtonClicked);
        }
        m_playerPowerText.SetNumber(m_playerPower = team.GetTeamPower(Session));
        m_fight.IsInteractable = InitInfo.HasValidTeam();
    }

    private void ShowEnemies()
    {
        m_enemyFrontLine.Clear();
        m_enemyBackLine.Clear();
        int wave = InitInfo.EncounterCard?.GetDisplayWaveIndex(InitInfo) ?? 0;
        var team = InitInfo.EnemyTeam?.GetCombatTeam(Session, InitInfo, wave, null, includeDead: false) ?? new CombatTeam();
        foreach (int position in Enumerable.Range(0, team.CombatantCount))
        {
            if (Describe(team, position) is { } enemy)
                (StandsBehind(CombatTeamID.Enemy, position) ? m_enemyBackLine : m_enemyFrontLine).AddFigure(enemy, clicked: null);
        }
        m_enemyPowerText.SetNumber(m_enemyPower = team.GetTeamPower(Session));
    }

    /// <summary>What a trial on the board has left for this fight.</summary>
    private void ShowEncounterModifications()
    {
        var start = InitInfo.InitialAugmentCombatData.FirstOrDefault();
        var effect = Session.Loader.LoadAsset<AugmentTemplate>(start?.AugmentTID ?? 0);
        m_encounterModifications.IsActive = effect is not null;
        m_encounterModificationText.SetText(
            start?.Team == CombatTeamID.Player ? "TEAM_ALLIES_START" : "TEAM_FOES_START",
            MadlibBlock.With("NAME", effect?.Appearance?.Name));
    }

    private bool StandsBehind(CombatTeamID side, int position) => InitInfo.EncounterCard?.IsFrontline(side, position) == false;

    private CharacterEntry.EntryInitData? Describe(CombatTeam team, int position)
    {
        var member = team.GetCombatant(position);
        var fighter = CombatantInstance.CreateUICombatant(
            Session, member, null, new(Session, InitInfo), team.Inventory, team.GetAddedStatsForPosition(position));
        return fighter is null ? null : new(member!, fighter) { ElementHideFlags = HideFlags };
    }

    private void OnAddButtonClicked(int position) => Show(teamChanged: Choice.PlacePicked(position));

    private void OnFightButtonClicked()
    {
        if (m_fightInProgress || !InitInfo.CanFightCombat())
            return;
        m_fightInProgress = true;
        InitInfo.EnterEncounter();
    }

    /// <summary>The set-up holds the heroes as they were, so it is given up; the fight stays on offer.</summary>
    private void OnRaiseClicked()
    {
        if (m_fightInProgress)
            return;
        CharacterLibraryUI.OpenUI(FirstToRaise?.InventoryID, teamTypeTID: InitInfo.Owner?.GetTeamTypeTID(Session) ?? 0);
        UIManager.CloseUI(this);
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
