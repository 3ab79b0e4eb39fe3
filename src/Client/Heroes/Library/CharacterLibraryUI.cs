using HeroFilterInfo = MORV.Client.HeroFilterUI.HeroFilterInfo;

namespace MORV.Client;

/// <summary>All heroes as cards, with one in focus; and, a step further in, that hero's sheet, where it is raised.</summary>
public class CharacterLibraryUI : CharacterInventoryHolder
{
    private const float CLEAR_STAGE_SECONDS = 0.2f;

    private readonly SceneObject m_listView = null!;

    /// <summary>Lies on what stands beside the list. Null where that is nothing.</summary>
    private readonly SceneObject? m_besideSorts;

    /// <summary>Null where heroes can only be looked at.</summary>
    private readonly SceneObject? m_sheetView, m_heroArrows;

    private readonly Label m_ownedText = null!;
    private readonly CharacterInventoryPanel m_characterInventory = null!;
    private readonly CharacterSheetPanel? m_characterSheet;

    /// <summary>Holds a tab for each class of <see cref="m_classTIDs"/>, after the one for all.</summary>
    private readonly TabGroup? m_classTabs;

    [TemplateIDField] private readonly List<int> m_classTIDs = [];

    /// <summary>Each view has its own.</summary>
    private readonly List<CharacterRenderPanel> m_characterRenders = [];

    private readonly List<CharacterDetailsPanel> m_detailsPanels = [];
    private readonly List<SceneObject> m_besideCharacter = [];

    /// <summary>So many heroes are looked at before the pictures of those who have gone are let go.</summary>
    private readonly int m_characterEntriesClickedBeforeResourceUnload = 10;

    /// <summary>The list as it stood when the sheet was opened: a hero who gains power keeps its neighbours.</summary>
    private List<string> m_leafOrder = [];

    /// <summary>The player came for one hero's sheet, and hasn't seen the list.</summary>
    private bool m_leavesFromSheet;

    private string? m_focusCombatant;

    /// <summary>The game mode whose mercenaries are listed.</summary>
    private int m_teamTypeTID;

    private HeroFilterInfo? m_chosenFilter;
    private int m_characterEntriesClickedCount;
    private Action? m_onCloseAction, m_onShowOnlyCharacterCompleteCallback;

    static CharacterLibraryUI() => AppStatics.OnReset(() => OnLibraryEnabled = null);

    /// <summary>A library has opened, or closed again.</summary>
    public static event Action<bool>? OnLibraryEnabled;

    /// <summary>The hero in focus, with all that it wears. Every change of the player's state makes a new one.</summary>
    public CombatantInstance? Combatant { get; private set; }

    public override CharacterInventoryPanel CharInventoryPanel => m_characterInventory;

    public override bool HasRecommendations => false;

    public CharacterRenderPanel CharacterRender => m_characterRenders.Find(render => render.IsLive)!;

    /// <summary>Null in a layout that shows none now.</summary>
    public CharacterDetailsPanel? DetailsPanel => m_detailsPanels.Find(panel => panel.IsLive);

    /// <summary>The level that the sheet previews, counted from 0; -1: none.</summary>
    public int PreviewLevelIndex => m_characterSheet is { IsLive: true } sheet ? sheet.GetStatsSliderLevelPreview() : -1;

    /// <param name="focusCombatantInvId">Null: the first of the list.</param>
    /// <param name="teamTypeTID">The game mode whose mercenaries are listed.</param>
    public static CharacterLibraryUI? OpenUI(string? focusCombatantInvId = null, Action? onClose = null, int teamTypeTID = tid.NULL) =>
        OpenUI(
            Session.IsTowerMode ? MORVUISettings.Instance.m_consumablesUITID : MORVUISettings.Instance.m_characterLibraryUITID,
            focusCombatantInvId, onClose, teamTypeTID);

    /// <summary>Where the heroes must stay as they are.</summary>
    public static CharacterLibraryUI? OpenNoChangesUI(string? focusCombatantInvId = null, Action? onClose = null, int gameModeTID = tid.NULL) =>
        OpenUI(MORVUISettings.Instance.m_characterLibraryNoChangesAllowedUITID, focusCombatantInvId, onClose, gameModeTID);

    public override void SetFocusChar(string inventoryID) => m_focusCombatant = inventoryID;

