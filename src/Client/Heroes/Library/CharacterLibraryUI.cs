namespace MORV.Client;

/// <summary>The screen with all heroes as cards, one of which is selected. It can also show that hero's sheet, where the hero is improved.</summary>
public partial class CharacterLibraryUI : CharacterInventoryHolder
{
    private const float CLEAR_STAGE_SECONDS = 0.2f;

    [FromLayout] private readonly SceneObject m_listView = null!, m_back = null!;

    /// <summary>Null on screens where heroes can only be looked at.</summary>
    [FromLayout] private readonly SceneObject? m_sheetView;

    [FromLayout] private readonly Label m_ownedText = null!;
    [FromLayout] private readonly CharacterInventoryPanel m_characterInventory = null!;
    [FromLayout] private readonly CharacterSheetPanel? m_characterSheet;

    /// <summary>One for each view.</summary>
    [FromLayout] private readonly List<CharacterRenderPanel> m_characterRenders = [];

    [FromLayout] private readonly List<CharacterDetailsPanel> m_detailsPanels = [];
    [FromLayout] private readonly List<SceneObject> m_besideCharacter = [];

    /// <summary>After how many selected heroes the pictures that are no longer used are unloaded.</summary>
    [FromLayout] private readonly int m_characterEntriesClickedBeforeResourceUnload = 10;

    private string? m_focusCombatant;

    /// <summary>The game mode whose mercenaries are listed.</summary>
    private int m_teamTypeTID;

    private int m_characterEntriesClickedCount;
    private Action? m_onCloseAction, m_onShowOnlyCharacterCompleteCallback;

    static CharacterLibraryUI() => AppStatics.OnReset(() => OnLibraryEnabled = null);

    /// <summary>Raised when a library screen has opened or closed.</summary>
    public static event Action<bool>? OnLibraryEnabled;

    /// <summary>The selected hero with all their items. Replaced with every change of the player's state.</summary>
    public CombatantInstance? Combatant { get; private set; }

    public override CharacterInventoryPanel CharInventoryPanel => m_characterInventory;

    public override bool HasRecommendations => false;

    public CharacterRenderPanel CharacterRender => m_characterRenders.Find(render => render.IsLive)!;

    /// <summary>Null if the current layout shows none.</summary>
    public CharacterDetailsPanel? DetailsPanel => m_detailsPanels.Find(panel => panel.IsLive);

    /// <summary>The level that the sheet previews, counted from 0; -1 for none.</summary>
    public int PreviewLevelIndex => m_characterSheet is { IsLive: true } sheet ? sheet.GetStatsSliderLevelPreview() : -1;

    /// <param name="focusCombatantInvId">Null for the first hero of the list.</param>
    /// <param name="teamTypeTID">The game mode whose mercenaries are listed.</param>
    public static CharacterLibraryUI? OpenUI(string? focusCombatantInvId = null, Action? onClose = null, int teamTypeTID = tid.NULL) =>
        OpenUI(
            Session.IsTowerMode ? MORVUISettings.Instance.ConsumablesUITID : MORVUISettings.Instance.CharacterLibraryUITID,
            focusCombatantInvId, onClose, teamTypeTID);

    /// <summary>Opens the version in which heroes can't be changed.</summary>
    [PublicAPI]
    public static CharacterLibraryUI? OpenNoChangesUI(string? focusCombatantInvId = null, Action? onClose = null, int gameModeTID = tid.NULL) =>
        OpenUI(MORVUISettings.Instance.CharacterLibraryNoChangedAllowedUITID, focusCombatantInvId, onClose, gameModeTID);

    public override void SetFocusChar(string inventoryID) => m_focusCombatant = inventoryID;

    public override void EntryClicked(CharacterEntry entry)
    {
        CheckToUnloadResources();
        Show(m_focusCombatant);
        GreetHero();
    }

    /// <summary>If the selected hero has been removed, the list has already selected another one.</summary>
    public override void CacheUpdated() => Show(m_focusCombatant);

    /// <summary>Hides the back button while the sorting menu is open.</summary>
    public override void SortingStarted(bool isSorting) => m_back.IsActive = !isSorting;

