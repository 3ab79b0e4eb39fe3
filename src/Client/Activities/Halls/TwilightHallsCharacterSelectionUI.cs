namespace MORV.Client;

/// <summary>Selects the party for the twilight halls. The screen shows how many of the heroes are recommended.</summary>
public sealed partial class TwilightHallsCharacterSelectionUI : CharacterInventoryHolder
{
    /// <summary>The distance between two figures.</summary>
    private const float PARTY_STEP = 112;

    [FromLayout, TemplateIDField] private readonly int m_playerCharacterEntryTID, m_enemyCharacterEntryTID, m_enemyBossCharacterEntryTID;
    [FromLayout] private readonly CharacterInventoryPanel m_characterInventoryPanel = null!;
    [FromLayout] private readonly Label m_enemyPowerText = null!, m_playerPowerText = null!;
    [FromLayout] private readonly CurrencyButtonObjects m_fightButtonGroup = null!;

    /// <summary>The time until the halls close.</summary>
    [FromLayout] private readonly CountdownTimer m_timeLeft = null!;

    /// <summary>One anchor for each place in the party.</summary>
    [FromLayout] private readonly List<SceneObject> m_playerAnchorPositions = [];

    /// <summary>What is shown at each place while it's empty.</summary>
    [FromLayout] private readonly List<SceneObject> m_freePlaces = [];

    /// <summary>Removes the selected hero from the party on a click, like the free area of the list.</summary>
    [FromLayout] private readonly SceneObject? m_stayBehind;

    [FromLayout] private readonly List<SceneObject> m_enemyAnchorPositions = [];
    [FromLayout] private readonly SceneObject? m_enemyBossAnchorPosition;
    [FromLayout] private readonly Image? m_bossIndicatorBGFill;
    [FromLayout] private readonly List<BossIndicatorEntry> m_bossIndicatorEntries = [];

    /// <summary>The heroes' inventory ids, in the order of their places.</summary>
    private readonly List<string> m_party = [];

    private readonly List<CharacterEntry> m_enemies = [], m_partyEntries = [];
    private MORVActivityInstance? m_activityInstance;
    private TwilightHallsActivityTemplate? m_activityTemplate;
    private int m_difficultyIndex;
    private CharacterEntry? m_bossEntry;
    private IReadOnlySet<int>? m_recommendedHeroes;

    public IReadOnlyList<string> Party => m_party;

    public override CharacterInventoryPanel CharInventoryPanel => m_characterInventoryPanel;

    public override bool HasRecommendations => true;

    public void Initialize(MORVActivityInstance? activity, int difficultyIndex, IReadOnlySet<int>? recommendedHeroes)
    {
        m_activityInstance = activity;
        m_activityTemplate = activity?.Template as TwilightHallsActivityTemplate;
        if (m_activityTemplate is not { } template)
            return;

        m_difficultyIndex = difficultyIndex;
        m_recommendedHeroes = recommendedHeroes;
        m_party.Clear();
        if (activity!.Template!.IsOfThisPeriod(Session.ActivitySaveData.TwilightHallsLastStartTime, Session.UtcNow))
            m_party.AddRange(Session.GetTeamByType(activity.TID) ?? []);
        if (m_party.Count == 0)
            m_party.AddRange(Enumerable.Repeat(InventoryHelpers.BAD_INVENTORY_GUID_STR, Session.BoardTeam.Count));

        m_characterInventoryPanel.CharacterSelectionInit(
            CharacterInventoryFilter, activity.TID, m_recommendedHeroes, CharacterInventoryPanel.SortType.Recommended,
            showLockedState: true, hideElement: false, additionalDescriptorInfo: tid.NULL);
        DeselectSelectedEntry();
        m_timeLeft.SetEndTime(activity.EndTime);
        m_fightButtonGroup.SetMaxed(false);
        m_fightButtonGroup.Initialize("HALLS_GO_IN", template.EntranceCost, interactable: false);
        Refresh();
        RecreateEnemies();
    }

    public void Refresh()
    {
        UpdateStartButton();
        UpdateParty();
        RefreshPlayerPowerText();
        RefreshBossIndicator();
    }

    /// <summary>Updates the start button. Even while it's disabled, a click on it says what is missing.</summary>
    public void UpdateStartButton()
    {
        if (m_activityTemplate is { } template)
            m_fightButtonGroup.SetInteractable(template.EntranceCost is not { } cost || Session.CanSpendAmount(cost));
    }

    public void UpdateParty()
    {
        ClearPlayerEntries();
        foreach (var (anchor, inventoryID) in m_playerAnchorPositions.Zip(m_party))
        {
            if (Session.GetCombatantSaveData(inventoryID) is not { } hero
                || hero.GetTemplate(Session.Loader)?.Appearance is not CombatantAppearance look)
                continue;
            var own = look.m_overrideCharacterSelectEntry;
            if (TwilightHallsFighters.CreateEntry(
                own != tid.NULL ? own : m_playerCharacterEntryTID, anchor, hero, OnEntrySelected, () => OpenLibrary(inventoryID)) is { } entry)
                m_partyEntries.Add(entry);
        }
        FigureRow.MakeRoom(PARTY_STEP, [.. m_partyEntries.AsEnumerable().Reverse()]);

        foreach (var (free, inventoryID) in m_freePlaces.Zip(m_party))
            free.IsActive = Session.GetCombatantSaveData(inventoryID) is null;
        ShowSelected();
    }