    public override void EntryClicked(CharacterEntry entry)
    {
        CheckToUnloadResources();
        Show(m_focusCombatant);
        GreetHero();
    }

    /// <summary>Beside the list a click closes the menu too, as it does on the list.</summary>
    public override void SortingStarted(bool isSorting) => m_besideSorts?.IsActive = isSorting;

    /// <summary>The tab of a class narrows down what the dialog has chosen.</summary>
    public override void SetFilterTIDs(HeroFilterInfo? filter)
    {
        m_chosenFilter = filter;
        var chosenClass = m_classTIDs.ElementAtOrDefault((m_classTabs?.SelectedIndex ?? 0) - 1);
        base.SetFilterTIDs(chosenClass == tid.NULL
            ? filter
            : new(filter?.RecommendedOnly == true, [[chosenClass], .. filter?.TIDGroups ?? []]));
        ShowDetails(m_characterInventory.Nodes.Any());
    }

    /// <summary>Only the sheet of the hero in focus: the way back leads out of it.</summary>
    /// <param name="tab">Null: the first.</param>
    public void ShowSheetAlone(string? tab = null)
    {
        OpenSheet();
        if (tab is not null)
            m_characterSheet?.Initialize(tab);
        m_leavesFromSheet = true;
    }

    /// <summary>From the list to the sheet of the hero in focus.</summary>
    public virtual void OpenSheet()
    {
        if (m_sheetView is null)
            return;
        m_leafOrder = [.. m_characterInventory.Nodes.Select(node => node.Data.SaveData!.InventoryID)];
        m_heroArrows!.IsActive = m_leafOrder.Count > 1;
        (m_listView.IsActive, m_sheetView.IsActive) = (false, true);
        Refresh();
        CharacterRender.PlaySpawnAnimation();
        AudioManager.PlaySound("page");
    }

    /// <summary>Puts a hero on the stage; the player may have gone on to another since.</summary>
    public void ShowHero(string inventoryID)
    {
        if (Combatant?.InventoryID == inventoryID)
            return;
        Show(inventoryID);
        GreetHero();
    }

    /// <summary>Clears the stage around the hero for a celebration, and fills it again.</summary>
    public void ShowOnlyCharacter(bool only, Action? onComplete = null)
    {
        m_onShowOnlyCharacterCompleteCallback = onComplete;
        CharacterRender.OrNone()?.SetCameraPosition(
            only ? CharacterRenderPanel.CameraPosition.RankUp : CharacterRenderPanel.CameraPosition.Default);
        StartRoutine(ClearStage(only));
    }

    protected virtual void Initialize(string? focusCombatantInvId, Action? onClose, int teamTypeTID)
    {
        (m_onCloseAction, m_chosenFilter) = (onClose, null);
        m_teamTypeTID = teamTypeTID;
        m_sheetView?.IsActive = false;
        m_listView.IsActive = true;
        m_besideCharacter.ForEach(part => part.Box!.Alpha = 1);
        ShowDetails(isAnybodyListed: true);
        m_classTabs?.SelectTab("all");
        if (m_classTabs is not null)
            Listen(m_classTabs, nameof(m_classTabs.OnTabSelected), OnClassChanged);
        m_characterInventory.CharacterLibraryInit(focusCombatantInvId, teamTypeTID);
        m_characterInventory.FocusOnLastChar(scroll: true);
        Show(m_focusCombatant);
        GreetHero();
        AudioManager.PlaySound("card-shuffle");
    }

    protected virtual void Refresh() => Show(Combatant?.InventoryID);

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
        m_sheetView?.IsActive = false;
        m_leavesFromSheet = false;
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

    private void CheckToUnloadResources()
    {
        if (++m_characterEntriesClickedCount < m_characterEntriesClickedBeforeResourceUnload)
            return;
        SpriteHelpers.UnloadUnused();
        m_characterEntriesClickedCount = 0;
    }

    private void Show(string? inventoryID)
    {
        var record = Session.GetCombatantSaveData(inventoryID);
        if (CombatantInstance.CreateUICombatant(Session, record, inventory: Session.ItemSaveDatas) is not { } hero)
            return;

        Combatant = hero;
        ShowCount();

        // Only the view in front: the other one follows when it is shown.
        CharacterRender.OrNone()?.Initialize(hero.Template);
        DetailsPanel?.Refresh();
        if (m_characterSheet is { IsLive: true } sheet)
            sheet.Refresh();
    }