    /// <summary>If the last filter matched no hero, selects the first one, because the list only replaces a selected hero by itself.</summary>
    public override void SetFilterTIDs(HeroFilterUI.HeroFilterInfo? filter)
    {
        var wasNobodyListed = !m_characterInventory.Nodes.Any();
        base.SetFilterTIDs(filter);
        if (wasNobodyListed)
            m_characterInventory.StartRoutine(m_characterInventory.CheckForNewFocus(null));
    }

    /// <summary>Goes from the list to the sheet of the selected hero.</summary>
    [FromLayout]
    public void OpenSheet()
    {
        if (m_sheetView is null)
            return;
        m_listView.IsActive = false;
        m_sheetView.IsActive = true;
        Refresh();
        CharacterRender.PlaySpawnAnimation();
        AudioManager.PlaySound("page");
    }

    /// <summary>Shows a hero again, because the player may have gone on to another one meanwhile.</summary>
    public void ShowHero(string inventoryID)
    {
        if (Combatant?.InventoryID == inventoryID)
            return;
        Show(inventoryID);
        GreetHero();
    }

    /// <summary>Fades out everything around the hero for a celebration, or fades it in again.</summary>
    public void ShowOnlyCharacter(bool only, Action? onComplete = null)
    {
        m_onShowOnlyCharacterCompleteCallback = onComplete;
        SetCharacterInventoryMode();
        CharacterRender.OrNone()?.SetCameraPosition(
            only ? CharacterRenderPanel.CameraPosition.RankUp : CharacterRenderPanel.CameraPosition.Default);
        StartRoutine(ClearStage(only));
    }

    public void CheckToUnloadResources()
    {
        if (++m_characterEntriesClickedCount < m_characterEntriesClickedBeforeResourceUnload)
            return;
        SpriteHelpers.UnloadUnused();
        m_characterEntriesClickedCount = 0;
    }

    public void OnNavLeftClicked()
    {
        m_sheetView?.IsActive = false;
        m_listView.IsActive = true;
        m_characterInventory.Refresh();
        m_characterInventory.SetFocus(Combatant?.InventoryID);
        Show(m_focusCombatant);
    }

    protected virtual void Initialize(string? focusCombatantInvId, Action? onClose, int teamTypeTID)
    {
        m_onCloseAction = onClose;
        m_teamTypeTID = teamTypeTID;
        InitializeItems();
        m_sheetView?.IsActive = false;
        m_listView.IsActive = true;
        m_besideCharacter.ForEach(part => part.Box!.Alpha = 1);
        m_characterInventory.CharacterLibraryInit(focusCombatantInvId, teamTypeTID);
        m_characterInventory.FocusOnLastChar(scroll: true);
        Show(m_focusCombatant);
        GreetHero();
        AudioManager.PlaySound("card-shuffle");
    }

    protected virtual void Refresh()
    {
        if (LeaveRemovedHero())
            return;
        Show(Combatant?.InventoryID);
        RefreshComparison();
    }