    public void ClearPlayerEntries()
    {
        foreach (var entry in m_partyEntries)
        {
            entry.ClearInitData();
            GameObjectPool.ReleaseToPool(entry);
        }
        m_partyEntries.Clear();
    }

    public void RefreshPlayerPowerText() => m_playerPowerText.SetMadlibArgs("AMT", m_partyEntries.Sum(entry => entry.InitData?.Power ?? 0));

    public void RefreshBossIndicator()
    {
        if (m_activityTemplate is null || m_bossIndicatorBGFill is null)
            return;
        var recommended = m_partyEntries.Count(entry => IsHeroRecommended(entry.InitData?.SaveData?.CombatantTID ?? tid.NULL));
        m_bossIndicatorEntries.ForEach(glow => glow.SetGlow((BossIndicatorEntry.TeamQuality)recommended));
        m_bossIndicatorBGFill.Fill = (float)recommended / Enum.GetValues<BossIndicatorEntry.TeamQuality>().Length;
    }

    public bool IsHeroRecommended(int combatantTID) => m_recommendedHeroes?.Contains(combatantTID) == true;

    public void CloseUI()
    {
        CloseHeroFilterUI();
        UIManager.CloseUI(this);
    }

    public void StartTwilightHallsSession() => MORVActivityManager.Instance.StartTwilightHallsSession(
        m_activityInstance!.TID, m_difficultyIndex, m_party, new ActivityAlwaysReloadNetworkErrorHandler(OnStartButton), OnSessionStarted);

    /// <summary>Enters the halls. This is also called after a refusal, and then does nothing.</summary>
    public void OnSessionStarted()
    {
        if (m_activityTemplate is not { } template || !Session.ActivitySaveData.TwilightHallsSessionActive)
            return;
        PlayerDataManager.Instance.QueueBoardResync(template.GetDifficultyLevel(m_difficultyIndex)?.BoardTID ?? tid.NULL);
        new TwilightHallsOnScreen(template).EnterTwilightHalls(m_difficultyIndex);
        CloseUI();
    }

    /// <summary>Returns true for heroes who aren't listed: those in the party, and those who are neither unlocked nor recommended.</summary>
    public bool CharacterInventoryFilter(CombatantSaveData? hero) => hero is not null
        && (m_party.Contains(hero.InventoryID) || !(hero.m_unlocked || IsHeroRecommended(hero.CombatantTID)));

    public void OnStartButton()
    {
        if (m_activityTemplate is not { } template || m_activityInstance is not { } activity)
            return;
        if (!activity.IsActive)
            MessageBox.OK(Session.LocSettings.TwilightHallsLockedText, icon: "door");
        else if (template.EntranceCost is { } cost && !Session.CanSpendAmount(cost))
            NotEnoughCurrencyUI.OpenUI(cost);
        else if (Session.ActivitySaveData.TwilightHallsSessionActive)
            MessageBox.OK(Session.LocSettings.TwilightHallsAlreadyActive, icon: "door");
        else if (HasValidParty())
            GameModeHelpers.TryChangeGameMode(StartTwilightHallsSession);
        else
            MessageBox.OK(Session.LocSettings.InvalidTeam, icon: "heroes");
    }

    [FromLayout]
    public void OnBackButton() => CloseUI();

    [FromLayout]
    public void OnInfoButton() => m_activityInstance?.OpenInfoUI(null);

    [FromLayout]
    public void OnRecommendedHeroesClicked() => CharacterLibraryRecommendedUI.OpenUI([.. m_recommendedHeroes ?? new HashSet<int>()]);

    public void OnTimerComplete() => Refresh();

    protected override void OnCreated()
    {
        m_fightButtonGroup.Initialize(initial: null, interactable: OnStartButton, nonInteractable: OnStartButton);
        m_timeLeft.OnCountdownComplete = OnTimerComplete;
    }

    protected override void OnActivated() => Listen(Session, nameof(Session.OnCurrencyCacheUpdated), UpdateStartButton);

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        ClearPlayerEntries();
        DestroyEnemies();
    }

    private bool HasValidParty() => new LocalPlayerTeam(Session, m_party).IsValid();

    /// <summary>Opens the library. Afterwards a hero of the party is still selected, but nobody in the list.</summary>
    private void OpenLibrary(string inventoryID) => CharacterLibraryUI.OpenUI(inventoryID, () =>
    {
        if (!IsLive)
            return;
        if (!m_party.Contains(m_selectedHero ?? ""))
            m_selectedHero = null;
        UpdateCharacterInventory();
        Refresh();
    });

    /// <summary>A light that is on while the party has a certain number of recommended heroes.</summary>
    public sealed class BossIndicatorEntry : Component
    {
        [FromLayout] private readonly TeamQuality m_quality = TeamQuality.Poor;
        [FromLayout] private readonly SceneObject m_glowAnchor = null!;

        /// <summary>The value is the number of recommended heroes.</summary>
        public enum TeamQuality { None, Poor, Fair, Good, Great, Excellent }

        public void SetGlow(TeamQuality quality) => m_glowAnchor.IsActive = quality == m_quality;
    }
}