    /// <summary>Who is hired is listed too, but belongs to nobody's collection.</summary>
    private void ShowCount()
    {
        var roster = Session.Combatants.Where(one => !one.IsMercenary).ToList();
        var hired = Session.Combatants.Count(one => one.IsMercenary && one.m_allowedTeamTypeTID == m_teamTypeTID);
        m_ownedText.SetText(
            hired == 0 ? "SHEET_OWNED" : "SHEET_OWNED_AND_HIRED",
            MadlibBlock.With("CUR", roster.Count(one => one.m_unlocked)).AddArg("MAX", roster.Count).AddArg("AMT", hired));
    }

    /// <summary>When a filter fits nobody there is nobody to tell of; when it fits somebody again, the list has a hero in focus again.</summary>
    private void ShowDetails(bool isAnybodyListed)
    {
        var wereShown = m_detailsPanels.TrueForAll(panel => panel.Owner.IsActive);
        m_detailsPanels.ForEach(panel => panel.Owner.IsActive = isAnybodyListed);
        if (!isAnybodyListed || wereShown)
            return;
        m_characterInventory.SetFocus(Combatant?.InventoryID);
        Show(m_focusCombatant);
    }

    /// <summary>The hero arrives, and the bar counts what it is raised with.</summary>
    private void GreetHero()
    {
        if (Combatant?.Template is not { } template)
            return;
        var state = new ResourcesState(MORVUISettings.Instance.m_characterLibraryResourcesState);
        state.m_displayCurrencies.Insert(0, template.m_associatedCurrency);
        if (template.GetGenericCurrencyID(Session) is not "" and var ofClass)
            state.m_displayCurrencies.Add(ofClass);
        ResourcesUI.PushResourcesState(this, state);
        CharacterRender.OrNone()?.PlaySpawnAnimation();
    }

    private IEnumerator ClearStage(bool only)
    {
        yield return Smooth.Over(CLEAR_STAGE_SECONDS, done => m_besideCharacter.ForEach(part => part.Box!.Alpha = only ? 1 - done : done));
        (var callback, m_onShowOnlyCharacterCompleteCallback) = (m_onShowOnlyCharacterCompleteCallback, null);
        callback?.Invoke();
    }

    private void OnItemCacheUpdated()
    {
        m_characterInventory.UpdateCombatantEntryItemInventories();
        Refresh();
    }

    private void OnClassChanged(TabButton? tab) => SetFilterTIDs(m_chosenFilter);

    private void OnNavLeftClicked()
    {
        m_sheetView?.IsActive = false;
        m_listView.IsActive = true;
        m_characterInventory.Refresh();
        m_characterInventory.SetFocus(Combatant?.InventoryID);
        Refresh();
    }

    private void OnTalentsClicked() => DetailsPanel?.OnTalentsButtonClicked();

    private void OnLeafClicked(int step)
    {
        // Whoever is about to be celebrated stays.
        if (m_leafOrder.Count == 0 || m_onShowOnlyCharacterCompleteCallback is not null)
            return;
        var place = m_leafOrder.IndexOf(Combatant!.InventoryID!) + step;
        CheckToUnloadResources();
        Show(m_leafOrder[(place + m_leafOrder.Count) % m_leafOrder.Count]);
        GreetHero();
    }

    /// <summary>From the sheet to the list where the player came from, from the list out.</summary>
    private void OnBackClicked()
    {
        if (!m_characterInventory.IsSortCollapsed)
        {
            m_characterInventory.SetSortCollapsed(true);
            return;
        }

        if (m_sheetView is { IsActive: true } && !m_leavesFromSheet)
        {
            OnNavLeftClicked();
            return;
        }

        CloseHeroFilterUI();
        UIManager.CloseUI(this);
    }

    /// <summary>However the player leaves: what stays beneath takes up what was done to the heroes.</summary>
    private void OnShown(bool isShown)
    {
        if (isShown)
            return;
        m_onShowOnlyCharacterCompleteCallback = null;
        (var onClose, m_onCloseAction) = (m_onCloseAction, null);
        onClose?.Invoke();
    }
}