    protected virtual void OnCurrencyCacheUpdated()
    {
        if (m_characterSheet is { IsLive: true } sheet)
            sheet.CurrencyCacheUpdated();
    }

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnItemCacheUpdated), OnItemCacheUpdated);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), OnCurrencyCacheUpdated);
        Listen(Owner.Get<UIScreen>()!, nameof(UIScreen.OnShow), (Action<bool>)OnShown);
        PlayerDataManager.Instance.PauseLevelUpMarkSeen = true;
        OnLibraryEnabled?.Invoke(true);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        OnLibraryEnabled?.Invoke(false);
        PlayerDataManager.Instance.PauseLevelUpMarkSeen = false;
        PlayerDataManager.Instance.StartForceQueuedItemsSeenCR();
        ResourcesUI.PopResourcesState(this);
        CharacterInventoryPanel.TutorialSortOverride = InventoryPanel.TutorialSortOverride = tid.NULL;
        m_characterInventory.LockSelection = m_listView.IsActive = false;
        CloseInventoryPanels();
        m_gearInventory?.ClearInventory();
        m_diceInventory?.ClearInventory();
        m_sheetView?.IsActive = false;
        Combatant = null;
        m_focusCombatant = null;
        m_onCloseAction = null;
        m_onShowOnlyCharacterCompleteCallback = null;
    }

    private static CharacterLibraryUI? OpenUI(int screenTID, string? focusCombatantInvId, Action? onClose, int teamTypeTID)
    {
        var screen = UIManager.OpenTracked<CharacterLibraryUI>(screenTID);
        screen?.Initialize(focusCombatantInvId, onClose, teamTypeTID);
        return screen;
    }

    private void Show(string? inventoryID)
    {
        var record = Session.GetCombatantSaveData(inventoryID);
        if (CombatantInstance.CreateUICombatant(Session, record, inventory: Session.ItemSaveDatas) is not { } hero)
            return;

        var isSameHero = Combatant?.InventoryID == hero.InventoryID;
        Combatant = hero;

        // Only what is visible is refreshed. The rest follows when it is shown.
        if (m_listView.IsActive)
            ShowCount();
        ShowFigure();
        if (Inventory is null || !isSameHero)
            DetailsPanel?.Refresh();
        if (m_characterSheet is { IsLive: true } sheet)
            sheet.Refresh();
    }

    /// <summary>If the figure already shows the selected hero, it isn't created again, and stays as the player has turned it.</summary>
    private void ShowFigure()
    {
        if (CharacterRender.OrNone() is { } render && render.Template != Combatant?.Template)
            render.Initialize(Combatant?.Template);
    }

    /// <summary>Shows how many heroes the player owns. Mercenaries are listed too, but counted separately.</summary>
    private void ShowCount()
    {
        var roster = Session.Combatants.Where(one => !one.IsMercenary).ToList();
        var hired = Session.Combatants.Count(one => one.IsMercenary && one.m_allowedTeamTypeTID == m_teamTypeTID);
        m_ownedText.SetText(
            hired == 0 ? "SHEET_OWNED" : "SHEET_OWNED_AND_HIRED",
            MadlibBlock.With("CUR", roster.Count(one => one.m_unlocked)).AddArg("MAX", roster.Count).AddArg("AMT", hired));
    }

    /// <summary>Plays the hero's animation, and shows the currencies with which the hero can be improved.</summary>
    private void GreetHero()
    {
        if (Combatant?.Template is not { } template)
            return;
        var state = new ResourcesState(MORVUISettings.Instance.CharacterLibraryResourcesState);
        state.m_displayCurrencies.Insert(0, template.m_associatedCurrency);
        if (template.GetGenericCurrencyID(Session) is not "" and var ofClass)
            state.m_displayCurrencies.Add(ofClass);
        ResourcesUI.PushResourcesState(this, state);
        CharacterRender.OrNone()?.PlaySpawnAnimation();
    }

    private IEnumerator ClearStage(bool only)
    {
        yield return Smooth.Over(CLEAR_STAGE_SECONDS, done => m_besideCharacter.ForEach(part => part.Box!.Alpha = only ? 1 - done : done));
        var callback = m_onShowOnlyCharacterCompleteCallback;
        m_onShowOnlyCharacterCompleteCallback = null;
        callback?.Invoke();
    }

    private void OnItemCacheUpdated()
    {
        m_characterInventory.UpdateCombatantEntryItemInventories();
        if (LeaveRemovedHero())
            return;
        Inventory?.Refresh();
        Refresh();
    }

    /// <summary>Goes back to the list if the console has removed the hero whose sheet is open.</summary>
    private bool LeaveRemovedHero()
    {
        if (m_sheetView is not { IsActive: true } || Session.GetCombatantSaveData(Combatant?.InventoryID) is not null)
            return false;
        SetCharacterInventoryMode();
        OnNavLeftClicked();
        return true;
    }

    [FromLayout]
    private void OnTalentsClicked() => DetailsPanel?.OnTalentsButtonClicked();

    /// <summary>
    /// Closes whatever was opened last: a page below the items, the items, the sheet, or the screen.
    /// </summary>
    [FromLayout]
    private void OnBackClicked()
    {
        if (Inventory is not null)
        {
            StepOutOfItems();
            return;
        }

        if (m_sheetView is { IsActive: true })
        {
            OnNavLeftClicked();
            return;
        }

        CloseHeroFilterUI();
        UIManager.CloseUI(this);
    }

    /// <summary>Calls back however the screen is closed, so that the screen below shows what has changed.</summary>
    private void OnShown(bool isShown)
    {
        if (isShown)
            return;
        m_onShowOnlyCharacterCompleteCallback = null;
        var onClose = m_onCloseAction;
        m_onCloseAction = null;
        onClose?.Invoke();
    }
}
